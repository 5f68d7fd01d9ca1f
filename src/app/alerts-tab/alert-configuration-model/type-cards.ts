/*
 * Shows alert types as a grid of radio cards and reports the one that is clicked. The entries and
 * the chosen type come in from the parent, a computed list joins them into what the template
 * draws, and a click sends the whole entry back out. The parent owns the choice, so it has to pass
 * the new type in again.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { isType, typeIcon } from '../../domain/alert-rules/types';
import type { AlertTypeEntry } from '../../interfaces/alert-rules';
import { TextPipe } from '../../services/texts';

/**
 * Counts the instances created so far in the whole module. Radio buttons of the same name in one
 * document exclude each other, so two sets of cards on a page need different names.
 */
let groups = 0;

/** The types of alert, one of them chosen. */
@Component({
  selector: 'app-type-cards',
  imports: [Icon, TextPipe],
  template: `
    @for (card of cards(); track card.entry.AlertType) {
      <label [style.--rim]="card.entry.AlertColor">
        <input type="radio" class="sr" [name]="group" [checked]="card.chosen" (click)="pick.emit(card.entry)" />
        <app-icon [name]="card.icon" />
        <b>{{ card.entry.AlertType | t }}</b>
        <span>{{ card.entry.description | t }}</span>
      </label>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(150px, 1fr));
      gap: 8px;
      align-content: start;
    }
    label {
      position: relative;
      display: grid;
      grid: auto auto / 20px minmax(0, 1fr);
      align-content: start;
      gap: 0 8px;
      min-block-size: 52px;
      padding: 8px 10px;
      padding-inline-start: 13px;
      border-radius: var(--r-sm);
      background: var(--well);
      overflow: hidden;
      cursor: pointer;
      transition: background var(--t-fast);
      &::before {
        content: '';
        position: absolute;
        inset-block: 0;
        inset-inline-start: 0;
        inline-size: 3px;
        background: var(--rim, var(--line-strong));
      }
      &:hover {
        background: var(--ink-100);
      }
      &:has(:checked) {
        background: var(--ink-900);
        color: #fff;
        span {
          color: var(--on-frame-2);
        }
      }
      &:has(:focus-visible) {
        outline: 2px solid var(--ink-900);
        outline-offset: 2px;
      }
    }
    app-icon {
      font-size: 20px;
    }
    b {
      font: var(--type-button);
      overflow-wrap: anywhere;
    }
    span {
      grid-column: 2;
      font: var(--type-label);
      color: var(--text-2);
    }
  `,
  host: { role: 'radiogroup' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TypeCards {
  readonly entries = input.required<readonly AlertTypeEntry[]>();
  /**
   * Read but never written here: a click emits the entry and leaves this input to the parent.
   */
  readonly chosen = input.required<string>();
  /** The type that was clicked, even if it is the one already chosen. */
  readonly pick = output<AlertTypeEntry>();
  /**
   * The number is taken before it is raised, so the first instance gets 'alert-types-0' and the
   * next 'alert-types-1'.
   */
  protected readonly group = `alert-types-${groups++}`;
  /**
   * Recomputed when the entries or the chosen type change. The comparison goes through isType
   * instead of plain equality, so use the same function wherever a type is matched against these
   * cards.
   */
  protected readonly cards = computed(() =>
    this.entries().map(entry => ({
      entry,
      icon: typeIcon(entry.AlertType),
      chosen: isType(entry.AlertType, this.chosen()),
    })),
  );
}
