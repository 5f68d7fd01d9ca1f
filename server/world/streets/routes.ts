/* The quickest way from one spot to another. */
import { crossings, exits, stretches, type RoadSpot } from './network';

/** The speed on each kind of road, compared with each other: a larger road is worth a detour. */
const SPEED = { motor: 1.7, main: 1.25, collector: 1, local: 0.7 };

/** For one crossing: the distance of all others, and the stretch that leads there. */
interface Signposts {
  effort: Float64Array;
  metres: Float64Array;
  next: Int32Array;
}
const posted: (Signposts | undefined)[] = [];

function signpostsTo(target: number): Signposts {
  return (posted[target] ??= survey(target));
}

function survey(target: number): Signposts {
  const posts: Signposts = {
    effort: new Float64Array(crossings.length).fill(Infinity),
    metres: new Float64Array(crossings.length),
    next: new Int32Array(crossings.length).fill(-1),
  };
  posts.effort[target] = 0;
  // The crossings to visit, nearest first: rings of 100 m of effort are exact enough here and need no sorting.
  const rings: number[][] = [[target]];
  for (let ring = 0; ring < rings.length; ring++) {
    const here = rings[ring] ?? [];
    for (let i = 0; i < here.length; i++) {
      const at = here[i];
      if (Math.floor(posts.effort[at] / 100) < ring) continue;
      for (const number of exits[at]) {
        const { from, to, metres, road } = stretches[number];
        const beyond = from === at ? to : from;
        const effort = posts.effort[at] + metres / SPEED[road.kind];
        if (effort >= posts.effort[beyond]) continue;
        posts.effort[beyond] = effort;
        posts.metres[beyond] = posts.metres[at] + metres;
        posts.next[beyond] = number;
        (rings[Math.floor(effort / 100)] ??= []).push(beyond);
      }
    }
  }
  return posts;
}

interface Way {
  metres: number;
  /** The first and the last crossing. Both are -1 if both spots are on the same stretch. */
  out: number;
  into: number;
}

function way(from: RoadSpot, to: RoadSpot): Way {
  if (from.stretch === to.stretch) return { metres: Math.abs(to.at - from.at), out: -1, into: -1 };
  const start = stretches[from.stretch];
  const end = stretches[to.stretch];
  let best: Way = { metres: 0, out: -1, into: -1 };
  let least = Infinity;
  for (const into of [end.from, end.to]) {
    const posts = signpostsTo(into);
    const last = into === end.from ? to.at : end.metres - to.at;
    for (const out of [start.from, start.to]) {
      const first = out === start.from ? from.at : start.metres - from.at;
      const effort = posts.effort[out] + first + last;
      if (effort >= least) continue;
      least = effort;
      best = { metres: posts.metres[out] + first + last, out, into };
    }
  }
  return best;
}

/** Metres by road. */
export const roadMetres = (from: RoadSpot, to: RoadSpot): number => way(from, to).metres;

/**
 * The stretches of a way, each with the metres at which it is entered and left, and with the length of the way until
 * its end.
 */
export interface Route {
  metres: number;
  pieces: readonly { stretch: number; enter: number; leave: number; end: number }[];
}

export function route(from: RoadSpot, to: RoadSpot): Route {
  const { metres, out, into } = way(from, to);
  const pieces: { stretch: number; enter: number; leave: number; end: number }[] = [];
  let end = 0;
  const add = (stretch: number, enter: number, leave: number) => {
    end += Math.abs(leave - enter);
    pieces.push({ stretch, enter, leave, end });
  };
  if (out < 0) {
    add(from.stretch, from.at, to.at);
    return { metres, pieces };
  }
  const first = stretches[from.stretch];
  const last = stretches[to.stretch];
  const posts = signpostsTo(into);
  add(from.stretch, from.at, out === first.from ? 0 : first.metres);
  for (let at = out; at !== into;) {
    const number = posts.next[at];
    const stretch = stretches[number];
    const forwards = stretch.from === at;
    add(number, forwards ? 0 : stretch.metres, forwards ? stretch.metres : 0);
    at = forwards ? stretch.to : stretch.from;
  }
  add(to.stretch, into === last.from ? 0 : last.metres, to.at);
  return { metres, pieces };
}

/** The spot on a route after so many metres. */
export function along(route: Route, metres: number): RoadSpot {
  const piece = route.pieces.find(({ end }) => end >= metres) ?? route.pieces[route.pieces.length - 1];
  const back = Math.max(piece.end - metres, 0);
  return { stretch: piece.stretch, at: piece.leave > piece.enter ? piece.leave - back : piece.leave + back };
}
