import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import type { FieldOf } from '../../components/field/entry';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { FieldTable } from '../../components/record-form/field-table';
import { type Form, type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { mailerror, mailValidation } from '../../domain/validation';
import type { FleetManagerRequest } from '../../interfaces/new-company';
import type { DealerCompanyRequest } from '../../interfaces/vehicle-creation';
import { answerOf } from '../../services/answer-of';
import { Chain, type StepResult } from '../../services/chain';
import { CountriesApi } from '../../services/lists/countries-api';
import { load } from '../../services/load';
import { Dealer } from '../../services/sessions/dealer';
import { LOGINS } from '../../services/sessions/kinds';
import { Newcomer } from '../../services/sessions/newcomer';
import { stored } from '../../services/stored';
import { TextPipe, Texts } from '../../services/texts';
import { MailCheck } from '../../services/vehicle/mail-check';
import { CompaniesApi } from '../dashboard/companies-api';
import { whenShownAgain } from '../../services/while-shown';
import { loginsNote } from '../new-logins';
import { AddCompanyApi } from './add-company-api';
import { accountOf, type CompanyEntries, customerOf, dealerFields, newcomerFields } from './fields';
import { companyRequest, managerRequest, type NewCompany, registrationRequest } from './records';

const COMPANIES = '/tabs-login/dashboard';
/** The dealer and the company that customers belong to who register by themselves. */
const HOUSE = { provider: 'xarp', suffix: '21' };

const FAILED = 'Something went wrong';
const TAKEN = 'Phone number already exit';
const EXISTS = 'Company already exist.';
/** The form's field that each refusal is about. */
const ABOUT: Record<string, keyof CompanyEntries> = {
  [mailerror]: 'email',
  [TAKEN]: 'contactNo',
  [EXISTS]: 'loginId',
};

/** Creates a customer's company for a dealer, or their own company for people without an account. */
@Component({
  selector: 'app-add-company',
  imports: [FieldTable, FormSubmit, Icon, PageFrame, TextPipe],
  template: `
    <app-frame heading="Company" [back]="number ? login : companies" #frame>
      @if (!number) {
        <button
          end
          type="button"
          class="btn btn--icon"
          [attr.aria-label]="'All companies' | t"
          (click)="router.navigateByUrl(companies)"
        >
          <app-icon name="buildings" />
        </button>
      }
      <form class="card card--form" [appForm]="form" guarded (saved)="frame.leave()">
        <app-field-table [form]="form" />
        @if (made()) {
          <p role="alert">{{ 'The company is there, but it is not complete yet. Try once more.' | t }}</p>
        }
        <button type="submit" class="btn btn--l btn--ink">{{ (number ? 'Register' : 'Save') | t }}</button>
      </form>
    </app-frame>
  `,
  styles: `
    form {
      max-inline-size: 640px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddCompanyPage {
  private readonly api = inject(AddCompanyApi);
  private readonly customers = inject(CompaniesApi);
  private readonly countries = inject(CountriesApi);
  private readonly dealer = inject(Dealer);
  private readonly mails = inject(MailCheck);
  private readonly texts = inject(Texts);
  protected readonly router = inject(Router);

  protected readonly companies = COMPANIES;
  protected readonly login = LOGINS.fleet;
  /** The confirmed phone number of people who register by themselves. Empty for a dealer. */
  protected readonly number = inject(Newcomer).number();

  private readonly names = load(() => this.countries.names());
  private readonly codes = load(() => this.countries.codes());
  /** Whether the company exists already, but not all of its logins. What was entered can then no longer be changed. */
  protected readonly made = signal(false);
  private readonly fields = computed((): readonly FieldOf<CompanyEntries>[] => {
    const logins = () => loginsNote(this.texts, this.form.entered().loginId.trim());
    const fields = this.number ? newcomerFields(this.names) : dealerFields(this.names, logins());
    return this.made() ? fields.map(field => ({ ...field, locked: true })) : fields;
  });
  protected readonly form: Form<CompanyEntries> = recordForm<CompanyEntries>({
    record: () => ({
      companyName: '',
      loginId: '',
      password: '',
      firstName: '',
      lastname: '',
      date: '',
      gender: 'male',
      email: '',
      contactNo: this.number,
      address: '',
      country: '',
    }),
    fields: this.fields,
    missing: () => ({ tell: mailValidation(this.form.entered().email.trim()) ? 'Fill required field..' : mailerror }),
    save: entries => this.found(this.number ? accountOf(entries) : customerOf(entries)),
  });
  private readonly chain = new Chain<'company' | 'logins'>();
  private readonly begun = stored('begunRegistration');
  /** Whether people who register by themselves may have a company from an earlier try, which was not finished. */
  private readonly mayHaveOwn = () => !!this.number && this.begun() === this.number;

  constructor() {
    // while the page was left, somebody may have deleted the half-made company: begin again
    whenShownAgain(() => {
      if (!this.made()) return;
      this.chain.forget();
      this.made.set(false);
      this.form.reset();
    });
  }

  private async found(company: NewCompany): Promise<Outcome<CompanyEntries>> {
    const codes = this.codes().value ?? (await answerOf(this.countries.codes()));
    const request = companyRequest(company, codes);
    const manager = managerRequest(company, codes, new Date());
    const ending = await this.chain.run(company.id, [
      {
        name: 'company',
        call: () => this.create(company, request),
        // a dealer chooses the company's id, so one that exists already may belong to somebody else
        request,
        look: this.number ? undefined : () => this.customers.lookFor(company.id, company.name),
      },
      { name: 'logins', call: () => this.addLogins(manager) },
    ]);
    if (ending.done) {
      if (this.number) this.begun.set('');
      else this.customers.created = company.id;
      return { done: true, tell: 'Successfully Presisted' };
    }
    this.made.set(ending.at !== 'company');
    const { tell = FAILED } = ending;
    return { tell, at: ABOUT[tell] };
  }

  /**
   * Creates the first login and registers the company. If the registration fails, the next try repeats both: the login may
   * be missing, whatever the server has answered.
   */
  private async addLogins(manager: FleetManagerRequest): Promise<StepResult> {
    const added = await answerOf(this.api.addManager(manager), 'away');
    if (added !== 'done') return added;
    const suffix = this.number ? HOUSE.suffix : this.dealer.suffix();
    return answerOf(this.api.register(registrationRequest(manager, suffix, !!this.number)), 'away');
  }

  private async create(company: NewCompany, request: DealerCompanyRequest): Promise<StepResult> {
    const refused = await this.refusal(company);
    if (refused) return { refused };
    const provider = this.number ? HOUSE.provider : this.dealer.company();
    const result = await answerOf(this.api.create(request, provider), 'away');
    if (result === 'refused') return { refused: 'sorry, not able process your request.' };
    // the id of an own company is the phone number whose code was just confirmed: nobody else has it
    if (result === 'exists') return this.mayHaveOwn() ? 'done' : { refused: EXISTS };
    if (this.number) this.begun.set(this.number);
    return result;
  }

  /** Why the company can't be created; undefined if it can. */
  private async refusal({ email, contactNo }: NewCompany): Promise<string | undefined> {
    const mail = await answerOf(this.mails.check([email]), 'away');
    if (mail === 'away') return FAILED;
    if (mail === 'invalid') return mailerror;
    if (this.mayHaveOwn()) return undefined; // the number may belong to that company already
    const number = await answerOf(this.api.checkNumber(contactNo), 'away');
    if (number === 'away') return FAILED;
    return number === 'taken' ? TAKEN : undefined;
  }
}
