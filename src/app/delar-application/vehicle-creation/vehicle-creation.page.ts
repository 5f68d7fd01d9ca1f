import { ChangeDetectionStrategy, Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { settings } from '../../../environments/settings';
import { PageFrame } from '../../components/page-frame/page-frame';
import { FieldTable } from '../../components/record-form/field-table';
import { type Form, type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { lookUp } from '../../domain/look-up';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { CountriesApi } from '../../services/lists/countries-api';
import { load } from '../../services/load';
import { Texts, TextPipe } from '../../services/texts';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { whenShown } from '../../services/while-shown';
import { CompanyVehicleApi } from '../company-vehicle/company-vehicle-api';
import { loginsNote } from '../new-logins';
import { COMPANY_KEYS, companyOf, DEVICE_KEYS, type NewVehicleEntries, NOTHING_ENTERED } from './entries';
import { type Asked, companyFault, companyFields, type CreationLists, isCompanys, vehicleFields } from './fields';
import { VehicleCreation } from './vehicle-creation';
import { VehicleCreationApi } from './vehicle-creation-api';

/**
 * Creates a vehicle from a customer and a device. The details of company and device are only asked for if these are
 * new.
 */
@Component({
  selector: 'app-vehicle-creation',
  imports: [FieldTable, FormSubmit, PageFrame, TextPipe],
  templateUrl: './vehicle-creation.page.html',
  styleUrl: './vehicle-creation.page.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class VehicleCreationPage {
  private readonly api = inject(VehicleCreationApi);
  private readonly common = inject(CommonService);
  private readonly countries = inject(CountriesApi);
  private readonly creation = inject(VehicleCreation);
  private readonly customers = inject(CompanyVehicleApi);
  private readonly nav = inject(NavController);
  private readonly texts = inject(Texts);
  private readonly vehicleLists = inject(VehicleListsApi);

  private readonly companies = load(this.api.companies);
  private readonly contacts = load(this.api.contacts);
  private readonly stock = load(this.api.stock);
  private readonly codes = load(() => this.countries.codes('countrycode'));
  private readonly models = load(this.vehicleLists.deviceModels);
  private readonly types = load(this.vehicleLists.assetTypes);
  private readonly lists: CreationLists = {
    countries: load(() => this.countries.names('countries')),
    makers: load(this.vehicleLists.deviceMakers),
    models: () => lookUp(this.models().value, this.form.entered().manufacture) ?? [],
    types: () => this.types().value ?? [],
  };

  /**
   * The entries as they were when the user last left a field. They decide which other fields are shown: with each typed
   * letter, fields would come and go.
   */
  private readonly left = signal(NOTHING_ENTERED);
  /** The company that was filled in because of its telephone number. */
  private found?: string;
  private readonly known = computed(() => this.knownOf(this.left()));
  /** While the lists are missing, company and device count as known. The save looks for them again. */
  private readonly asked = computed<Asked>(() => {
    const { companyName, imeiNo } = this.left();
    const companies = !!settings.initialCompanyPassword;
    const company = companies && !!companyName && !!this.companies().value && !this.known().company;
    return {
      companies,
      company,
      logins: company ? loginsNote(this.texts, companyName) : undefined,
      device: imeiNo.length === 15 && !!this.stock().value && !this.known().device,
      stocked: this.known().device ? this.creation.stocked(imeiNo) : undefined,
      made: this.known().company ? this.creation.made(companyName) : undefined,
    };
  });
  private readonly fields = computed(() => [companyFields, vehicleFields].map(of => of(this.asked(), this.lists)));
  /** The names of the fields in the left and the right column. */
  protected readonly columns = computed(() => this.fields().map(fields => fields.map(({ key }) => key)));

  protected readonly managers = load(
    () => this.known().company && this.left().companyName,
    company => (company ? this.vehicleLists.fleetManagers(company) : of([])),
  );
  /** The company's devices. An earlier try may have given it the new one, or have made the vehicle with it. */
  private readonly given = load(
    () => !!this.companies().value?.includes(this.left().companyName) && this.left().companyName,
    company => (company ? this.customers.devices(company) : of([])),
  );
  protected readonly lost = computed(() => [this.companies(), this.stock()].some(({ state }) => state === 'failed'));

  /** Counts how often the form was emptied for a new vehicle. */
  private readonly round = signal(0);
  private lacks: readonly string[] = [];
  protected readonly form: Form<NewVehicleEntries> = recordForm({
    record: () => {
      this.round();
      return { ...NOTHING_ENTERED };
    },
    fields: () => this.fields().flat(),
    check: entries =>
      !this.asked().companies && this.companies().value && !this.knownOf(entries).company
        ? { companyName: 'Enter the ID of one of your companies.' }
        : {},
    missing: first => (this.asked().company && isCompanys(first) ? { tell: companyFault(this.form.entered()) } : {}),
    save: entries => this.submit(entries),
  });

  constructor() {
    effect(() => {
      const asked = this.asked();
      untracked(() => this.showSent(asked));
    });
    whenShown(() => {
      if (this.round()) this.ask();
      this.begin();
      void this.common.presentToast('Enter all the fields to create');
    });
  }

  private begin() {
    this.round.update(n => n + 1);
    this.creation.begin();
    this.form.reset();
    this.left.set(NOTHING_ENTERED);
    this.found = undefined;
  }

  protected ask() {
    for (const list of [this.companies, this.contacts, this.stock, this.given]) list.again();
  }

  private knownOf({ companyName, imeiNo }: NewVehicleEntries) {
    const devices = [...(this.stock().value ?? []), ...(this.given().value ?? [])];
    return { company: !!this.companies().value?.includes(companyName), device: devices.includes(imeiNo) };
  }

  /** Shows the fields for a new device as soon as the IMEI is complete: the next Tab key then leads to them. */
  protected typed() {
    const { imeiNo } = this.form.entered();
    if (imeiNo.length === 15) this.left.update(left => ({ ...left, imeiNo }));
  }

  /** Shows what an earlier try has saved about company and device, in case something else was entered meanwhile. */
  private showSent({ stocked: device, made: company }: Asked) {
    if (device) for (const key of DEVICE_KEYS) this.form.at(key).set(device[key]);
    if (company) for (const key of COMPANY_KEYS) this.form.at(key).set(company[key]);
  }

  /** Called when the user leaves a field. Fills in the company if its telephone number was entered. */
  protected look() {
    const { contact, companyName } = this.form.entered();
    if (contact !== this.left().contact && !this.asked().made) {
      const company = companyOf(contact, this.contacts().value ?? []);
      if (company) this.form.at('password').set('');
      if (company || companyName === this.found) this.form.at('companyName').set(company ?? '');
      this.found = company;
    }
    this.left.set(this.form.entered());
  }

  private async submit(entries: NewVehicleEntries): Promise<Outcome<NewVehicleEntries>> {
    void this.common.askToWait('please wait until the process is finished');
    const codes = this.codes().value ?? (await answerOf(this.countries.codes('countrycode')));
    const done = await this.creation.create(entries, codes);
    if ('fault' in done) {
      this.ask(); // load the lists again: steps that have worked must not be asked for once more
      return { tell: done.fault };
    }
    this.lacks = done.lacks;
    return { done: true, tell: 'Vehicle added Successfully!' };
  }

  protected async leave() {
    const { t, list } = this.texts;
    const logins = this.lacks;
    this.begin();
    await this.nav.navigateRoot('/dashboard');
    if (logins.length) void this.common.presentToast(`${t('The company still lacks a login:')} ${list(logins)}`);
  }
}
