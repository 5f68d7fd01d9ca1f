import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  Injector,
  input,
} from '@angular/core';
import type { Contacts } from '../../domain/contacts';
import { TextPipe } from '../../services/texts';
import type { FieldOf } from '../field/entry';
import { Field } from '../field/field';
import type { Form } from '../record-form/form';

/** The fields of `<app-contacts>`. Add them to the fields of its form. */
export const contactFields = ({ sms, mail }: Contacts): readonly FieldOf<Contacts>[] => [
  ...(sms ? [NUMBERS] : []),
  ...(mail ? [ADDRESSES] : []),
];
const NUMBERS: FieldOf<Contacts> = {
  key: 'numbers',
  label: 'Mobile numbers',
  kind: 'phone',
  hint: '0551234567,0557654321',
  required: 'Enter one or two numbers, with a comma between them.',
};
const ADDRESSES: FieldOf<Contacts> = {
  key: 'addresses',
  label: 'Email addresses',
  kind: 'mails',
  hint: 'a@example.com,b@example.com',
  required: 'Enter a valid email address, or two with a comma between them.',
};

/**
 * Who is told about an alert. The app always shows it; with a tick at SMS or mail, a field for numbers or addresses
 * appears.
 */
@Component({
  selector: 'app-contacts',
  imports: [Field, TextPipe],
  template: `
    <div role="group" [attr.aria-label]="'Notify by' | t">
      <label class="pick is-fixed"><input type="checkbox" class="tick" checked disabled />{{ 'Push' | t }}</label>
      @for (channel of channels; track channel.key) {
        <label class="pick">
          <input
            #box
            type="checkbox"
            class="tick"
            [checked]="form().at(channel.key).value()"
            (change)="tell(channel.key, box.checked)"
          />
          {{ channel.label | t }}
        </label>
      }
    </div>
    @if (form().at('sms').value()) {
      <app-field class="sms" [at]="form().at('numbers')" />
    }
    @if (form().at('mail').value()) {
      <app-field class="mail" [at]="form().at('addresses')" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
    div {
      display: flex;
      flex-wrap: wrap;
      column-gap: 24px;
    }
    .is-fixed {
      cursor: default;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ContactFields {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  /** The form. Its record must have the fields of `Contacts`. */
  readonly form = input.required<Pick<Form<Contacts>, 'at'>>();
  protected readonly channels = [
    { key: 'sms', label: 'Sms' },
    { key: 'mail', label: 'Mail' },
  ] as const;

  /** Adds the field for numbers or addresses, and scrolls it into view: in long forms, it would be below the edge. */
  protected tell(channel: 'sms' | 'mail', wanted: boolean) {
    this.form().at(channel).set(wanted);
    const read = () => this.host.querySelector(`.${channel}`)?.scrollIntoView({ block: 'nearest' });
    afterNextRender({ read }, { injector: this.injector });
  }
}
