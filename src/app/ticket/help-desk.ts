import { inject, Injectable } from '@angular/core';
import { catchError, EMPTY, expand, first, map, type Observable, of, scan, tap } from 'rxjs';
import { serverUrl } from '../../environments/environment';
import { type Result, rowsOf } from '../domain/reply';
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

/** The number of records on a page. If there are fewer, it is the last page. */
const PAGE = 30;

/** The calls to the help desk. If one ends with an error, the user has already been told. */
@Injectable({ providedIn: 'root' })
export class HelpDesk {
  private readonly client = inject(TicketServiceService);
  private readonly session = inject(Session);
  private readonly known = stored('requesterId');
  /** Whether this edition has a help desk. */
  readonly there = !!serverUrl.ticketUrl;

  /** The id of the company's contact, or null if there is none. The server's list has the contacts of all companies. */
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

  /** The contact's tickets, the oldest first. The help desk sends at most thirty. */
  tickets = (contact: number) =>
    this.get<HelpDeskTicketRecord>(`/tickets?requester_id=${contact}`).pipe(
      map(tickets => tickets.sort((one, other) => one.id - other.id)),
    );
  createTicket = (ticket: NewTicketRequest) =>
    this.post<Partial<HelpDeskTicketRecord>>('/tickets', { ...ticket, description: asHtml(ticket.description) });

  /** The entries of a ticket. Emits after each page that has loaded, with all entries so far. */
  conversation = (ticket: string): Observable<ConversationEntryRecord[]> =>
    this.pages<ConversationEntryRecord>(`/tickets/${encodeURIComponent(ticket)}/conversations`).pipe(
      scan((before, page) => [...before, ...page]),
    );
  /** Sends an answer. If the help desk is "away", the user has already been told. */
  reply(ticket: string, text: string, files: readonly File[]): Observable<Result> {
    const path = `/tickets/${encodeURIComponent(ticket)}/reply`;
    const sent = files.length
      ? this.client.ticketPostImage<{ ticket_id?: number }>(this.address(path), withFiles(asHtml(text), files))
      : this.post<{ ticket_id?: number }>(path, { body: asHtml(text) });
    return sent.pipe(
      map(({ ticket_id }) => (String(ticket_id) === ticket ? 'done' : 'refused')),
      catchError(() => of('away' as const)),
    );
  }

  /** Loads one page after another, until one is not full. */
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
/** The help desk reads texts as HTML: characters such as "<" and line breaks would be lost. */
const asHtml = (text: string) => text.replace(/[&<>\n]/g, sign => SIGNS[sign]);

function withFiles(text: string, files: readonly File[]): FormData {
  const form = new FormData();
  for (const file of files) form.append('attachments[]', file, file.name);
  form.append('body', text || '.'); // the help desk accepts no answer without a text
  return form;
}
