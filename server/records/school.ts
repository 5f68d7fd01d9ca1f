import type {
  BroadcastSmsRow,
  ClassListRow,
  GateListRow,
  ParentListRow,
  StudentRecord,
  TagListRow,
} from '../../src/app/interfaces/school';
import type { Fleet } from './fleet';
import { SchoolDays } from './school-days';
import {
  type Child,
  classSeeds,
  familySeeds,
  gateSeeds,
  MESSAGE_SEEDS,
  NEW_TAGS,
  SPARE_TAGS,
  TAG_TYPES,
  tagNumber,
} from './school-seeds';
import { DROP, PICKUP, ROUTES, SchoolTrips } from './school-trips';
import { dateAfter, dateOf } from '../time';
import { chance, fromWallClock, seedOf, wallClock } from '../world';

const SENDER = '0114120900';
const byId = <Row, Id extends string | number>(rows: readonly Row[], id: (row: Row) => Id) =>
  new Map(rows.map(row => [id(row), row]));
const classKey = ({ classId, sectionId }: Pick<ClassListRow, 'classId' | 'sectionId'>) => `${classId}\n${sectionId}`;

/** The school: its classes, families, tags, gates, days and bus trips. */
export class School {
  readonly days: SchoolDays;
  readonly trips: SchoolTrips;
  readonly classes = byId(classSeeds(), classKey);
  readonly gates = byId(gateSeeds(), ({ gateid }) => gateid);
  /** The parents by their user ids. */
  readonly parents: Map<string, ParentListRow>;
  /** The children by their ids (`stin`). */
  readonly children: Map<string, Child>;
  /** The types of all registered tags, by the tags' ids. */
  readonly tags = new Map<string, string>();
  /** The sent messages, the newest first. Each has the parent's user id, because phone numbers may change. */
  readonly messages: (BroadcastSmsRow & { parent: string })[] = [];
  private readonly newTags: readonly string[];
  /** The parents' names in the last list of them, by their user ids. */
  private names: ReadonlyMap<string, string> = new Map();

  constructor(
    fleet: Fleet,
    private readonly now: () => Date,
    private readonly sms: (line: string) => void,
  ) {
    this.days = new SchoolDays(now());
    this.trips = new SchoolTrips(fleet, this.days, now);
    const { parents, children } = familySeeds(this.trips.youngest);
    this.parents = byId(parents, ({ emailAddress }) => emailAddress);
    this.children = byId(children, ({ stin }) => stin);
    const registered = children.length + SPARE_TAGS;
    for (let i = 0; i < registered; i++) this.tags.set(tagNumber(i), TAG_TYPES[i % TAG_TYPES.length]);
    this.newTags = Array.from({ length: NEW_TAGS }, (_, i) => tagNumber(registered + i));
    for (const [days, clock, route, type, text] of MESSAGE_SEEDS)
      this.log(route, type, text, fromWallClock(`${dateAfter(-days, now())} ${clock}`));
  }

  /** Adds a class, or changes the existing one. */
  saveClass(row: ClassListRow, isNew: boolean): boolean {
    if (!row.classId || !row.sectionId || this.classes.has(classKey(row)) === isNew) return false;
    this.classes.set(classKey(row), row);
    return true;
  }
  removeClass = (row: Pick<ClassListRow, 'classId' | 'sectionId'>) => this.classes.delete(classKey(row));

  /**
   * Whether a phone number is free. Parents sign in with it: two with the same number would see each other's children.
   */
  isFreeNumber = (number: string, own?: ParentListRow) =>
    /^\d{10}$/.test(number) &&
    ![...this.parents.values()].some(parent => parent !== own && parent.contactNo === number);

  /**
   * The parents to choose from for a child. Who gets the name of another one has the phone number behind it; the other
   * one's name stays as it is, because it may stand in an open form.
   */
  parentNames(): ReadonlyMap<string, string> {
    const nameOf = ({ parentFsName, parentLsName }: ParentListRow) => `${parentFsName} ${parentLsName}`.trim();
    const withNumber = (parent: ParentListRow) => `${nameOf(parent)} ${parent.contactNo}`;
    const stays = ([id, parent]: [string, ParentListRow]) =>
      [nameOf(parent), withNumber(parent)].includes(this.names.get(id) ?? '');
    const taken = new Set([...this.parents].filter(stays).map(([id]) => this.names.get(id)!));
    this.names = new Map(
      [...this.parents].map(([id, parent]) => {
        if (stays([id, parent])) return [id, this.names.get(id)!];
        const name = taken.has(nameOf(parent)) ? withNumber(parent) : nameOf(parent);
        taken.add(name);
        return [id, name];
      }),
    );
    return this.names;
  }

  tagRows(): TagListRow[] {
    const wearers = byId([...this.children.values()], ({ tagId }) => tagId);
    return [...this.tags].map(([tagId, tagType]) => {
      const { classId = '', sectionId = '' } = wearers.get(tagId) ?? {};
      return { tagId, tagType, classId, sectionId };
    });
  }
  /** The tags without a child. Those that are not registered yet come first. */
  freeTags(): string[] {
    const worn = new Set([...this.children.values()].map(({ tagId }) => tagId));
    const waiting = this.newTags.filter(tag => !this.tags.has(tag));
    return [...waiting, ...this.tags.keys()].filter(tag => !worn.has(tag));
  }
  saveTag(tagId: string, tagType: string, isNew: boolean): boolean {
    if (!tagId || !tagType || this.tags.has(tagId) === isNew) return false;
    this.tags.set(tagId, tagType);
    return true;
  }

  /** Adds a gate, or changes the one with this id. Two gates can't have the same device. */
  saveGate(gate: Omit<GateListRow, 'gateid'>, id?: number): boolean {
    const isTaken = [...this.gates.values()].some(({ gateid, deviceimei }) => {
      return gateid !== id && deviceimei === gate.deviceimei;
    });
    if (!gate.gateName || !gate.location || !gate.deviceimei || isTaken || (id && !this.gates.has(id))) return false;
    const gateid = id || Math.max(500, ...this.gates.keys()) + 1;
    this.gates.set(gateid, { gateid, ...gate });
    return true;
  }

  childRows(): StudentRecord[] {
    const names = this.parentNames();
    return [...this.children.values()].map(({ parent, since: _, ...child }) => ({
      ...child,
      parentName: names.get(parent) ?? '',
    }));
  }
  /** Adds a child, or changes the one with this id. Two children can't have the same tag. */
  saveChild({ parentName, ...sent }: Omit<StudentRecord, 'stin'>, stin?: string): boolean {
    const parent = [...this.parentNames()].find(([, name]) => name === parentName)?.[0] ?? '';
    const isTaken = [...this.children.values()].some(child => child.tagId === sent.tagId && child.stin !== stin);
    if (!sent.classId || !sent.sectionId || !sent.tagId || isTaken || (parentName && !parent)) return false;
    const before = stin ? this.children.get(stin) : undefined;
    if (stin && !before) return false;
    const own = stin || String(Math.max(10_000, ...[...this.children.keys()].map(Number)) + 1);
    this.children.set(own, { ...sent, stin: own, parent, since: before ? before.since : dateOf(this.now()) });
    return true;
  }
  childrenOf = (parent: string | undefined) => [...this.children.values()].filter(child => child.parent === parent);

  /** Whether a child was missing on a school day. Some children never are. */
  isAbsent = ({ stin, since = '' }: Pick<Child, 'stin' | 'since'>, date: string): boolean => {
    if (date <= since) return false;
    const seed = seedOf(`child ${stin}`);
    return seed % 7 > 0 && chance(seed, seedOf(date)) < 0.05;
  };

  /** Adds or changes a trip. If its name changes, its children stay in it. */
  saveTrip(sent: Parameters<SchoolTrips['saveTrip']>[0], id?: number): boolean {
    const before = id && this.trips.trips.get(id)?.name;
    const saved = this.trips.saveTrip(sent, id);
    if (saved && before) this.renameTrip(before, sent.tripName);
    return saved;
  }
  removeTrip(id: number): boolean {
    const before = this.trips.trips.get(id)?.name;
    if (before) this.renameTrip(before, '');
    return this.trips.removeTrip(id);
  }
  /** Writes a trip's new name into the records of its children. */
  private renameTrip(before: string, name: string) {
    for (const child of this.children.values())
      for (const ride of ['pickupTrip', 'dropTrip'] as const) if (child[ride] === before) child[ride] = name;
  }

  /** Sends a message to the parents along a route, or to all. Returns their number. */
  broadcast(route: string, type: string, text: string, at: Date): number {
    const count = text ? this.log(route, type, text, at) : 0;
    if (count) this.sms(`SMS to ${count} parents (${route}): ${text}`);
    return count;
  }
  private log(route: string, type: string, msg: string, at: Date): number {
    const isMeant = (own: string) => own !== '' && (route === 'All' || own === route);
    const families = [...this.children.values()].flatMap(({ parent, pickupRoute, dropRoute }) =>
      (type !== DROP && isMeant(pickupRoute)) || (type !== PICKUP && isMeant(dropRoute)) ? [parent] : [],
    );
    const parents = [...new Set(families)].flatMap(id => this.parents.get(id) ?? []);
    const sent = { category: type || 'Both', fromMobile: SENDER, msg, eventTimeStamp: wallClock(at) };
    const serverTimeStamp = wallClock(new Date(+at + 2000));
    this.messages.unshift(
      ...parents.map(({ emailAddress: parent, contactNo: toMobile }) => ({
        ...sent,
        parent,
        toMobile,
        serverTimeStamp,
      })),
    );
    return parents.length;
  }
}

export const routeNames = () => ROUTES.map(({ name }) => name);
