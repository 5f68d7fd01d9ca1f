import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { Icon } from '../../components/icon/icon';
import { PageFrame } from '../../components/page-frame/page-frame';
import { FieldTable } from '../../components/record-form/field-table';
import { type Form, type Outcome, recordForm } from '../../components/record-form/form';
import { FormSubmit } from '../../components/record-form/form-submit';
import { mailerror, mailValidation } from '../../domain/validation';
import { answerOf } from '../../services/answer-of';
import { Chain } from '../../services/chain';
import { CountriesApi } from '../../services/lists/countries-api';
import { load } from '../../services/load';
import { Dealer } from '../../services/sessions/dealer';
import { LOGINS } from '../../services/sessions/kinds';
import { Newcomer } from '../../services/sessions/newcomer';
import { TextPipe } from '../../services/texts';
import { MailCheck } from '../../services/vehicle/mail-check';
import { AddCompanyApi, EXISTS } from './add-company-api';
import { accountOf, customerOf, dealerFields, type Entries, newcomerFields } from './fields';
import { companyRequest, creationRequest, managerRequest, type NewCompany } from './records';

const COMPANIES = '/tabs-login/dashboard';
/** Who looks after people that register by themselves. */
const HOUSE = { provider: 'xarp', suffix: '21' };

const REFUSED = 'Something went wrong';
const TAKEN = 'Phone number already exit';
/** The field that a refusal is about. */
const ABOUT: Record<string, keyof Entries> = {
  [mailerror]: 'email',
  [TAKEN]: 'contactNo',
  [EXISTS]: 'loginId',
};

/** A dealer makes a customer's company here; somebody without an account makes their own. */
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
  private readonly countries = inject(CountriesApi);
  private readonly dealer = inject(Dealer);
  private readonly mails = inject(MailCheck);
  protected readonly router = inject(Router);

  protected readonly companies = COMPANIES;
  protected readonly login = LOGINS.fleet;
  /** Of whoever registers by themselves; a dealer has none. */
  protected readonly number = inject(Newcomer).number();

  private readonly names = load(() => this.countries.names());
  private readonly codes = load(() => this.countries.codes());
  private readonly fields = (this.number ? newcomerFields : dealerFields)(this.names);
  protected readonly form: Form<Entries> = recordForm<Entries>({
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
    fields: () => this.fields,
    missing: () => ({ tell: mailValidation(this.form.entered().email.trim()) ? 'Fill required field..' : mailerror }),
    save: entries => this.found(this.number ? accountOf(entries) : customerOf(entries)),
  });
  private readonly chain = new Chain<'company' | 'manager' | 'registration'>();

  /** Once the company is there, a new try goes on behind it: the checks would now find its own number taken. */
  private async found(company: NewCompany): Promise<Outcome<Entries>> {
    const codes = this.codes().value ?? (await answerOf(this.countries.codes()));
    const manager = managerRequest(company, codes, new Date());
    const { provider, suffix } = this.number
      ? HOUSE
      : { provider: this.dealer.company(), suffix: this.dealer.suffix() };
    const ending = await this.chain.run(company.id, [
      {
        name: 'company',
        call: async () => (await this.refusal(company)) ?? this.api.create(companyRequest(company, codes), provider),
        again: async () => {
          const answer = await this.api.create(companyRequest(company, codes), provider);
          return answer === EXISTS || answer;
        },
        refusal: REFUSED,
      },
      { name: 'manager', call: () => this.api.addManager(manager), refusal: REFUSED },
      {
        name: 'registration',
        call: () => this.api.register(creationRequest(manager, suffix, !!this.number)),
        refusal: REFUSED,
      },
    ]);
    if (!ending?.at) return { done: true, tell: 'Successfully Presisted' };
    return { tell: ending.tell, at: ABOUT[ending.tell ?? ''] };
  }

  /** Why there can't be such a company; undefined where nothing speaks against it. */
  private async refusal({ email, contactNo }: NewCompany): Promise<string | undefined> {
    const reached = await answerOf(this.mails.reaches([email]));
    if (!reached) return reached === null ? REFUSED : mailerror;
    const free = await this.api.isFree(contactNo);
    return free ? undefined : free === null ? REFUSED : TAKEN;
  }
}
