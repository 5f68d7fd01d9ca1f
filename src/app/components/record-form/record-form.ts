import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  viewChild,
} from '@angular/core';
import { CommonService } from '../../services/common.service';
import { AppPlatform } from '../../services/platform/platform';
import { DigitsPipe, TextPipe } from '../../services/texts';
import { Unsaved } from '../../services/unsaved';
import { Icon } from '../icon/icon';
import { Sheet } from '../sheet/sheet';
import { FieldTable } from './field-table';
import type { Form, Outcome } from './form';
import { FormSubmit } from './form-submit';

/** How a record is deleted: the question, shown as it is, and what "Ok" does. */
export interface Removal {
  header?: string;
  subHeader?: string;
  message: string;
  /** Why there is nothing to delete; it is said instead of asking. */
  refuse?: () => string | undefined;
  run: () => Promise<Outcome>;
}

/**
 * The frame of a form in a dialog. It closes with `true` once the record is saved or deleted, and asks before it
 * throws away what was entered, whatever closes it. Its content are the fields: all of them in a table, if there is
 * none. What else belongs into the head or beside the main button has the attribute `end` or `foot`.
 */
@Component({
  selector: 'app-record-form',
  imports: [DigitsPipe, FieldTable, FormSubmit, Icon, Sheet, TextPipe],
  template: `
    <form [appForm]="form()" (saved)="closes() && close()">
      <app-sheet [heading]="heading()">
        <ng-container ngProjectAs="[end]">
          <ng-content select="[end]" />
          @if (remove()) {
            <button
              type="button"
              class="btn btn--icon btn--quiet btn--danger"
              [attr.aria-label]="'Delete' | t"
              (click)="delete()"
            >
              <app-icon name="trash" />
            </button>
          }
        </ng-container>
        <ng-content><app-field-table [form]="form()" /></ng-content>
        <ng-container ngProjectAs="[foot]">
          <ng-content select="[foot]" />
          @if (action(); as action) {
            <button type="submit" class="btn btn--l btn--ink" [disabled]="disabled()">
              {{ action | t }}
              @if (vehicles(); as count) {
                ({{ count | n }} {{ 'vehicles' | t: count }})
              }
            </button>
          }
        </ng-container>
      </app-sheet>
    </form>
  `,
  styles: `
    :host,
    form {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RecordForm<T extends object> {
  private readonly common = inject(CommonService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly heading = input.required<string>();
  readonly form = input.required<Form<T>>();
  /** The main button's text. If it is empty there is none, as in a step whose "Next" button stands in `foot`. */
  readonly action = input('Save');
  /** How many vehicles are ticked, if the form concerns several: the main button says so. */
  readonly vehicles = input(0);
  readonly disabled = input(false);
  readonly remove = input<Removal>();
  /** Whether saving closes the dialog. */
  readonly closes = input(true);

  private readonly inner = viewChild.required(FormSubmit);

  constructor() {
    const { desktop } = inject(AppPlatform);
    const life = inject(DestroyRef);
    const unsaved = inject(Unsaved);
    afterNextRender(() => {
      const dialog = this.dialog();
      if (!dialog) return;
      dialog.canDismiss = () => this.form().mayLeave();
      life.onDestroy(unsaved.watch(() => this.form().unsaved()));
      // not on a phone: its keyboard would cover half of the form
      if (desktop) dialog.addEventListener('didPresent', () => this.inner().focusFirst(true), { once: true });
    });
  }

  private dialog = () => this.host.closest('ion-modal');

  focusFirst() {
    this.inner().focusFirst();
  }

  /** For a button that says "Cancel". */
  leave() {
    void this.dialog()?.dismiss();
  }

  protected close() {
    void this.dialog()?.dismiss(true);
  }

  protected async delete() {
    if (this.form().busy()) return; // a save or a deletion is still on its way
    const { run, refuse, ...question } = this.remove()!;
    const refusal = refuse?.();
    if (refusal) return void this.common.presentToast(refusal);
    if ((await this.common.ask({ ...question, buttons: ['Cancel', 'Ok'] })) !== 'Ok') return;
    if (await this.form().send(run)) this.close();
    // no answer came, so the record may be deleted: the list behind the dialog loads again and shows it
    else if (this.form().unanswered()) this.leave();
  }
}
