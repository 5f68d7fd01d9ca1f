// The side views of all asset types, in a box of 256, facing right. Outlines run clockwise, holes in the other
// direction, and shapes don't overlap: so both fill rules of SVG give the same picture.

const box = (x, y, w, h, r = 0) =>
  `M${x + r} ${y}h${w - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${h - 2 * r}a${r} ${r} 0 0 1 ${-r} ${r}h${2 * r - w}a${r} ${r} 0 0 1 ${-r} ${-r}v${2 * r - h}a${r} ${r} 0 0 1 ${r} ${-r}z`;
/**
 * Runs the other way round than box: from the same starting point, down the left side, right along
 * the bottom and up, until z closes the top edge. Inside a clockwise shape the two directions
 * cancel out, which leaves an opening. r may be at most half of w and h, or the straight parts
 * turn negative. With r = 0 the arcs have no length, and outlines.mjs gets no curves from them.
 */
const gap = (x, y, w, h, r = 0) =>
  `M${x + r} ${y}a${r} ${r} 0 0 0 ${-r} ${r}v${h - 2 * r}a${r} ${r} 0 0 0 ${r} ${r}h${w - 2 * r}a${r} ${r} 0 0 0 ${r} ${-r}v${2 * r - h}a${r} ${r} 0 0 0 ${-r} ${-r}z`;
/**
 * Two half circles, since an arc that ends where it begins draws nothing. disc(128, 82, 24) starts
 * at 104 82, runs over the top to 152 82 and back below.
 */
const disc = (x, y, r) => `M${x - r} ${y}a${r} ${r} 0 0 1 ${2 * r} 0a${r} ${r} 0 0 1 ${-2 * r} 0z`;
/**
 * The same half circles with the sweep flag 0, so the path goes below first and cuts an opening.
 */
const hole = (x, y, r) => `M${x - r} ${y}a${r} ${r} 0 0 0 ${2 * r} 0a${r} ${r} 0 0 0 ${-2 * r} 0z`;
/**
 * inner must be smaller than r, as the hole has to lie within the disc.
 */
const ring = (x, y, r, inner) => disc(x, y, r) + hole(x, y, inner);

/**
 * toFixed also keeps tiny results of sine and cosine out of exponent form: steps in outlines.mjs
 * would take the e of 6e-17 for a command.
 */
const at = (x, y) => `${x.toFixed(1)} ${y.toFixed(1)}`;

/** A line of one width through these points, with square ends and sharp corners. */
function bar(width, ...points) {
  // One normal for each stretch between two points. slice drops the first point, so [x, y] is the
  // end of stretch i and points[i] its start.
  const normals = points.slice(1).map(([x, y], i) => {
    const [dx, dy] = [x - points[i][0], y - points[i][1]];
    // A quarter turn of the direction, with length 1: a stretch to the right gets [0, 1], which
    // points down. Two equal points in a row would divide by zero.
    return [-dy / Math.hypot(dx, dy), dx / Math.hypot(dx, dy)];
  });
  // Moves the whole line sideways by half; a negative half gives the other edge.
  const side = half =>
    points.map(([x, y], i) => {
      // The first point has no stretch before it and the last none after it. Each uses its one
      // normal twice, which makes the ends square.
      const before = normals[i - 1] ?? normals[i],
        after = normals[i] ?? before,
        reach = half / (1 + before[0] * after[0] + before[1] * after[1]);
      // The sum of both normals points along the corner's bisector, and reach scales it so that
      // both edges keep their distance. On a straight line the product is 1, and half / 2 times
      // the doubled normal gives half. At a right angle it is 0: width 12 around [150, 52] in
      // 'HOOK LIFT' gives the corners 144 58 and 156 46. A line that turns straight back would
      // divide by zero.
      return at(x + (before[0] + after[0]) * reach, y + (before[1] + after[1]) * reach);
    });
  // One edge forward and the other back make a closed outline. The negative side has to come
  // first, or the outline would run anticlockwise.
  return `M${[...side(-width / 2), ...side(width / 2).reverse()].join('L')}z`;
}

/**
 * The height of the wheels' centres, and also where the lower edge of most bodies runs. y grows
 * downwards, so a body whose side has come to y = 124 goes on with v${AXLE - 124}.
 */
const AXLE = 184;
/**
 * With this radius a wheel stands at 184 + 20 = 204, where the brushes end too.
 */
const WHEEL = 20;
/**
 * Here at is the list of the wheels' x positions and hides the function above. A larger wheel
 * needs a higher centre to stand at 204: LOADER has radius 32 at 172, BOBCAT 28 at 176.
 */
const wheels = (at, r = WHEEL, y = AXLE) => at.map(x => ring(x, y, r, r * 0.3)).join('');
/** The lower edge of a body from right to left, with arches for its wheels. */
const arches = (at, r = WHEEL + 9) =>
  [...at]
    .sort((a, b) => b - a)
    .map(x => `H${x + r}a${r} ${r} 0 0 0 ${-2 * r} 0`)
    .join('');

/** A lorry without its load: the frame and the cab. A load is drawn above y = 134. */
const lorry = (axles = [44, 92, 208], back = 8) =>
  `M${back} 144H168V84a8 8 0 0 1 8-8h32a14 14 0 0 1 12 7l24 38a24 24 0 0 1 4 13V${AXLE}${arches(axles)}H${back}z` +
  'M184 92v30h42l-19-30z' +
  wheels(axles);

/** Arms around a point. As a hole, it has to run backwards. */
function star(x, y, r, width, arms = 6, backwards = false) {
  // The distance from the centre at which the edges of two neighbouring arms meet: with width 11
  // and 6 arms, 5.5 / sin 30° = 11.
  const half = width / 2,
    valley = half / Math.sin(Math.PI / arms);
  // Three points for each arm, so 6 arms give 18.
  const points = Array.from({ length: arms }, (_, i) => {
    // Turns an offset from the centre by an angle and writes the resulting place.
    const turned = (turn, dx, dy) =>
      at(x + dx * Math.cos(turn) - dy * Math.sin(turn), y + dx * Math.sin(turn) + dy * Math.cos(turn));
    // The quarter turn back lets the first arm point up.
    const turn = (2 * Math.PI * i) / arms - Math.PI / 2;
    // Both corners of the tip, then the valley before the next arm: clockwise, as a solid shape
    // needs it.
    return [turned(turn, r, -half), turned(turn, r, half), turned(turn + Math.PI / arms, valley, 0)];
  }).flat();
  // REFRIGERATOR cuts its star out of the box and needs it backwards; 'WELDING MACHINES' draws a
  // solid one.
  return `M${(backwards ? points.reverse() : points).join('L')}z`;
}

/** A slice of an inclined drum, such as a concrete mixer's: two places on its axis, with the radius at each. */
function slice(from, r0, to, r1) {
  // Turns by about 18 degrees, so the axis sinks towards the cab. The place 72 on the axis is at
  // 82 88, and the place 0 at 13.5 65.8.
  const leaning = (along, off) => at(82 + (along - 72) * 0.951 - off * 0.309, 88 + (along - 72) * 0.309 + off * 0.951);
  // Clockwise only if from is less than to. The mixer leaves 10 between its slices, so they don't
  // overlap.
  return `M${leaning(from, -r0)}L${leaning(to, -r1)}L${leaning(to, r1)}L${leaning(from, r0)}z`;
}

/** A broom that reaches to the ground. */
const brush = x =>
  box(x - 20, 136, 40, 16) + `M${x - 20} 158h12l-4 46h-20zM${x - 5} 158h10l3 46h-16zM${x + 8} 158h12l12 46h-20z`;

/**
 * The closest that two default arches allow: 38 + 29 and 96 - 29 are both 67. The rear arch begins
 * at 9, just inside the frame's back edge at 8.
 */
const HEAVY = [38, 96, 208];

/**
 * An entry is a path or the name of a Phosphor icon, whose filled form outlines.mjs reads. Parts
 * can be joined with + because each begins with an absolute M. outlines.mjs rounds the points and
 * centres each drawing in height, so y values count only relative to each other.
 */
export const drawings = {
  CAR: { phosphor: 'car-profile' },
  BIKE: { phosphor: 'motorcycle' },
  BUS:
    `M8 76a16 16 0 0 1 16-16h196a16 16 0 0 1 15 11l11 41a40 40 0 0 1 2 12v${AXLE - 124}${arches([60, 196], 31)}H8z` +
    gap(24, 78, 42, 38, 4) +
    gap(76, 78, 42, 38, 4) +
    gap(128, 78, 42, 38, 4) +
    'M180 78v38h52l-10-38z' +
    wheels([60, 196], 22),
  PICKUP:
    `M8 116h96V84a12 12 0 0 1 12-12h34a16 16 0 0 1 13 7l25 37 46 6a16 16 0 0 1 14 16v${AXLE - 138}${arches([60, 198], 31)}H8z` +
    'M118 86v30h54l-20-30z' +
    wheels([60, 198], 22),
  'DOUBLE CABIN':
    `M8 116h60V84a12 12 0 0 1 12-12h74a16 16 0 0 1 13 7l25 37 42 6a16 16 0 0 1 14 16v${AXLE - 138}${arches([60, 198], 31)}H8z` +
    gap(82, 86, 34, 30) +
    'M128 86v30h48l-20-30z' +
    wheels([60, 198], 22),
  DABBAB: lorry([92, 208], 48) + 'M48 100h12v22h20v-22h12v22h20v-22h12v22h20v-22h12v34H48z',
  TRUCK: lorry([52, 208]) + box(8, 52, 150, 82, 6),
  'SMALL TRUCK': lorry([84, 208], 44) + box(44, 76, 114, 58, 6),
  REFRIGERATOR: lorry([52, 208]) + box(8, 44, 150, 90, 6) + star(83, 89, 34, 11, 6, true),
  TANKER:
    lorry(HEAVY) +
    'M40 66h12v-12h24v12h22v-12h24v12h4a32 32 0 0 1 32 32v4a32 32 0 0 1-32 32h-86a32 32 0 0 1-32-32v-4a32 32 0 0 1 32-32z',
  DUMPER: lorry(HEAVY) + 'M30 130L144 72 122 28 8 86z' + bar(10, [132, 136], [124, 94]),
  COMPACTOR: lorry(HEAVY) + 'M46 56v78H8v-34l18-44z' + box(56, 48, 44, 86) + box(110, 48, 48, 86, 4),
  'HOOK LIFT': lorry(HEAVY) + 'M8 82h122v52H20z' + bar(12, [150, 136], [150, 52], [112, 52], [112, 74]),
  CRANE:
    lorry(HEAVY) + box(20, 106, 84, 28, 4) + bar(16, [52, 98], [238, 22]) + box(230, 40, 8, 26) + ring(234, 78, 12, 5),
  'CONCRETE MIXER': lorry(HEAVY) + slice(0, 16, 40, 34) + slice(50, 38, 98, 38) + slice(108, 34, 144, 20),
  'CONCRETE CARRIER': lorry(HEAVY) + ring(42, 104, 30, 14) + ring(110, 104, 30, 14) + ring(76, 42, 30, 14),
  'CONCRETE PUMING EQUIPMENT':
    lorry(HEAVY) +
    'M8 100h40l-8 34H16z' +
    box(96, 104, 62, 30, 4) +
    bar(13, [70, 136], [56, 40], [176, 26], [238, 66]) +
    box(234, 78, 10, 22),
  'CEMENT BULKER':
    lorry(HEAVY) +
    'M8 72a20 20 0 0 1 20-20h110a20 20 0 0 1 20 20v28l-17 34h-16l-17-34-17 34h-16l-17-34-17 34h-16L8 100z',
  'STREET SWEEPER':
    `M8 88a12 12 0 0 1 12-12h106a16 16 0 0 1 14 8l26 44a24 24 0 0 1 4 13v${AXLE - 141}${arches([48, 136])}H8z` +
    'M112 90v34h38l-20-34z' +
    wheels([48, 136]) +
    brush(200),
  'TOWED STREET SWEEPER':
    `M20 84a8 8 0 0 1 8-8h112a8 8 0 0 1 8 8v60h64v12h-64v${AXLE - 156}${arches([112])}H76v-54H20z` +
    wheels([112]) +
    ring(228, 150, 16, 7) +
    brush(40),
  FORKLIFTS:
    `M24 132a12 12 0 0 1 12-12h20l14-72h72l18 72v64${arches([54, 130], 31)}H24z` +
    'M82 62l-12 58h74l-14-58z' +
    wheels([54, 130], 22) +
    'M172 36h12v148h64v12h-76z',
  BOBCAT:
    'M52 36h78l16 60H52z' +
    'M66 50v34h62l-10-34z' +
    bar(14, [16, 112], [160, 112], [196, 156]) +
    `M19 128h140v48${arches([54, 124], 35)}H19z` +
    wheels([54, 124], 28, 176) +
    'M190 164l14-8 16 30h28v18h-42z',
  LOADER:
    'M84 32h52l16 72H84z' +
    'M98 46v36h36l-8-36z' +
    `M12 96a12 12 0 0 1 12-12h50v30h117v58${arches([56, 150], 41)}H12z` +
    wheels([56, 150], 32, 172) +
    bar(12, [162, 96], [206, 112]) +
    'M202 124h16v36a26 26 0 0 0 26 26h4v18h-10a36 36 0 0 1-36-36z',
  GENERATOR:
    'M20 84a12 12 0 0 1 12-12h144V44h20v28h28a12 12 0 0 1 12 12v92H20z' +
    'M126 84l-38 46h26l-12 36 40-48h-26l16-34z' +
    gap(176, 100, 44, 10) +
    gap(176, 120, 44, 10) +
    gap(176, 140, 44, 10) +
    box(32, 186, 192, 14, 4),
  COMPRESSORS:
    box(16, 120, 224, 60, 30) +
    box(48, 180, 20, 20) +
    box(188, 180, 20, 20) +
    box(44, 64, 56, 48, 4) +
    ring(148, 84, 28, 9) +
    box(196, 92, 12, 28),
  'WELDING MACHINES':
    'M20 100a12 12 0 0 1 12-12h20V64h72v24h20a12 12 0 0 1 12 12v88a12 12 0 0 1-12 12H32a12 12 0 0 1-12-12z' +
    gap(66, 78, 44, 10) +
    hole(60, 126, 16) +
    gap(90, 118, 48, 14) +
    bar(10, [156, 176], [204, 176], [204, 116]) +
    star(204, 76, 34, 9, 8),
  'LIGHT TOWERS':
    box(28, 16, 44, 34, 6) +
    box(80, 16, 44, 34, 6) +
    box(132, 16, 44, 34, 6) +
    box(184, 16, 44, 34, 6) +
    'M28 58h200v12h-93v74h53a8 8 0 0 1 8 8v32' +
    arches([128]) +
    'H60v-32a8 8 0 0 1 8-8h53V70H28z' +
    wheels([128]),
  BATTERY: { phosphor: 'car-battery' },
  ZOV:
    box(52, 12, 152, 232, 12) +
    gap(76, 36, 104, 68, 4) +
    gap(76, 124, 104, 14) +
    gap(92, 150, 72, 70) +
    box(102, 150, 52, 58) +
    hole(128, 179, 12),
  EMPLOYEE:
    'M72 80a56 56 0 0 1 112 0z' +
    box(56, 84, 144, 14, 7) +
    'M80 106h96a48 48 0 0 1-96 0z' +
    'M28 236c0-46 40-68 100-68s100 22 100 68z',
  PRISONERS:
    'M24 20h208v14h-12v188h12v14H24v-14h12V34H24z' +
    gap(50, 34, 30, 188) +
    gap(94, 34, 68, 188) +
    gap(176, 34, 30, 188) +
    disc(128, 82, 24) +
    box(102, 116, 52, 106, 14),
  /** The marker of an employee, whose lower tip is on the place. */
  PERSON:
    'M102 28a26 26 0 0 1 52 0z' +
    box(94, 31, 68, 8, 4) +
    'M106 42h44a22 22 0 0 1-44 0z' +
    'M102 70h52a26 26 0 0 1 26 26v50a9 9 0 0 1-18 0v-46h-6v112h-22v-58h-12v58h-22V100h-6v46a9 9 0 0 1-18 0V96a26 26 0 0 1 26-26z' +
    'M84 220h88l-44 36z',
};
/**
 * outlines.mjs writes this table out as it is, without a check, so each value has to be a key of
 * drawings. Capitals matter: Employee and EMPLOYEE are two types.
 */
export const same = {
  AUTO: 'CAR',
  Employee: 'EMPLOYEE',
  'DEEPSEA GENERATOR': 'GENERATOR',
  '32kw CEM7 GENERATORS': 'GENERATOR',
};
