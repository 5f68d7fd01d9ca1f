/*
 * Shows the account of the signed-in dealer as a heading and a list of facts. `account` asks the
 * API with the company and user of the `Dealer` session, `detail` takes the record out of the
 * answer, and `facts` turns it into labelled rows. While there is no record, the template shows a
 * blank in place of the card's content, and both branches offer a way to ask again.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { Late } from '../../components/answer/late';
import { Blank } from '../../components/answer/blank';
import { PageFrame } from '../../components/page-frame/page-frame';
import type { AccountRecord } from '../../interfaces/account';
import { load } from '../../services/load';
import { Dealer } from '../../services/sessions/dealer';
import { TextPipe } from '../../services/texts';
import { whenShownAgain } from '../../services/while-shown';
import { ProfileDetailApi } from './profile-detail-api';

/**
 * The order here is the order on the page. Labels do not follow the keys: `fax` is shown as "Email
 * Address", and `emailAddress` as "User Name".
 */
const FACTS: readonly [key: keyof AccountRecord, label: string][] = [
  ['emailAddress', 'User Name'],
  ['company_companyId', 'Company ID'],
  ['contactNo', 'Contact Number'],
  ['fax', 'Email Address'],
  ['addressLine1', 'Address'],
  ['addressLine2', 'Address Line 2'],
  ['addressCity', 'City'],
];

/** Shows the dealer's own account. */
@Component({
  selector: 'app-profile-detail',
  imports: [Blank, Late, PageFrame, TextPipe],
  template: `
    <app-frame heading="Profile" back="/">
      <section class="card">
        @if (detail(); as detail) {
          <div class="card__head">
            <h2>
              <bdi>{{ detail.firstName }} {{ detail.lastName }}</bdi>
            </h2>
            <app-late [answer]="account()" (again)="account.again()" />
          </div>
          <dl class="facts facts--lines">
            @for (fact of facts(); track fact.label) {
              <div>
                <dt>{{ fact.label | t }}</dt>
                <dd>
                  <bdi>{{ fact.value }}</bdi>
                </dd>
              </div>
            }
          </dl>
        } @else {
          <app-blank form="rows" [answer]="account()" (again)="account.again()" />
        }
      </section>
    </app-frame>
  `,
  styles: `
    section {
      max-inline-size: 560px;
      min-block-size: 200px;
      margin: var(--edge);
      padding: 12px 16px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ProfileDetailPage {
  private readonly api = inject(ProfileDetailApi);
  private readonly dealer = inject(Dealer);

  protected readonly account = load(
    () => ({ company: this.dealer.company(), user: this.dealer.user() }),
    ({ company, user }) => this.api.details(company, user),
  );
  protected readonly detail = computed(() => this.account().value || null);
  /**
   * Facts that are absent or empty get no row: a record with only a city and an empty `fax` gives
   * one row, "City".
   */
  protected readonly facts = computed(() =>
    FACTS.flatMap(([key, label]) => {
      const value = this.detail()?.[key];
      return value ? { label, value } : [];
    }),
  );

  /**
   * Ionic can keep a page alive after the user leaves it. Its constructor does not run again on
   * the return, so a fresh request has to be made here.
   */
  constructor() {
    whenShownAgain(() => this.account.again());
  }
}
