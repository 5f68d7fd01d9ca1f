import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChild,
  DestroyRef,
  Directive,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
  linkedSignal,
  signal,
  TemplateRef,
  untracked,
  viewChildren,
} from '@angular/core';
import { Texts } from '../../services/texts';

/**
 * Cards are drawn and removed in blocks of so many. With one, two, three or four cards in a line, a block has no
 * incomplete line.
 */
const BLOCK = 12;
/** The assumed height of a card before one was measured. */
const GUESS_PX = 160;

interface Context<Row> {
  $implicit: Row;
  index: number;
}

/** How one row of a list looks: `<my-card *card="let row of rows" [row]="row" />`. */
@Directive({ selector: '[card][cardOf]' })
export class CardOf<Row> {
  readonly cardOf = input.required<readonly Row[]>();
  readonly template = inject<TemplateRef<Context<Row>>>(TemplateRef);

  static ngTemplateContextGuard<Row>(_: CardOf<Row>, context: unknown): context is Context<Row> {
    return !!context;
  }
}

/**
 * A list of cards that scrolls with the page around it. If there is room, up to four cards stand side by side. Only the
 * blocks near the screen are drawn; the others are empty elements of the same height.
 */
@Component({
  selector: 'app-card-list',
  imports: [NgTemplateOutlet],
  template: `
    @for (block of blocks(); track block) {
      @let near = isNear(block);
      <div #drawn [style.block-size.px]="near ? null : heightOf(block)">
        @if (near) {
          @for (row of rowsOf(block); track $index) {
            @let index = block * size + $index;
            <div role="listitem" [attr.aria-posinset]="index + 1" [attr.aria-setsize]="rows().length">
              <ng-container
                [ngTemplateOutlet]="card().template"
                [ngTemplateOutletContext]="{ $implicit: row, index }"
              />
            </div>
          }
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      outline-offset: -2px;
    }
    :host > div {
      --four: calc((100% - 36px) / 4);
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(min(100%, max(320px, var(--four))), 1fr));
      align-content: start;
      column-gap: 12px;
    }
    [role='listitem'] {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      padding-block-end: 12px;
    }
  `,
  // the list can get the focus: otherwise the keyboard could not scroll cards without buttons
  // without a name, a screen reader would say the text of all its cards there
  host: { role: 'list', tabindex: '0', '[attr.aria-label]': 'texts.t(label())' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CardList<Row> {
  /** How many rows are shown at first, and are added near the end of the list. Without it all rows are shown. */
  readonly page = input<number>();

  /** The template of a card, if it is not the component's content. */
  readonly of = input<CardOf<Row>>();

  /** Whenever this changes, the list scrolls to this row's card. */
  readonly goTo = input<Row>();

  /** Says what the cards are, such as "Users". */
  readonly label = input('List');

  protected readonly size = BLOCK;
  private readonly injector = inject(Injector);
  protected readonly texts = inject(Texts);
  private readonly content = contentChild<CardOf<Row>>(CardOf);
  protected readonly card = computed(() => (this.of() ?? this.content())!);
  protected readonly rows = computed(() => this.card().cardOf());
  /** The number of rows in the list. If the same rows are loaded again, the user stays at the same place. */
  private readonly listed = linkedSignal<{ all: number; page: number }, number>({
    source: () => ({ all: this.rows().length, page: this.page() ?? Infinity }),
    computation: ({ all, page }, before) => Math.min(all, Math.max(page, before?.value ?? 0)),
  });
  protected readonly blocks = computed(() => Array.from({ length: Math.ceil(this.listed() / BLOCK) }, (_, i) => i));
  private readonly drawn = viewChildren<ElementRef<HTMLElement>>('drawn');

  /** The first and the last block in view. At first none is, and the first one is drawn. */
  private readonly seen = signal([0, -1], { equal: (a, b) => a[0] === b[0] && a[1] === b[1] });
  private readonly inView = new Set<Element>();
  /** The measured height of each block. Forgotten when the rows change. */
  private readonly heights = computed(() => {
    this.rows();
    return new Map<number, number>();
  });
  private usual = 0;

  constructor() {
    const sight = new IntersectionObserver(entries => {
      for (const { target, isIntersecting } of entries)
        if (isIntersecting) this.inView.add(target);
        else this.inView.delete(target);
      this.look();
    });
    inject(DestroyRef).onDestroy(() => sight.disconnect());
    effect(() => {
      const row = this.goTo();
      if (row) untracked(() => this.scrollTo(this.rows().indexOf(row)));
    });
    let watched: readonly Element[] = [];
    afterRenderEffect(() => {
      const blocks = this.drawn().map(({ nativeElement }) => nativeElement);
      const now = new Set<Element>(blocks);
      const before = new Set(watched);
      for (const gone of watched.filter(block => !now.has(block))) {
        sight.unobserve(gone);
        this.inView.delete(gone);
      }
      watched = blocks;
      for (const block of blocks) if (!before.has(block)) sight.observe(block);
    });
  }

  protected isNear = (block: number) => block >= this.seen()[0] - 1 && block <= this.seen()[1] + 1;
  protected rowsOf = (block: number) => this.rows().slice(block * BLOCK, Math.min((block + 1) * BLOCK, this.listed()));
  protected heightOf = (block: number) =>
    this.heights().get(block) ?? this.rowsOf(block).length * (this.usual || GUESS_PX);

  /** Draws the card at this place of the list, then scrolls to it. */
  private scrollTo(place: number) {
    if (place < 0) return;
    const block = Math.floor(place / BLOCK);
    this.listed.update(now => Math.max(now, place + 1));
    this.seen.set([block, block]);
    const card = () => this.drawn()[block].nativeElement.children[place % BLOCK];
    afterNextRender({ read: () => card().scrollIntoView({ block: 'center' }) }, { injector: this.injector });
  }

  private look() {
    const blocks = this.drawn().map(({ nativeElement }) => nativeElement);
    const seen = blocks.flatMap((block, i) => (this.inView.has(block) ? i : []));
    if (!seen.length) return; // Ionic keeps a page that was left, but hides it
    blocks.forEach((block, i) => {
      if (this.isNear(i)) this.heights().set(i, block.offsetHeight);
    });
    this.usual ||= blocks[0].offsetHeight / this.rowsOf(0).length;
    this.seen.set([seen[0], seen.at(-1)!]);
    if (this.isNear(blocks.length - 1))
      this.listed.update(now => Math.min(this.rows().length, now + (this.page() ?? 0)));
  }
}
