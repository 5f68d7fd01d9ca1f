import { ChangeDetectionStrategy, Component, computed, ElementRef, inject, input, output, signal } from '@angular/core';
import { Icon } from '../../components/icon/icon';
import { FullPlate } from '../../components/plate/full-plate';
import { Plate } from '../../components/plate/plate';
import type { ReportRow } from '../../domain/reports/definition';
import { DigitsPipe, NamePipe, Texts, TextPipe } from '../../services/texts';
import { type CardField, cardField, type CardLook } from './card-look';
import { LookedUp } from './looked-up';

/** Texts that need the full width of a card: those with more than 36 characters, or with a very long word. */
const WIDE = /^.{37}|\S{18}/;

/** One row of a report. */
@Component({
  selector: 'app-report-card',
  imports: [DigitsPipe, FullPlate, Icon, NamePipe, Plate, TextPipe],
  templateUrl: './report-card.html',
  styleUrl: './report-card.scss',
  host: { class: 'card card--row', '[class.on-ink]': 'here()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReportCard {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly lookedUp = inject(LookedUp);
  private readonly texts = inject(Texts);

  readonly row = input.required<ReportRow>();
  readonly look = input.required<CardLook>();
  /** The labels of the fields, by field. */
  readonly heads = input.required<ReadonlyMap<string, string>>();
  /** Whether the list's map shows this row. */
  readonly here = input(false);
  /** The card was tapped, to see on the map where it happened. Emits the card's element. */
  readonly choose = output<HTMLElement>();

  protected readonly name = computed(() => String(this.row()[this.look().title] ?? ''));
  protected readonly placed = computed(() => !!this.look().where?.(this.row()));
  protected readonly facts = computed(() => {
    const addresses = this.lookedUp.of(this.row())();
    return this.look().fields.map(field => {
      const fact = cardField(this.row(), field, this.look(), this.heads());
      const text = addresses[field] ?? this.written(fact);
      const at = addresses[field] ? null : fact.at;
      return { ...fact, text, at, wide: !at && WIDE.test(text) };
    });
  });
  /** Fields whose address is being looked up. */
  protected readonly asking = signal<readonly string[]>([]);

  private written({ text, kind }: CardField): string {
    if (!text) return '--';
    if (kind === 'duration') return this.texts.duration(text);
    if (kind === 'word') return this.texts.words(text);
    return kind === 'figure' ? this.texts.n(text) : this.texts.splitNameArabic(text);
  }

  protected press() {
    this.choose.emit(this.host);
  }

  protected async getAddress({ field, at }: CardField) {
    if (this.asking().includes(field)) return;
    this.asking.update(all => [...all, field]);
    await this.lookedUp.getAddress(this.row(), field, at!);
    this.asking.update(all => all.filter(each => each !== field));
  }
}
