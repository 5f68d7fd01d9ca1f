/*
 * Offers the loaded dealers in a searchable list and hands the chosen devices to the one that is
 * clicked. A click asks for confirmation, sends the transfer and shows a toast with the outcome.
 * The sheet closes itself after a success and stays open otherwise. Both the dealers and the IMEI
 * numbers come from the opener, so nothing here loads the dealers except the retry of a blank
 * list.
 */
import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import { Blank } from '../../../components/answer/blank';
import { Search } from '../../../components/search/search';
import { Sheet } from '../../../components/sheet/sheet';
import type { DealerListRecord } from '../../../interfaces/dealer-stock';
import { answerOf } from '../../../services/answer-of';
import { CommonService } from '../../../services/common.service';
import { dialogCloser } from '../../../services/dialogs';
import { SearchDelarPipe } from '../../../services/lists/list-filters';
import type { Loading } from '../../../services/load';
import { oneAtATime } from '../../../services/one-at-a-time';
import { AppPlatform } from '../../../services/platform/platform';
import { DigitsPipe, TextPipe, Texts } from '../../../services/texts';
import { VirtualList } from '../../../shared-mod/virtual-list';
import { StocksApi } from '../stocks-api';

/** The dealers to whom the chosen devices can be given. */
@Component({
  selector: 'app-companylist',
  imports: [Blank, DigitsPipe, Search, SearchDelarPipe, Sheet, TextPipe, VirtualList],
  template: `
    <app-sheet heading="Dealers">
      <span end class="num">{{ value2().length | n }} {{ 'devices' | t: value2().length }}</span>
      <div class="tall">
        <app-search begins hint="Search dealers" [(text)]="search" />
        @let dealers = value()().value | searchDelar: search();
        @if (dealers.length) {
          <cdk-virtual-scroll-viewport role="list" [attr.aria-label]="'Dealers' | t" [itemSize]="row">
            <div *cdkVirtualFor="let dealer of dealers" role="listitem" [style.block-size.px]="row">
              <button type="button" (click)="updateAnswer(dealer)">
                <bdi>{{ dealer.name }}</bdi>
              </button>
            </div>
          </cdk-virtual-scroll-viewport>
        } @else {
          <app-blank [answer]="value()()" empty="No dealer found" (again)="value().again()" />
        }
      </div>
    </app-sheet>
  `,
  styles: `
    [role='listitem'] {
      border-block-start: 1px solid var(--line);
    }
    [role='listitem'] button {
      inline-size: 100%;
      block-size: 100%;
      padding-inline: 8px;
      text-align: start;
      cursor: pointer;
      &:hover {
        background: var(--well);
      }
      &:focus-visible {
        outline-offset: -2px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class CompanylistComponent {
  private readonly api = inject(StocksApi);
  private readonly common = inject(CommonService);
  private readonly texts = inject(Texts);
  private readonly close = dialogCloser();
  /**
   * The height of a row in pixels. The scroller computes positions from it and the template sets
   * it on each row, so both must use this one number.
   */
  protected readonly row = inject(AppPlatform).phone ? 52 : 44;

  /**
   * The loader itself and not just its result: the template reads it with a second call and can
   * start it again.
   */
  readonly value = input.required<Loading<readonly DealerListRecord[]>>();
  /** The devices' IMEI numbers. */
  readonly value2 = input.required<readonly string[]>();

  protected readonly search = signal('');
  private readonly once = oneAtATime();

  /**
   * The suffix becomes text here because transfers name dealers by text, and the check in give()
   * compares with ===.
   */
  protected updateAnswer = ({ name, suffix }: DealerListRecord) => this.once(() => this.assign(name, String(suffix)));

  private async assign(name: string, companyID: string) {
    const answer = await this.common.ask({
      header: 'Assign Stock',
      subHeader: `${this.texts.n(this.value2().length)} ${this.texts.counted('devices', this.value2().length)}`,
      message: `Are you sure? You want to add this stock to this company ${name}`,
      buttons: ['Cancel', 'Confirm'],
    });
    if (answer !== 'Confirm') return;
    const given = await this.common.waitFor(this.give(companyID));
    void this.common.presentToast(given ? 'Updated Successfully' : 'Something went wrong');
    // After a failure the list stays open, so the user can try again or pick another dealer.
    if (given) void this.close();
  }

  /** Resolves to whether the dealer has all of them now. If the answer was lost, the list of devices tells. */
  private async give(companyID: string) {
    const devices = this.value2();
    // Any result other than 'done' leads to the check below, a refusal as well as a lost answer.
    if ((await answerOf(this.api.assign(companyID, devices))) === 'done') return true;
    // Devices that were given away are in the "Revoke" list, with their present holder as text.
    const away = await answerOf(this.api.devices('Revoke'));
    // For dealer '34', a list with 8661 at '34' and 8662 at '21' gives the set {8661}. If both
    // were to be given, the result is false: a part is not enough. Without a list the set is
    // empty.
    const given = new Set(away?.flatMap(({ imei, currentAgency }) => (currentAgency === companyID ? imei : [])));
    return devices.every(imei => given.has(imei));
  }
}
