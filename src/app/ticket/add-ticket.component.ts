import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { Field } from '../components/field/field';
import { FieldTable } from '../components/record-form/field-table';
import { type Outcome, recordForm } from '../components/record-form/form';
import { RecordForm } from '../components/record-form/record-form';
import { Session } from '../services/session';
import { OwnAccount } from '../services/sessions/own-account';
import { stored } from '../services/stored';
import { HelpDesk } from './help-desk';

interface NewTicket {
  subject: string;
  description: string;
}

/** The form that sends a new question to the help desk. */
@Component({
  selector: 'app-add-ticket',
  imports: [Field, FieldTable, RecordForm],
  template: `
    <app-record-form heading="New ticket" action="Send" [form]="form">
      <app-field-table [form]="form" [only]="['subject']" />
      <app-field [at]="description">
        <textarea
          #text
          class="in"
          rows="10"
          dir="auto"
          [value]="description.value()"
          (input)="description.set(text.value)"
        ></textarea>
      </app-field>
    </app-record-form>
  `,
  styles: `
    app-field {
      margin-block-start: 14px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AddTicketComponent {
  private readonly desk = inject(HelpDesk);
  private readonly session = inject(Session);
  private readonly account = inject(OwnAccount);
  private readonly known = stored('requesterId');

  protected readonly form = recordForm<NewTicket>({
    record: () => ({ subject: '', description: '' }),
    fields: () => [
      { key: 'subject', label: 'Subject', required: 'Enter a subject.' },
      { key: 'description', label: 'Description', required: 'Enter a description.' },
    ],
    adds: () => true,
    save: ticket => this.createTickets(ticket),
  });
  protected readonly description = this.form.at('description');

  /** Creates the ticket. After a failure, the form stays open: `TicketServiceService` has already told the user. */
  private async createTickets(entered: NewTicket): Promise<Outcome<NewTicket>> {
    // the help desk removes blanks at the ends: with them, its answer would not match the subject
    const subject = entered.subject.trim();
    const description = entered.description.trim();
    try {
      // a company must have only one contact: with a second one, its tickets would be split into two lists
      const contact = this.known() ?? (await firstValueFrom(this.desk.contact())) ?? (await this.createContact());
      if (typeof contact !== 'number') return contact;
      const ticket = { description, subject, requester_id: contact, priority: 1, status: 2, source: 3 } as const;
      const created = await firstValueFrom(this.desk.createTicket(ticket));
      return created.subject === subject
        ? { done: true, tell: 'Ticket created successfully' }
        : { tell: 'Please try again' };
    } catch {
      return {};
    }
  }

  /** Creates the company's contact at the help desk. Its mail address is the user's. */
  private async createContact(): Promise<number | Outcome<NewTicket>> {
    const profile = await firstValueFrom(this.account.read());
    if (!profile) return { tell: 'That did not work. Try again.' };
    const { fax: email, contactNo: mobile } = profile;
    if (email === '') return { tell: 'Please update the email id and phone number in your profile' };
    if (email == null) return { tell: 'Email id not available please add email in your profile' };
    if (mobile == null) return { tell: 'Mobile id not available please add email in your profile' };
    const contact = { name: this.session.company(), email: String(email), mobile: String(mobile) };
    const { id } = await firstValueFrom(this.desk.createContact(contact));
    return id ?? { tell: 'Please try again' };
  }
}
