/*
 * The street plan of the demo city, as data. Main roads and districts lie roughly where they are in Riyadh; smaller
 * streets are invented. Places are kilometres (u, v) along the city's own grid, which is turned by 25 degrees and a
 * little uneven, so that no street is quite straight.
 */
export type Uv = readonly [u: number, v: number];
/**
 * Tile widths and routing speeds are looked up by these words, so a new kind needs an entry in
 * both.
 */
export type RoadKind = 'motor' | 'main' | 'collector' | 'local';
export interface Road {
  name: string;
  kind: RoadKind;
  /**
   * At least two points, in the order of travel from start to end. Where two roads should join at
   * their ends, the points must agree to three decimals, or the network makes two crossings of
   * them.
   */
  line: readonly Uv[];
}

const ORIGIN = { lat: 24.7114, lng: 46.6744 };
/**
 * Kilometres in one degree. Fixed numbers treat the ground as flat, which is close enough across
 * one city.
 */
const KM = { lat: 110.9, lng: 101.1 };
/**
 * Cosine and sine of the 25 degrees. Both directions of the conversion must use the same pair.
 */
const COS = 0.906;
const SIN = 0.423;

/**
 * Shifts of at most 0.28 km in u and 0.22 km in v. They change slowly from place to place, and
 * `toGrid` depends on that: steeper waves could keep its loop from settling.
 */
const warpU = (u: number, v: number) => 0.2 * Math.sin(v / 3.7 + 1) + 0.08 * Math.sin(u * 0.9 + v * 0.35);
const warpV = (u: number, v: number) => 0.16 * Math.sin(u / 3.3) + 0.06 * Math.sin(v * 0.8 - u * 0.4);

export interface Position {
  lat: number;
  lng: number;
}

/**
 * Bends first, then turns, then scales to degrees. Because of the bend, (0, 0) is not the origin
 * itself: u is shifted by 0.168 km, which gives about 0.0006 degrees more latitude and 0.0015 more
 * longitude.
 */
export function toLatLng(u: number, v: number): Position {
  const a = u + warpU(u, v);
  const b = v + warpV(u, v);
  return { lat: ORIGIN.lat + (SIN * a + COS * b) / KM.lat, lng: ORIGIN.lng + (COS * a - SIN * b) / KM.lng };
}

/** The way back from a position to the grid. */
export function toGrid(lat: number, lng: number): Uv {
  // Kilometres east and north of the origin.
  const e = (lng - ORIGIN.lng) * KM.lng;
  const n = (lat - ORIGIN.lat) * KM.lat;
  // Turns back by the same angle; the result is still bent.
  const a = COS * e + SIN * n;
  const b = COS * n - SIN * e;
  let u = a;
  let v = b;
  // The bend has no direct inverse, so the guess is corrected again and again. Each round leaves
  // less than a sixth of the error, so after 8 rounds under a millimetre remains. Both shifts are
  // computed from the previous pair before either value is replaced.
  for (let i = 0; i < 8; i++) [u, v] = [a - warpU(u, v), b - warpV(u, v)];
  return [u, v];
}

/** Ground kilometres between two places on the grid. */
export function distance(a: Uv, b: Uv): number {
  // Only the bend matters here, as turning does not change a length. This is the straight line
  // between the two ends, so a long street has to be measured in short steps.
  const u = b[0] + warpU(...b) - a[0] - warpU(...a);
  return Math.hypot(u, b[1] + warpV(...b) - a[1] - warpV(...a));
}

/** Main streets that run across the grid (at this u) and along it (at this v). */
export const ACROSS: readonly (readonly [u: number, name: string])[] = [
  [-7.6, 'Western Ring Rd'],
  [-5.6, 'Prince Turki Rd'],
  [-3.8, 'King Khalid Rd'],
  [-1.9, 'Takhassusi St'],
  [0, 'King Fahd Rd'],
  [1.2, 'Olaya St'],
  [2.8, 'King Abdulaziz Rd'],
  [4.6, 'Abu Bakr As Siddiq Rd'],
  [6.6, 'Uthman Ibn Affan Rd'],
  [8.8, 'Eastern Ring Rd'],
  [11, 'Airport Rd'],
  [13.4, 'Khalid Ibn Al Walid Rd'],
  [15.6, 'Sheikh Jaber Rd'],
];
/**
 * From north to south, the reverse of the rising order in ACROSS; the blocks rely on both. The
 * positions in the lists also decide how far each main street reaches, so an inserted entry shifts
 * those limits.
 */
export const ALONG: readonly (readonly [v: number, name: string])[] = [
  [13.6, 'Anas Ibn Malik Rd'],
  [11.2, 'King Salman Rd'],
  [8.3, 'Prince Saud Rd'],
  [5.1, 'Northern Ring Rd'],
  [3.2, 'Imam Saud Rd'],
  [1.5, 'King Abdullah Rd'],
  [-0.5, 'Arubah Rd'],
  [-2.3, 'Prince Sultan St'],
  [-4.2, 'Khurais Rd'],
  [-6.5, 'Al Washm St'],
  [-8.9, 'Al Batha St'],
  [-11.6, 'Dirab Rd'],
  [-14.4, 'Southern Ring Rd'],
];

/**
 * A quarter circle, clockwise, as nine points 11.25 degrees apart. `from` is the starting angle in
 * degrees: around (7.4, 3.7) with radius 1.4 and 90, it leads from (7.4, 5.1) to (8.8, 3.7).
 */
const arc = (u: number, v: number, radius: number, from: number): Uv[] =>
  Array.from({ length: 9 }, (_, i) => {
    const angle = ((from - i * 11.25) * Math.PI) / 180;
    return [u + radius * Math.cos(angle), v + radius * Math.sin(angle)];
  });

/**
 * The four ring roads close into a loop because each ends where another begins: the eastern one
 * starts at (7.4, 5.1), where the northern one stops, and ends at (8.8, -13), where the southern
 * one starts. Moving one end means moving its partner.
 */
export const MOTORWAYS: readonly Road[] = (
  [
    [
      'King Fahd Rd',
      [
        [-5, 34],
        [-1.4, 17],
        [0, 12],
        [0, -12],
        [0.6, -17],
        [4, -40],
      ],
    ],
    [
      'Northern Ring Rd',
      [
        [-6.2, 5.1],
        [7.4, 5.1],
      ],
    ],
    ['Eastern Ring Rd', [...arc(7.4, 3.7, 1.4, 90), [8.8, -13]]],
    ['Southern Ring Rd', [...arc(7.4, -13, 1.4, 0), [-5.6, -14.4]]],
    ['Western Ring Rd', [...arc(-5.6, -12.4, 2, 270), [-7.6, 3.7], ...arc(-6.2, 3.7, 1.4, 180)]],
    [
      'Khurais Rd',
      [
        [0, -4.2],
        [11, -4.2],
        [20, -2.6],
        [46, 3],
      ],
    ],
    [
      'Makkah Rd',
      [
        [0, -4.2],
        [-7.6, -4.2],
        [-14, -6.6],
        [-40, -15],
      ],
    ],
    [
      'Thumamah Rd',
      [
        [7.4, 5.1],
        [9.6, 12],
        [12, 24],
      ],
    ],
    [
      'Dammam Rd',
      [
        [8.8, 1.5],
        [15, 3.8],
        [40, 16],
      ],
    ],
    [
      'Al Kharj Rd',
      [
        [7.4, -14.4],
        [10, -19],
        [16, -40],
      ],
    ],
  ] satisfies [string, Uv[]][]
).map(([name, line]) => ({ name, kind: 'motor', line }));

/**
 * King Fahd Rd is left out because it is already a motorway along u = 0. The other streets are
 * straight on the grid and run to fixed limits, shorter in the east: the last two across it span
 * only v = 10 to -8.
 */
export const MAIN_STREETS: readonly Road[] = [
  ...ACROSS.flatMap(([u, name], i): Road[] =>
    name === 'King Fahd Rd'
      ? []
      : [
          {
            name,
            kind: 'main',
            line: [
              [u, i < 10 ? 14.6 : 10],
              [u, i > 10 ? -8 : -15],
            ],
          },
        ],
  ),
  ...ALONG.map(([v, name], i): Road => ({
    name,
    kind: 'main',
    line: [
      [i < 2 ? -6.6 : -7.6, v],
      [i > 9 ? 12 : 15.8, v],
    ],
  })),
];

/**
 * Centres in degrees, unlike the landmarks, which are on the grid. A district has no border: an
 * address takes the nearest centre.
 */
export const DISTRICTS: readonly (readonly [name: string, lat: number, lng: number])[] = [
  ['Al Olaya', 24.6985, 46.6845],
  ['As Sulimaniyah', 24.704, 46.709],
  ['Al Malaz', 24.668, 46.735],
  ['Al Murabba', 24.655, 46.7],
  ['Al Muruj', 24.7585, 46.6565],
  ['Al Yasmin', 24.828, 46.643],
  ['An Narjis', 24.845, 46.69],
  ['Al Aqiq', 24.779, 46.624],
  ['Hittin', 24.766, 46.592],
  ['King Saud University', 24.722, 46.618],
  ['Diplomatic Quarter', 24.681, 46.62],
  ['Ad Diriyah', 24.738, 46.562],
  ['An Nuzhah', 24.757, 46.71],
  ['Ar Rawdah', 24.735, 46.768],
  ['Ar Rabwah', 24.694, 46.762],
  ['An Naseem', 24.728, 46.83],
  ['As Suwaidi', 24.593, 46.66],
  ['Ash Shifa', 24.548, 46.705],
  ['Al Aziziyah', 24.588, 46.757],
  ['As Sulay', 24.665, 46.842],
  ['Second Industrial City', 24.54, 46.9],
  ['Qurtubah', 24.815, 46.738],
];

/** Places that drivers know by name; each stands for the road and the district around it. */
export const LANDMARKS: readonly (readonly [name: string, at: Uv])[] = [
  ['Northern Ring Rd, Exit 6, Al Muruj', [-0.9, 5.1]],
  ['Exit 14, Eastern Ring Rd, service road by the wholesale market, Ar Rabwah', [8.8, -5.1]],
  ['Second Industrial City, Gate 3', [11.943, -25.8]],
  ['Khurais Rd, service yard, Ar Rawdah', [10.2, -4.2]],
  ['Al Muruj, Northern Ring Rd, site 7', [-1.25, 6.1]],
  ['Airport Rd, Cargo Village', [11, 14.2]],
];

/**
 * The low corner comes first. The tests for overlap compare the sides in this order and would miss
 * a rectangle with swapped corners.
 */
export type Rectangle = readonly [u: number, v: number, toU: number, toV: number];
/**
 * Goes around the corners in order and does not repeat the first one at the end.
 */
export const rectangle = (...[u, v, toU, toV]: Rectangle): Uv[] => [
  [u, v],
  [toU, v],
  [toU, toV],
  [u, toV],
];
/** Without streets of their own, but for those that cross. */
export const PARKS: readonly Rectangle[] = [
  [-7.5, -2.2, -5.7, 1],
  [4.7, -8.1, 6.5, -6.6],
  [0.15, -7.7, 1.1, -6.6],
  [2.9, 6.8, 4.5, 8.2],
];
/**
 * Treated like parks when blocks are filled: no squares on them, and small streets stop at their
 * sides. The first lies within the four blocks that are not built; the second cuts into a built
 * one.
 */
export const YARDS: readonly Rectangle[] = [
  [-5.5, 1.6, -1.9, 4.9],
  [-1.8, 6.2, -0.2, 7.9],
];
