import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  inject,
  Injector,
  input,
  model,
  ViewEncapsulation,
} from '@angular/core';
import { FormsModule } from '@angular/forms';
import { Checkbox } from 'primeng/checkbox';
import { MultiSelect } from 'primeng/multiselect';
import { Overlay } from 'primeng/overlay';
import { Select } from 'primeng/select';
import { pageCover } from '../../services/covers';
import { AppPlatform } from '../../services/platform/platform';
import { Texts, TextPipe } from '../../services/texts';
import { inTurn } from '../in-turn';
import { primeSteps } from '../prime-steps';

export interface ComboOption<Value> {
  /** A text key, or a name. */
  label: string;
  value: Value;
}

/** A list with more options has a search field, and draws only the rows in view. */
export const LONG = 60;

/** A list that drops down, with tick boxes or for one choice. `chosenChange` comes only after the user has chosen. */
@Component({
  selector: 'app-combo-box',
  imports: [FormsModule, MultiSelect, Select, TextPipe],
  template: `
    <span aria-hidden="true">{{ label() | t }}</span>
    @if (!turn()) {
      <!-- nothing yet: the element keeps its height, so that nothing below it moves -->
    } @else if (one()) {
      <p-select
        #select
        optionLabel="label"
        optionValue="value"
        appendTo="body"
        [options]="named()"
        [ngModel]="chosen()[0]"
        (onChange)="chosen.set([$event.value])"
        (onShow)="cover(select)"
        (onHide)="uncover()"
        [placeholder]="placeholder() | t"
        [ariaLabel]="label() | t"
        [pt]="quiet"
        [filter]="long()"
        [filterPlaceholder]="'Search' | t"
        [ariaFilterLabel]="'Search' | t"
        (onFilter)="select.focusedOptionIndex.set($event.filter && select.visibleOptions().length ? 0 : -1)"
        [virtualScroll]="long()"
        [virtualScrollItemSize]="row"
      />
    } @else {
      <p-multiselect
        #select
        optionLabel="label"
        optionValue="value"
        appendTo="body"
        [options]="named()"
        [ngModel]="chosen()"
        (onChange)="chosen.set($event.value)"
        (onPanelShow)="cover(select)"
        (onPanelHide)="uncover()"
        [placeholder]="placeholder() | t"
        [ariaLabel]="label() | t"
        [maxSelectedLabels]="99"
        [filter]="long()"
        [filterPlaceHolder]="'Search' | t"
        [virtualScroll]="long()"
        [virtualScrollItemSize]="row"
      >
        <span ngProjectAs="p-header" aria-hidden="true">{{ 'Select all' | t }}</span>
      </p-multiselect>
    }
  `,
  styleUrls: ['../prime.scss', './combo-box.scss'],
  encapsulation: ViewEncapsulation.None,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ComboBox<Value> {
  private readonly texts = inject(Texts);
  protected readonly row = inject(AppPlatform).phone ? 44 : 36;

  readonly label = input.required<string>();
  readonly options = input.required<readonly ComboOption<Value>[]>();
  readonly chosen = model<readonly Value[]>([]);
  /** One choice instead of many. */
  readonly one = input(false);
  readonly placeholder = input('All');

  /** Hides PrimeNG's caret from screen readers: it does the same as the field, and its name is always English. */
  protected readonly quiet = { dropdown: { 'aria-hidden': true } };
  protected readonly turn = inTurn(...primeSteps(inject(Injector), Select, MultiSelect, Overlay, Checkbox));
  /** PrimeNG takes long to read thousands of options. Until this is true, it gets only the chosen ones. */
  private readonly full = inTurn();

  protected readonly long = computed(() => this.options().length > LONG);
  private readonly offered = computed(() => {
    if (!this.long() || this.full()) return this.options();
    const chosen = new Set(this.chosen());
    return this.options().filter(({ value }) => chosen.has(value));
  });
  protected readonly named = computed(() =>
    this.offered().map(({ label, value }) => ({ label: this.texts.t(label), value })),
  );

  constructor() {
    inject(DestroyRef).onDestroy(() => this.uncover());
  }

  private readonly pageCover = pageCover();
  protected uncover = () => {};
  /** The back button of a phone or browser closes the open list, and nothing else. */
  protected cover(list: { hide(): void }) {
    this.uncover = this.pageCover(() => list.hide());
  }
}
