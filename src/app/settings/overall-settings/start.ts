import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { parsed } from '../../domain/reply';
import type { InitialPageRequest } from '../../interfaces/settings';
import { CommonService } from '../../services/common.service';
import { load } from '../../services/load';
import { Session } from '../../services/session';
import { stored } from '../../services/stored';
import { Texts, TextPipe } from '../../services/texts';
import { type SettingChange, setting } from '../setting';
import { SettingSwitch } from '../setting-switch';
import { OverallSettingsApi } from './overall-settings-api';

type Page = InitialPageRequest['initialPage'];
const PAGES: readonly { page: Page; label: string; other: Page }[] = [
  { page: 'dashboard', label: 'Dashboard', other: 'gridView' },
  { page: 'gridView', label: 'Grid view', other: 'dashboard' },
];

/** The page that opens after the login, and the map that the app uses. */
@Component({
  selector: 'app-start-settings',
  imports: [SettingSwitch, TextPipe],
  template: `
    <div class="card">
      <h2 id="start-page">{{ 'Start page' | t }}</h2>
      <div class="seg" role="group" aria-labelledby="start-page" [attr.aria-busy]="start.busy()">
        @for (each of pages; track each.page) {
          @let on = start.value() === each.page;
          <button type="button" [class.is-here]="on" [attr.aria-pressed]="on" (click)="inItLoader(each)">
            {{ each.label | t }}
          </button>
        }
      </div>
    </div>
    @if (googleMapEnable()) {
      <app-setting-switch class="card" label="Google map" hint="You sign in again after a change" [of]="googleMap" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: 12px;
    }
    .card {
      padding: 6px 16px;
    }
    div.card {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      justify-content: space-between;
      gap: 8px 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StartSettings {
  private readonly api = inject(OverallSettingsApi);
  private readonly common = inject(CommonService);
  private readonly session = inject(Session);
  private readonly texts = inject(Texts);
  private readonly page = stored('inItPage');
  private readonly map = stored('map');
  private readonly mapAllowed = stored('mapAllowed');

  protected readonly pages = PAGES;
  /** The start page. If the login has another one than the two offered here, neither switch is on. */
  protected readonly start = setting(
    () => this.page() || 'dashboard',
    async (page): Promise<SettingChange> => {
      if (!(await this.api.saveStartPage(page as Page))) return 'failed';
      this.page.set(page);
    },
  );

  private readonly preference = load(() => this.api.preference('GoogleMapEnable'));
  /**
   * Whether the choice of map is shown. It is, until the server says that there is none: otherwise the settings below
   * would move when it appears.
   */
  protected readonly googleMapEnable = computed(() => {
    const { state, value } = this.preference();
    return state === 'failed' || value === undefined || Number(value ?? 0) !== 0;
  });
  protected readonly googleMap = setting(
    () => this.map() === 'GoogleMap',
    on => this.changeMap(on),
  );

  /** There are only two start pages, so a tap on the one that is on chooses the other. */
  protected inItLoader({ page, other }: (typeof PAGES)[number]) {
    void this.start.put(this.start.value() === page ? other : page);
  }

  private async changeMap(google: boolean): Promise<SettingChange> {
    const { t } = this.texts;
    const [first] = parsed<unknown[]>(this.mapAllowed(), []);
    if (String(first).toLowerCase() !== 'googlemap')
      return this.common.presentAlert(t('Warning'), t('Sorry you are not able to use this function.'));
    const answer = await this.common.ask({
      header: t('Are you sure?'),
      message: t('The application get restart'),
      buttons: ['Cancel', 'Confirm'],
    });
    if (answer !== 'Confirm') return;
    if (!(await this.api.saveMap(google ? 'GoogleMap' : 'OpenLayer'))) return 'failed';
    await this.session.end({ silent: true });
  }
}
