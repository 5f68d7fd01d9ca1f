import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { settings } from '../../../environments/settings';
import { PageFrame } from '../../components/page-frame/page-frame';
import { FieldTable } from '../../components/record-form/field-table';
import { type Form, type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { own } from '../../domain/own';
import { answerOf } from '../../services/answer-of';
import { CommonService } from '../../services/common.service';
import { CountriesApi } from '../../services/lists/countries-api';
import { load } from '../../services/load';
import { Texts, TextPipe } from '../../services/texts';
import { VehicleListsApi } from '../../services/vehicle/vehicle-lists-api';
import { whenShown } from '../../services/while-shown';
import { CompanyVehicleApi } from '../company-vehicle/company-vehicle-api';
import { companyOf, NOTHING, type VehicleEntries } from './entries';
import { type Asked, companyFault, companyFields, isCompanys, type Lists, vehicleFields } from './fields';
import { VehicleCreation } from './vehicle-creation';
import { VehicleCreationApi } from './vehicle-creation-api';

/** Makes a vehicle of a customer and a device. Only a new company and a new device are asked for their details. */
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
  private readonly lists: Lists = {
    countries: load(() => this.countries.names('countries')),
    makers: load(this.vehicleLists.deviceMakers),
    models: () => own(this.models().value, this.form.entered().manufacture) ?? [],
    types: () => this.types().value ?? [],
  };

  /** What was entered when a field was left last: others come and go with it, but not with each letter. */
  private readonly left = signal(NOTHING);
  /** The company that a telephone number has filled in. */
  private found?: string;
  private readonly known = computed(() => this.knownOf(this.left()));
  /** Without the lists, a company or a device counts as known: the save looks for it again. */
  private readonly asked = computed<Asked>(() => {
    const { companyName, imeiNo } = this.left();
    const companies = !!settings.initialCompanyPassword;
    return {
      companies,
      company: companies && !!companyName && !!this.companies().value && !this.known().company,
      device: imeiNo.length === 15 && !!this.stock().value && !this.known().device,
    };
  });
  private readonly fields = computed(() => [companyFields, vehicleFields].map(of => of(this.asked(), this.lists)));
  /** The names of those in either column. */
  protected readonly columns = computed(() => this.fields().map(fields => fields.map(({ key }) => key)));

  protected readonly managers = load(
    () => this.known().company && this.left().companyName,
    company => (company ? this.vehicleLists.fleetManagers(company) : of([])),
  );
  /** The company's devices that no vehicle has: a try that stopped may have got so far. */
  private readonly given = load(
    () => !!this.companies().value?.includes(this.left().companyName) && this.left().companyName,
    company => (company ? this.customers.unusedDevices(company) : of([])),
  );
  protected readonly lost = computed(() => [this.companies(), this.stock()].some(({ state }) => state === 'failed'));

  /** Grows whenever the form begins anew. */
  private readonly round = signal(0);
  private lacks: readonly string[] = [];
  protected readonly form: Form<VehicleEntries> = recordForm({
    record: () => {
      this.round();
      return { ...NOTHING };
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
    this.left.set(NOTHING);
    this.found = undefined;
  }

  protected ask() {
    for (const list of [this.companies, this.contacts, this.stock, this.given]) list.again();
  }

  private knownOf({ companyName, imeiNo }: VehicleEntries) {
    const devices = [...(this.stock().value ?? []), ...(this.given().value ?? [])];
    return { company: !!this.companies().value?.includes(companyName), device: devices.includes(imeiNo) };
  }

  /** What a new device is asked for stands there before the keyboard goes on to it. */
  protected typed() {
    const { imeiNo } = this.form.entered();
    if (imeiNo.length === 15) this.left.update(left => ({ ...left, imeiNo }));
  }

  /** A field was left: a telephone number may name the company. */
  protected look() {
    const { contact, companyName } = this.form.entered();
    if (contact !== this.left().contact) {
      const company = companyOf(contact, this.contacts().value ?? []);
      if (company) this.form.at('password').set('');
      if (company || companyName === this.found) this.form.at('companyName').set(company ?? '');
      this.found = company;
    }
    this.left.set(this.form.entered());
  }

  private async submit(entries: VehicleEntries): Promise<Outcome<VehicleEntries>> {
    void this.common.askToWait('please wait until the process is finished');
    const codes = this.codes().value ?? (await answerOf(this.countries.codes('countrycode')));
    const done = await this.creation.create(entries, codes);
    if ('fault' in done) {
      this.ask(); // what is done is no longer asked for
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
