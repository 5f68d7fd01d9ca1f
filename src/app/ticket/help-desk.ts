import { inject, Injectable } from '@angular/core';
import { EMPTY, expand, first, map, type Observable, scan, tap } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { rowsOf } from '../domain/reply';
import type {
  ConversationEntryRecord,
  HelpDeskContactRecord,
  HelpDeskTicketRecord,
  NewContactRequest,
  NewTicketRequest,
} from '../interfaces/helpdesk';
import { TicketServiceService } from '../services/server/ticket-service.service';
import { Session } from '../services/session';
import { stored } from '../services/stored';

/** As many records as a full page holds; a shorter one is the last. */
const PAGE = 30;

/** What the screens ask of the help desk. It has told about a failure before that arrives as an error. */
@Injectable({ providedIn: 'root' })
export class HelpDesk {
  private readonly client = inject(TicketServiceService);
  private readonly session = inject(Session);
  private readonly known = stored('requesterId');
  /** Not every edition has one. */
  readonly there = !!serverUrl.ticketUrl;

  /** The company's contact, or null where there is none. Other companies' contacts in the same list are passed over. */
  contact(): Observable<number | null> {
    const ours = this.session.company().toLowerCase();
    const match = (page: HelpDeskContactRecord[]) =>
      page.filter(({ name }) => !!ours && String(name).toLowerCase() === ours).at(-1)?.id ?? null;
    return this.pages<HelpDeskContactRecord>('/contacts').pipe(
      map(match),
      first(id => id !== null, null),
      tap(id => this.known.set(id)),
    );
  }
  createContact = (contact: NewContactRequest) =>
    this.post<Partial<HelpDeskContactRecord>>('/contacts', contact).pipe(
      tap(({ id }) => {
        if (typeof id === 'number') this.known.set(id);
      }),
    );

  /** The first thirty, the oldest first. */
  tickets = (contact: number) =>
    this.get<HelpDeskTicketRecord>(`/tickets?requester_id=${contact}`).pipe(
      map(tickets => tickets.sort((one, other) => one.id - other.id)),
    );
  createTicket = (ticket: NewTicketRequest) =>
    this.post<Partial<HelpDeskTicketRecord>>('/tickets', { ...ticket, description: asHtml(ticket.description) });

  /** All entries so far, whenever a page of them has come. */
  conversation = (ticket: string): Observable<ConversationEntryRecord[]> =>
    this.pages<ConversationEntryRecord>(`/tickets/${encodeURIComponent(ticket)}/conversations`).pipe(
      scan((before, page) => [...before, ...page]),
    );
  /** Answers whether the help desk has taken it. */
  reply(ticket: string, text: string, files: readonly File[]): Observable<boolean> {
    const path = `/tickets/${encodeURIComponent(ticket)}/reply`;
    const sent = files.length
      ? this.client.ticketPostImage<{ ticket_id?: number }>(this.address(path), withFiles(asHtml(text), files))
      : this.post<{ ticket_id?: number }>(path, { body: asHtml(text) });
    return sent.pipe(map(({ ticket_id }) => String(ticket_id) === ticket));
  }

  /** One page after another, until one isn't full. */
  private pages<Row extends object>(path: string): Observable<Row[]> {
    return this.get<Row>(path).pipe(
      expand((page, at) => (page.length === PAGE ? this.get<Row>(`${path}?page=${at + 2}`) : EMPTY)),
    );
  }
  private get = <Row extends object>(path: string) =>
    this.client.ticketGet<Row[]>(this.address(path)).pipe(map(reply => rowsOf(reply) ?? []));
  private post = <Reply>(path: string, body: unknown) => this.client.ticketPost<Reply>(this.address(path), body);
  private address = (path: string) => `${serverUrl.ticketUrl}/api/v2${path}`;
}

const SIGNS: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '\n': '<br>' };
/** The help desk reads what is written to it as HTML: signs and lines would be lost. */
const asHtml = (text: string) => text.replace(/[&<>\n]/g, sign => SIGNS[sign]);

function withFiles(text: string, files: readonly File[]): FormData {
  const form = new FormData();
  for (const file of files) form.append('attachments[]', file, file.name);
  form.append('body', text || '.'); // the help desk takes no reply without one
  return form;
}
