/*
 * Keeps an in-memory help desk, filled with sample data on construction. A ticket belongs to a
 * contact by `requester_id` and holds its own messages, the opening description being the first of
 * them. Messages carry only the addresses of their attachments, whose bytes are stored apart and
 * fetched by id. One counter numbers contacts, tickets, messages and files alike, so an id is
 * unique across all four. Times come from the clock that is passed in, and the sample data is
 * dated backwards from it.
 */
import { readFileSync } from 'node:fs';
import { wav } from '../../src/app/domain/wav';
import type {
  ConversationEntryRecord,
  HelpDeskAttachment,
  HelpDeskContactRecord,
  HelpDeskTicketRecord,
} from '../../src/app/interfaces/helpdesk';

interface Ticket extends HelpDeskTicketRecord {
  requester_id: number;
  /**
   * Stored with the ticket, but left out of the ticket lists and of what `open` returns.
   */
  said: (ConversationEntryRecord & { ticket_id: number })[];
}
interface Saying {
  /** Whether the company has written it, and not the help desk. */
  incoming?: boolean;
  private?: boolean;
  files?: HelpDeskAttachment[];
  at?: Date;
}

const MINUTE = 60_000;
const STATES = [
  ['Buses of the night shift show the wrong driver', 5],
  ['Fuel sensor of a tanker reads zero', 4],
  ['Alert mails arrive twice', 3],
  ['Device offline after the workshop', 2],
  ['Invoice for October', 6],
] as const;
/**
 * Even entries are the customer's and odd ones the help desk's. `seed` relies on this, and on the
 * even length, when it repeats the list.
 */
const TALK = [
  'The marker stands still while the truck drives.',
  'Thank you. Does the signal in its card show any bars?',
  'Two of four, and the battery is full.',
  'Please switch the ignition off and on once.',
];

/** One second of a quiet tone, for voice notes. */
const tone = () => Float32Array.from({ length: 16_000 }, (_, i) => Math.sin((i * 2 * Math.PI * 440) / 16_000) / 5);
const PICTURE = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 320 200"><rect width="320" height="200" fill="#d0d8df"/>
<rect x="90" y="60" width="140" height="80" rx="10" fill="#1f2d3b"/><circle cx="112" cy="82" r="6" fill="#ff0000"/>
<text x="160" y="126" fill="#fff" font-family="sans-serif" font-size="14" text-anchor="middle">GPS</text></svg>`;

/** The help desk's contacts, tickets and conversations. */
export class HelpDesk {
  private lastId = 1000;
  readonly contacts: HelpDeskContactRecord[] = [];
  /**
   * In order of opening: `ticketsOf` only reverses this list and does not sort by date.
   */
  private readonly tickets: Ticket[] = [];
  private readonly files = new Map<number, { name: string; content_type: string; body: Buffer }>();

  constructor(private readonly now: () => Date) {
    for (let i = 1; i <= 70; i++) {
      // Contact 66 gets the name that the sample tickets are looked up by, so the loop must reach
      // it. Its mail address still follows the pattern.
      const name = i === 66 ? 'CENTRALREGION' : `customer${i}`;
      this.addContact(name, `office@customer${i}.example`, `05${String(i).padStart(8, '0')}`);
    }
    this.seed(this.contacts.find(({ name }) => name === 'CENTRALREGION')!.id);
  }

  addContact(name: string, email: string, mobile: string) {
    const contact = { id: ++this.lastId, name, email, mobile };
    this.contacts.push(contact);
    return contact;
  }

  /** A contact's tickets, the newest first, as the real service sends them. */
  ticketsOf = (contact: number) =>
    this.tickets
      .filter(({ requester_id }) => requester_id === contact)
      .map(({ said: _, ...ticket }) => ticket)
      .reverse();

  open(requester_id: number, subject: string, description: string, status = 2, at = this.now()) {
    const id = ++this.lastId;
    const created_at = stamp(at);
    const about = { id, requester_id, subject, status, created_at, updated_at: created_at };
    // The ticket must be in the list before `say` runs, which looks it up by id. The stored ticket
    // is a copy, so later messages do not change `updated_at` in the returned object.
    this.tickets.push({ ...about, said: [] });
    this.say(id, description, { incoming: true, at });
    return about;
  }

  /**
   * Returns the stored array itself, not a copy, or undefined for an unknown ticket.
   */
  conversation = (id: number) => this.tickets.find(ticket => ticket.id === id)?.said;

  say(ticket_id: number, body_text: string, saying: Saying) {
    const { incoming = false, files: attachments = [], at = this.now() } = saying;
    // The ticket must exist: with an unknown id, the push below throws.
    const ticket = this.tickets.find(({ id }) => id === ticket_id)!;
    const created_at = stamp(at);
    const entry = {
      id: ++this.lastId,
      ticket_id,
      body_text,
      incoming,
      private: !!saying.private,
      created_at,
      attachments,
    };
    ticket.said.push(entry);
    // Takes the time of the message added last, even if it is dated earlier than others, so add
    // messages in order of time.
    ticket.updated_at = created_at;
    return entry;
  }

  async keep(file: File) {
    return this.store(file.name, file.type, Buffer.from(await file.arrayBuffer()));
  }
  file = (id: number) => this.files.get(id);

  private store(name: string, content_type: string, body: Buffer): HelpDeskAttachment {
    const id = ++this.lastId;
    this.files.set(id, { name, content_type, body });
    return { name, content_type, attachment_url: `/helpdesk/api/v2/files/${id}` };
  }

  private seed(contact: number) {
    const ago = (minutes: number) => new Date(+this.now() - minutes * MINUTE);
    // Oldest first: 9000, 8100, 7200, 6300 and 5400 minutes ago, followed by the two long tickets
    // at 4000 and 3000.
    for (const [i, [subject, status]] of STATES.entries())
      this.open(contact, subject, `${subject}. Please help.`, status, ago(9000 - 900 * i));
    const talk = (id: number, length: number, from: number) => {
      // Starts at 1 because `open` has already added the first message: a length of 30 adds 29
      // replies, three minutes apart, the last one 3913 minutes ago.
      for (let i = 1; i < length; i++)
        this.say(id, TALK[i % TALK.length], { incoming: i % 2 === 0, at: ago(from - 3 * i) });
    };
    const full = this.open(contact, 'Thirty messages about a door sensor', TALK[0], 3, ago(4000));
    talk(full.id, 30, 4000);
    const long = this.open(contact, 'Marker stands still on the map', TALK[0], 2, ago(3000));
    talk(long.id, 60, 3000);
    const pdf = readFileSync(new URL('../../src/assets/sample.pdf', import.meta.url));
    const note = Buffer.from(wav([tone()], 16_000));
    const files = [
      this.store('device.svg', 'image/svg+xml', Buffer.from(PICTURE)),
      this.store('engine.wav', 'audio/wav', note),
      this.store('wiring.pdf', 'application/pdf', pdf),
    ];
    this.say(long.id, 'Ask the workshop about firmware first.', { private: true, at: ago(100) });
    this.say(long.id, 'Here is the device, what one hears, and its papers.', { incoming: true, files, at: ago(90) });
    this.say(long.id, 'That is the old antenna. We send a new one today.', { at: ago(60) });
    this.say(long.id, '.', { incoming: true, files: [this.store('thanks.wav', 'audio/wav', note)], at: ago(50) });
    this.say(long.id, 'It should arrive tomorrow.', { at: ago(40) });
  }
}

/**
 * ISO time in UTC without the fraction: "2027-03-14T08:30:00.000Z" becomes "2027-03-14T08:30:00Z".
 */
const stamp = (time: Date) => time.toISOString().replace(/\.\d+/, '');
