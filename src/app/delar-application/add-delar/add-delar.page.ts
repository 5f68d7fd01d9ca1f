/*
 * Shows a form whose fields are split by one property: those with a `required` text stand in the
 * open table and are sent, the others lie in a fold and are not. Entries with faults lead to
 * `complain`, which shows toasts; complete ones lead to `save`, which builds the request and runs
 * it through the chain. After a success the template calls `leave`, which goes to the dashboard.
 * The form is emptied when the page is left, so that the same page can take the next dealer.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { of } from 'rxjs';
import type { FieldOf } from '../../components/field/entry';
import { PageFrame } from '../../components/page-frame/page-frame';
import { FieldTable } from '../../components/record-form/field-table';
import { type Form, type FormMessage, type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { answerOf } from '../../services/answer-of';
import { Chain } from '../../services/chain';
import { CommonService } from '../../services/common.service';
import { CountriesApi } from '../../services/lists/countries-api';
import { CountriesService } from '../../services/lists/countries.service';
import { load } from '../../services/load';
import { AppPlatform } from '../../services/platform/platform';
import { Dealer } from '../../services/sessions/dealer';
import { TextPipe } from '../../services/texts';
import { whenShownAgain, whileShown } from '../../services/while-shown';
import { StocksApi } from '../stocks/stocks-api';
import { AddDelarApi, ADDED } from './add-delar-api';
import {
  type DealerEntries,
  dealerFaults,
  dealerRequest,
  isShort,
  NEW_DEALER,
  SHORTEST,
  SHORTEST_PASSWORD,
} from './dealer-entries';

/** Checks for so many digits. A "0" or India's country code may stand before them. */
const digits = (count: number) => (typed: string) =>
  new RegExp(`^(\\+91-?|0)?\\d{${count}}$`).test(typed) ? undefined : `Enter ${count} digits.`;
const lettersFirst = (typed: string) =>
  /^[a-z][a-z\d]*$/i.test(typed) ? undefined : 'Enter a letter, then letters and digits.';
/**
 * The faults of an empty record serve as the texts for missing entries, so a field and its toast
 * say the same: an empty id gives "Check the Dealer ID" in both places.
 */
const MISSING = dealerFaults(NEW_DEALER);
/**
 * Has to match the refusal letter for letter, since `save` uses it to decide whether the message
 * belongs to the id field.
 */
const EXISTS = 'Dealer already exist.';
/**
 * A check for a least length, with a message at the field itself: the toast for this error names two fields together.
 */
const atLeast = (count: number) => {
  const words = `Enter at least ${count} characters.`;
  return { required: words, check: (typed: string) => (isShort(typed, count) ? words : undefined) };
};

/** Creates another dealer, who can then get devices from this one. */
@Component({
  selector: 'app-add-delar',
  imports: [FieldTable, FormSubmit, PageFrame, TextPipe],
  template: `
    <app-frame heading="Dealer creation">
      <form class="card card--form" [appForm]="form" guarded (saved)="leave()">
        <app-field-table [form]="form" [only]="sent" />
        <details #part class="fold" [open]="more()" (toggle)="more.set(part.open)">
          <summary>{{ 'More about the dealer' | t }}</summary>
          <p>{{ 'These details are not stored.' | t }}</p>
          <app-field-table [form]="form" [only]="unsent" />
        </details>
        <button type="submit" class="btn btn--l btn--ink">{{ 'Create dealer' | t }}</button>
      </form>
    </app-frame>
  `,
  styles: `
    form {
      max-inline-size: 640px;
    }
    p {
      margin-block-end: 12px;
      color: var(--text-2);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddDelarPage {
  private readonly api = inject(AddDelarApi);
  private readonly common = inject(CommonService);
  private readonly countries = inject(CountriesApi);
  /**
   * The suffix of this dealer is sent as `createBy` of the new one.
   */
  private readonly dealer = inject(Dealer);
  private readonly phone = inject(AppPlatform).phone;
  private readonly places = inject(CountriesService);
  private readonly router = inject(Router);
  private readonly stocks = inject(StocksApi);

  private readonly countryCode = load(() => this.countries.codes());
  private readonly country = load(() => this.countries.names());
  /**
   * The names are one level apart: `region` gives the states of a country, and `states` gives the
   * cities of a state.
   */
  private readonly state = () => this.places.region(this.form.entered().country);
  private readonly cities = () => this.places.states(this.form.entered().state);
  /**
   * Without a state, `of([])` gives an empty list and the server is not asked.
   */
  private readonly rtos = load(
    () => this.form.entered().state,
    state => (state ? this.api.zones(state) : of([])),
  );

  /**
   * The `required` text, which `atLeast` also sets, decides where a field appears. The five that
   * have one are the five that `dealerRequest` reads. Giving another field such a text moves it
   * out of the fold, but does not send it.
   */
  private readonly fields: readonly FieldOf<DealerEntries>[] = [
    { key: 'dealerName', label: 'Dealer name', ...atLeast(SHORTEST), half: true },
    { key: 'delaarID', label: 'Dealer ID', kind: 'code', required: MISSING.delaarID, half: true },
    {
      key: 'password',
      label: 'Password',
      kind: 'password',
      fill: 'new-password',
      ...atLeast(SHORTEST_PASSWORD),
      half: true,
    },
    { key: 'country', label: 'Country', kind: 'choice', choices: this.country, required: MISSING.country, half: true },
    { key: 'address', label: 'Address', ...atLeast(SHORTEST) },

    { key: 'state', label: 'State', kind: 'choice', choices: this.state, follows: 'country', half: true },
    { key: 'city', label: 'City', kind: 'choice', choices: this.cities, follows: 'state', half: true },
    { key: 'rtoArea', label: 'RTO area', kind: 'choice', choices: this.rtos, follows: 'state', half: true },
    { key: 'dtcZone', label: 'DTC zone', half: true },
    { key: 'taluk', label: 'Taluk', half: true },
    { key: 'pin', label: 'PIN code', kind: 'phone', check: digits(6), half: true },
    { key: 'mobile', label: 'Mobile number', kind: 'phone', check: digits(10), half: true },
    { key: 'whatApp', label: 'WhatsApp number', kind: 'phone', check: digits(10), half: true },
    { key: 'e_Mail', label: 'Email Address', kind: 'mail', half: true },
    { key: 'gstIn', label: 'GSTIN', kind: 'code', half: true },
    { key: 'panNo', label: 'PAN', kind: 'code', check: lettersFirst, half: true },
    { key: 'adhaarNo', label: 'Aadhaar number', kind: 'phone', check: digits(12), half: true },
  ];
  /**
   * Worked out once, from `fields`, so it has to stand below that initializer.
   */
  protected readonly sent = this.fields.filter(({ required }) => required).map(({ key }) => key);
  /**
   * The template writes the fold's state back here on each toggle, so it stays right whether the
   * user or the code opens it.
   */
  protected readonly more = signal(false);
  protected readonly unsent = this.fields.filter(({ required }) => !required).map(({ key }) => key);

  /**
   * Counts the created dealers. A saved form keeps its entries as the new record, so the next dealer needs a new, empty
   * record.
   */
  private readonly dealers = signal(0);
  private readonly chain = new Chain();
  protected readonly form: Form<DealerEntries> = recordForm({
    // The counter's value is not needed: reading it ties the record to it. The spread gives each
    // dealer an object of their own, so that the shared `NEW_DEALER` stays empty.
    record: () => {
      this.dealers();
      return { ...NEW_DEALER };
    },
    fields: () => this.fields,
    check: dealerFaults,
    missing: () => this.complain(),
    save: entries => this.save(entries),
  });

  constructor() {
    whenShownAgain(() => [this.countryCode, this.country].forEach(list => list.again()));
    // The inner function runs when the page is left. The count goes up before the reset, because a
    // reset alone would bring back the dealer saved last.
    whileShown(() => () => {
      this.dealers.update(count => count + 1);
      this.form.reset();
      this.more.set(false);
    });
  }

  /**
   * Shows a toast for each failed check. A phone shows only the first: several would cover the fields, which have the
   * same messages.
   */
  private complain(): FormMessage {
    // A fault inside the closed fold would be out of sight, so the fold opens. `dealerFaults`
    // covers just the sent fields, so a wrong PIN code gets no toast and is shown at its field
    // alone.
    if (this.unsent.some(key => this.form.at(key).fault())) this.more.set(true);
    // Password and address share one message, and the set keeps it once: an empty form has five
    // faults but gives four toasts. A phone shows the first, "Check the Country", as the order is
    // that of `dealerFaults`.
    const faults = [...new Set(Object.values(dealerFaults(this.form.entered())))].filter(fault => !!fault);
    for (const fault of this.phone ? faults.slice(0, 1) : faults) void this.common.presentToast(fault!);
    return {};
  }

  private async save(entries: DealerEntries): Promise<Outcome<DealerEntries>> {
    // If the codes are not loaded yet, they are asked for once more. Should that bring nothing
    // either, the empty table makes `dealerRequest` leave out the country code, and the dealer is
    // still created.
    const codes = this.countryCode().value ?? (await answerOf(this.countries.codes()));
    const request = dealerRequest(entries, codes ?? {}, this.dealer.suffix());
    const ending = await this.chain.run(request.companyId, [
      {
        name: 'dealer',
        call: () => this.api.create(request),
        // a dealer with this name that is there already may be somebody else's
        request,
        // `delaarId` in the request is the typed name. The form's `delaarID` is sent as
        // `companyId`.
        look: () => this.stocks.lookForDealer(request.delaarId),
      },
    ]);
    if (ending.done) return { done: true, tell: ADDED };
    const { tell = 'Something went wrong' } = ending;
    // Other messages concern no single field, so they are told without a place.
    return { tell, at: tell === EXISTS ? 'delaarID' : undefined };
  }

  protected leave() {
    void this.router.navigateByUrl('/dashboard');
  }
}
