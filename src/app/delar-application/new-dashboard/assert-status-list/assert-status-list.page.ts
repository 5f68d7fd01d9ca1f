import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Router } from '@angular/router';
import { AnswerCards } from '../../../components/card-list/answer-cards';
import { CardOf } from '../../../components/card-list/card-list';
import { PageFrame } from '../../../components/page-frame/page-frame';
import { Segment } from '../../../components/segment/segment';
import type { DealerAssetRecord, DealerAssets } from '../../../interfaces/dealer';
import { addressParam } from '../../../services/address-param';
import { Dealer } from '../../../services/sessions/dealer';
import { AssertListCardComponent } from '../../dealer-component/assert-list-card.component';

const CATEGORIES = ['All', 'Online', 'Offline', 'Expiry'] as const;

/** The dealer's devices by their state at the login. What the dealer has changed since is shown. */
@Component({
  selector: 'app-assert-status-list',
  imports: [AnswerCards, AssertListCardComponent, CardOf, PageFrame, Segment],
  template: `
    <app-frame heading="Devices" back="/tabs-login/new-dashboard">
      <div class="flow">
        <app-segment
          class="tabs"
          [choices]="catagories"
          [counts]="countRowData()"
          [chosen]="selectedTab()"
          (chosenChange)="changeFilter($event)"
        />
        <app-answer-cards label="Vehicles" [page]="15" [answer]="{ state: 'ready' }">
          <app-assert-list-card *card="let asset of showList()" [cardDetail]="asset" />
        </app-answer-cards>
      </div>
    </app-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AssertStatusListPage {
  private readonly dealer = inject(Dealer);
  private readonly router = inject(Router);

  protected readonly catagories = CATEGORIES;
  protected readonly selectedTab = addressParam('type');
  protected readonly showList = computed(
    () => this.dealer.assets(this.selectedTab() as keyof DealerAssets) as readonly DealerAssetRecord[],
  );
  protected readonly countRowData = computed(() =>
    Object.fromEntries(CATEGORIES.map(list => [list, this.dealer.assets(list).length])),
  );

  protected changeFilter = (type: string) =>
    this.router.navigateByUrl(`/tabs-login/assert-status-list/${type}`, { replaceUrl: true });
}
