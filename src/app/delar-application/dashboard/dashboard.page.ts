import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { Search } from '../../components/search/search';
import { Segment } from '../../components/segment/segment';
import { TextPipe } from '../../services/texts';
import { whenShown } from '../../services/while-shown';
import { CompaniesApi } from './companies-api';
import { CompanyCards } from './company-cards';
import { DeviceCards } from './device-cards';

const VIEWS = ['Companies', 'Devices'] as const;

/** A dealer's customers, and the devices in stock that can be given to them. */
@Component({
  selector: 'app-dealer-companies',
  imports: [CompanyCards, DeviceCards, Icon, PageFrame, Search, Segment, TextPipe],
  template: `
    <app-frame heading="menu.Company">
      <button
        end
        type="button"
        class="btn btn--icon"
        [attr.aria-label]="'Company creation' | t"
        (click)="openAddModule()"
      >
        <app-icon name="plus" />
      </button>
      <app-search tools [hint]="view() === 'Companies' ? 'Company name' : 'IMEI no'" [(text)]="term" />
      <div class="flow">
        <app-segment class="tabs" [choices]="views" [chosen]="view()" (chosenChange)="show($event)" />
        @if (view() === 'Companies') {
          <app-company-cards [(term)]="term" />
        } @else {
          <app-device-cards [term]="term()" />
        }
      </div>
    </app-frame>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DashboardPage {
  private readonly companies = inject(CompaniesApi);
  private readonly router = inject(Router);

  protected readonly views = VIEWS;
  protected readonly view = signal<(typeof VIEWS)[number]>(VIEWS[0]);
  protected readonly term = signal('');

  constructor() {
    // the list of companies marks the new one
    whenShown(() => {
      if (this.companies.created) this.show('Companies');
    });
  }

  protected show(view: (typeof VIEWS)[number]) {
    this.view.set(view);
    this.term.set('');
  }

  protected openAddModule = () => this.router.navigateByUrl('/tabs-login/dashboard/add-company');
}
