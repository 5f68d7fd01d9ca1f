import { ChangeDetectionStrategy, Component, contentChild, input, output } from '@angular/core';
import type { Load } from '../../services/load';
import { Blank } from '../answer/blank';
import { Late } from '../answer/late';
import { CardList, CardOf } from './card-list';

/**
 * A server's answer as a list of cards, or a message while there are none. What the user can do about an empty list is
 * the component's content.
 */
@Component({
  selector: 'app-answer-cards',
  imports: [Blank, CardList, Late],
  template: `
    @if (card().cardOf().length) {
      <app-card-list [page]="page()" [of]="card()" [goTo]="goTo()" [label]="label()" />
    } @else {
      <app-blank form="cards" [answer]="answer()" [empty]="empty()" [why]="why()" (again)="again.emit()">
        <ng-content />
      </app-blank>
    }
    <app-late [answer]="answer()" says="Not updated since" (again)="again.emit()" />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AnswerCards<Row> {
  readonly answer = input.required<Load<unknown>>();
  /** See `CardList`. */
  readonly page = input<number>();
  /** See `CardList`. */
  readonly goTo = input<Row>();
  /** See `CardList`. */
  readonly label = input('List');
  readonly empty = input('No data available');
  readonly why = input<string>();
  readonly again = output();

  protected readonly card = contentChild.required<CardOf<Row>>(CardOf);
}
