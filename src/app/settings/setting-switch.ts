/*
 * Draws a checkbox as a switch and keeps it equal to a setting, whose value wins over what the
 * browser has ticked. A tap hands the wanted state to the setting, and the box then copies the
 * setting's value, both at once and after the outcome. While the state is unknown the switch is
 * hidden and disabled, and after a failed load the parent is asked to load again.
 */
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  input,
  output,
  viewChild,
} from '@angular/core';
import { Icon } from '../components/icon/icon';
import type { Load } from '../services/load';
import { TextPipe } from '../services/texts';
import type { Setting } from './setting';

/** A line with a setting that can be on or off. All words are text keys. */
@Component({
  selector: 'app-setting-switch',
  imports: [Icon, TextPipe],
  template: `
    <label>
      @if (icon(); as icon) {
        <app-icon [name]="icon" />
      }
      <span>
        <b>{{ label() | t }}</b>
        @if (missing()) {
          <small role="alert">{{ 'The data did not load' | t }}</small>
        } @else if (hint(); as hint) {
          <small>{{ hint | t }}</small>
        }
      </span>
      @if (missing()) {
        <button type="button" class="btn btn--s" (click)="again.emit()">
          <app-icon name="arrow-clockwise" />{{ 'Retry' | t }}
        </button>
      }
      <input
        #box
        [class.is-unknown]="unknown()"
        type="checkbox"
        role="switch"
        class="switch"
        [disabled]="rests() || unknown()"
        [attr.aria-busy]="of().busy()"
        (change)="turn(box.checked)"
      />
    </label>
  `,
  styles: `
    :host {
      display: block;
    }
    label {
      display: flex;
      align-items: center;
      gap: 12px;
      min-block-size: 44px;
      cursor: pointer;
    }
    app-icon {
      font-size: 20px;
      color: var(--text-2);
    }
    span {
      flex: 1;
      min-inline-size: 0;
    }
    b,
    small {
      display: block;
    }
    b {
      font-weight: 500;
    }
    small {
      font: var(--type-label);
      color: var(--text-2);
    }
    /* Without a known state, the switch would look as if it were off. */
    .is-unknown {
      visibility: hidden;
    }
    button ~ .is-unknown {
      display: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SettingSwitch {
  readonly of = input.required<Setting<boolean>>();
  readonly label = input.required<string>();
  readonly hint = input<string>();
  readonly icon = input<string>();
  /** The server's answer, if the setting's state has to be loaded first. */
  readonly answer = input<Load<unknown>>({ state: 'ready' });
  readonly again = output();
  /** Disables the switch. */
  readonly rests = input(false);

  /**
   * A value from an earlier load still counts as known, so a failed reload does not take the
   * switch away.
   */
  protected readonly unknown = computed(() => this.answer().state !== 'ready' && this.answer().value === undefined);
  protected readonly missing = computed(() => this.answer().state === 'failed' && this.unknown());
  private readonly box = viewChild.required<ElementRef<HTMLInputElement>>('box');

  constructor() {
    // the browser turns a tapped box even if the setting has not changed: turn it back
    afterRenderEffect({
      write: () => {
        // Read only to make the effect run again when a change ends. A refused change can leave
        // the value as it was, which alone would trigger nothing.
        this.of().busy();
        this.follow();
      },
    });
  }

  protected async turn(on: boolean) {
    // Not awaited yet, so that the box can show the setting's value while the change is under way.
    const done = this.of().put(on);
    this.follow();
    await done;
    // The outcome may have turned the setting back.
    this.follow();
  }

  private follow() {
    // Written straight to the element, because a template binding would skip a value that has not
    // changed and leave the tapped box wrong.
    this.box().nativeElement.checked = this.of().value();
  }
}
