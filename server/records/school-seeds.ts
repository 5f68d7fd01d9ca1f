import type { ClassListRow, GateListRow, ParentListRow, StudentRecord } from '../../src/app/interfaces/school';
import { ROUTES } from './school-trips';
import { chance, pick, seedOf } from '../world';

/** A child with the id of its parent: parents may change their name, and two may have the same one. */
export interface Child extends Omit<StudentRecord, 'parentName'> {
  parent: string;
  /** The date on which it was entered, if it was not there from the start. */
  since?: string;
}

const CHILDREN = 900;
const GRADES = ['KG 1', 'KG 2', ...Array.from({ length: 10 }, (_, i) => String(i + 1))];
const SECTIONS = ['A', 'B', 'C'];

const PARENTS = [
  'Ahmed',
  'Khalid',
  'Fahad',
  'Saad',
  'Yousef',
  'Omar',
  'Majed',
  'Nasser',
  'Imran',
  'Bilal',
  'Tariq',
  'Hassan',
  'Sami',
  'Walid',
  'Ibrahim',
  'Rashid',
  'Karim',
  'Adel',
  'Ziad',
  'Layla',
  'Noura',
  'Huda',
  'Mariam',
  'Salma',
  'Aisha',
  'Reem',
  'Dana',
  'Amal',
  'Hanan',
  'Lina',
  'Samira',
];
const BOYS = ['Ali', 'Hamad', 'Zaid', 'Adam', 'Yahya', 'Faris', 'Sultan', 'Anas', 'Rayan', 'Musa', 'Badr', 'Talal'];
const GIRLS = ['Sara', 'Maha', 'Jana', 'Lama', 'Farah', 'Hala', 'Rana', 'Dina', 'Joud', 'Yara', 'Nada', 'Taleen'];
const SURNAMES = [
  'Al Harbi',
  'Al Otaibi',
  'Al Qahtani',
  'Khan',
  'Al Shehri',
  'Siddiqui',
  'Al Dossary',
  'Rahman',
  'Al Mutairi',
  'Haddad',
  'Darwish',
  'Khoury',
  'Al Ghamdi',
  'Nasr',
  'Al Zahrani',
  'Saleh',
  'Mansour',
  'Al Amri',
  'Farouk',
  'Hamdan',
  'Al Subaie',
  'Yassin',
  'Al Anazi',
];
const TUTORS = ['Huda Saleh', 'Adel Nasr', 'Lina Haddad', 'Omar Khan', 'Samira Farouk', 'Ziad Mansour', 'Amal Yassin'];

/** The part of the school to which a grade belongs. */
function schoolOf(grade: number): string {
  if (grade < 2) return 'Kindergarten';
  return grade < 8 ? 'Primary school' : 'Middle school';
}

export const classSeeds = (): ClassListRow[] =>
  GRADES.flatMap((classId, i) =>
    SECTIONS.map((sectionId, k) => ({
      classId,
      sectionId,
      tutor: TUTORS[(i * SECTIONS.length + k) % TUTORS.length],
      classDescription: `${schoolOf(i)}, room ${101 + i * 10 + k}`,
    })),
  );

/** The number of children in each family. The last one has none at the school yet. */
const SIZES = [2, 1, 3, 1, 2, 2, 1];

/**
 * All parents with their children. A family lives on one bus route, except for the first one, whose second child lives
 * on the next route. The youngest children of the first route have a bus trip of their own.
 */
export function familySeeds(youngest: string): { parents: ParentListRow[]; children: Child[] } {
  const parents: ParentListRow[] = [];
  const children: Child[] = [];
  for (let family = 0; ; family++) {
    const isLast = children.length === CHILDREN;
    const round = Math.floor(family / SURNAMES.length);
    const place = family % SURNAMES.length;
    // two parents have the same name
    const name =
      family === 12
        ? parents[11]
        : { parentFsName: PARENTS[(round + place * 7) % PARENTS.length], parentLsName: SURNAMES[place] };
    const contactNo = `055${String(1_000_000 + ((family * 7_919) % 8_999_999)).padStart(7, '0')}`;
    const district = ROUTES[family % ROUTES.length].name.replace(/^Route \d+ /, '');
    parents.push({
      emailAddress: contactNo,
      role: 'Parent',
      contactNo,
      parentFsName: name.parentFsName,
      parentLsName: name.parentLsName,
      address: `${1 + (family % 80)} ${district}`,
      city: 'Riyadh',
      state: 'Riyadh',
      pin: String(11_400 + family),
      fax: family % 6 === 4 ? '' : `parent${family + 1}@example.com`,
    });
    if (isLast) return { parents, children };
    const size = Math.min(SIZES[family % SIZES.length], CHILDREN - children.length);
    for (let i = 0; i < size; i++) {
      const route = family === 0 ? i : family % ROUTES.length;
      children.push(child(children.length, parents[family], route, youngest));
    }
  }
}

function child(
  index: number,
  { emailAddress, contactNo, parentLsName }: ParentListRow,
  routeIndex: number,
  youngest: string,
): Child {
  const seed = seedOf(`child ${index}`);
  const isGirl = chance(seed, 1) < 0.5;
  const grade = Math.floor(index / SECTIONS.length) % GRADES.length;
  const { name: route, short, places } = ROUTES[routeIndex];
  const stop = pick(places, chance(seed, 2)).name;
  // every tenth child is brought by its parents
  const ride = index % 10 === 9 ? { route: '', stop: '' } : { route, stop };
  const home = routeIndex === 0 && grade < 2 ? youngest : `${short} afternoon`;
  return {
    stin: String(10_001 + index),
    rollNo: String(1001 + index),
    parent: emailAddress,
    contactNo,
    studentName: `${(isGirl ? GIRLS : BOYS)[(index * 5) % BOYS.length]} ${parentLsName}`,
    tagId: tagNumber(index),
    sex: isGirl ? 'Female' : 'Male',
    classId: GRADES[grade],
    sectionId: SECTIONS[index % SECTIONS.length],
    pickupRoute: ride.route,
    pickupTrip: ride.route && `${short} morning`,
    pickupStop: ride.stop,
    dropRoute: ride.route,
    dropTrip: ride.route && home,
    dropStop: ride.stop,
    messageAlert: index % 8 === 5 ? 4 : 1 + (index % 3),
  };
}

export const tagNumber = (index: number) => String(4_200_000_000 + index * 1_013);
export const TAG_TYPES = ['Card', 'Wristband', 'Bag tag'];
/** The number of registered tags without a child, and of tags that are not registered yet. */
export const SPARE_TAGS = 12;
export const NEW_TAGS = 20;

export const gateSeeds = (): GateListRow[] =>
  [
    ['Main gate', 'King Abdullah Rd', 'Parents and visitors'],
    ['Bus gate', 'Olaya St', 'School buses only'],
    ['Kindergarten gate', 'Olaya St', ''],
    ['Sports hall', 'North side', 'Open on Saturdays'],
  ].map(([gateName, location, description], i) => ({
    gateid: 501 + i,
    gateName,
    location,
    description,
    deviceimei: `86520031000${String(1200 + i * 37)}`,
  }));

/**
 * Messages that the school has sent: how many days ago, at what time, to which route ("All" for all), the type and the
 * text.
 */
export const MESSAGE_SEEDS: readonly [days: number, clock: string, route: string, type: string, text: string][] = [
  [16, '13:05:10', 'All', 'Both', 'There is no school during the teachers’ training. Buses do not run.'],
  [6, '06:02:44', ROUTES[3].name, 'Pickup Trip', 'The bus is ten minutes late this morning because of road works.'],
  [1, '12:31:05', ROUTES[0].name, 'Drop Trip', 'Tomorrow the bus stops at the park’s north gate.'],
];
