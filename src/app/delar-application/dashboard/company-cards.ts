import { ChangeDetectionStrategy, Component, computed, inject, model, signal } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { AnswerCards } from '../../components/card-list/answer-cards';
import { CardOf } from '../../components/card-list/card-list';
import { Icon } from '../../components/icon/icon';
import { RowCard } from '../../components/register/row-card';
import { searchBare } from '../../domain/list-search';
import type { DealerCompanyRecord } from '../../interfaces/dealer';
import { CommonService } from '../../services/common.service';
import { DealerPassword } from '../../services/dealer/dealer-password';
import { load } from '../../services/load';
import { stored } from '../../services/stored';
import { DigitsPipe, TextPipe, Texts } from '../../services/texts';
import { whenShown, whenShownAgain } from '../../services/while-shown';
import type { GridColumn } from '../../shared-mod/data-grid/columns';
import { CompaniesApi } from './companies-api';

/** The company's name or, if it has none, its id. */
const nameOf = ({ companyName, companyId }: DealerCompanyRecord) => companyName || companyId;
const COLUMNS: readonly GridColumn<DealerCompanyRecord>[] = [
  { field: 'companyName', head: 'Company name', value: nameOf },
  { field: 'companyId', head: 'Company ID', code: true },
  { field: 'userId', head: 'Username', code: true },
];

/** A dealer's customers. A tap on a card opens the company's vehicles; a button leads to the company's login. */
@Component({
  selector: 'app-company-cards',
  imports: [AnswerCards, CardOf, DigitsPipe, Icon, RowCard, TextPipe],
  template: `
    <app-answer-cards
      label="Companies"
      [page]="30"
      [answer]="answer()"
      [goTo]="added()"
      [empty]="term() ? 'No company matches the search' : 'No data available'"
      (again)="answer.again()"
    >
      <app-row-card
        *card="let company of found()"
        [row]="company"
        [columns]="columns"
        [opens]="true"
        [class.is-new]="!!created() && company.companyId === created()"
        (open)="selectedCompany(company)"
      >
        <span class="count">
          <b class="num">{{ company.vehicle_Count || 0 | n }}</b> {{ 'vehicles' | t: +(company.vehicle_Count || 0) }}
        </span>
        <ng-container ngProjectAs="[foot]">
          <button type="button" class="btn btn--s" [disabled]="!company.companyId" (click)="log(company)">
            <app-icon class="turns" name="sign-in" />{{ 'Log in as' | t }}
          </button>
          <button type="button" class="btn btn--s btn--quiet btn--danger" (click)="deleteSelectedCompany(company)">
            <app-icon name="trash" />{{ 'Delete' | t }}
          </button>
        </ng-container>
      </app-row-card>
      @if (!term()) {
        <a class="btn btn--s" href="#/tabs-login/dashboard/add-company">{{ 'Company creation' | t }}</a>
      }
    </app-answer-cards>
  `,
  styles: `
    .count {
      margin-inline-start: auto;
      font: var(--type-label);
      color: var(--text-2);
      white-space: nowrap;
    }
    b {
      font: var(--type-figure);
      color: var(--text);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CompanyCards {
  private readonly api = inject(CompaniesApi);
  private readonly common = inject(CommonService);
  private readonly password = inject(DealerPassword);
  private readonly router = inject(Router);
  private readonly texts = inject(Texts);

  readonly term = model('');

  protected readonly columns = COLUMNS;
  protected readonly answer = load(() => this.api.companies());
  protected readonly found = computed(() => searchBare(this.answer().value, this.term().trim(), 'companyName'));

  protected readonly created = signal('');
  /** The company that the dealer has just added. It stays the same when the list is read again, which scrolls only once. */
  protected readonly added = computed(() => this.found().find(({ companyId }) => companyId === this.created()), {
    equal: (one, other) => one?.companyId === other?.companyId,
  });

  constructor() {
    whenShown(() => {
      this.created.set(this.api.created);
      this.api.created = '';
      if (this.created()) this.term.set('');
    });
    whenShownAgain(() => this.answer.again());
  }

  protected selectedCompany(company: DealerCompanyRecord) {
    stored('selectedCompanyData').set(company);
    void this.router.navigateByUrl('/tabs-login/company-vehicle');
  }

  /** Opens the fleet's login page with the company filled in. The dealer needs the company's own password there. */
  protected log({ companyId, userId }: DealerCompanyRecord) {
    this.common.companyId = companyId;
    this.common.userId = userId;
    void this.router.navigateByUrl('/tabs-login/members/login');
  }

  protected async deleteSelectedCompany(company: DealerCompanyRecord) {
    const name = nameOf(company);
    if (!(await this.password.confirm(`You want to Delete this ${name}`))) return;
    const gone = await this.common.waitFor(firstValueFrom(this.api.deleteCompany(company.companyId)));
    const told = this.texts.t('This # Company deleted successfully..!').replace('#', () => name);
    void this.common.presentToast(gone ? told : 'Something bad happened');
    this.answer.again(); // the server may have deleted the company although its answer was lost
  }
}
