import ImageTile from 'ol/source/ImageTile';
import type Tile from 'ol/Tile';
import { pickUrl, renderXYZTemplate, expandUrl } from 'ol/uri';
import { settings } from '../../../../environments/settings';
import { drawn } from './pictures';
import { SteadyTiles } from './steady-layers';

/** The highest zoom for which road tiles are loaded. Beyond it, these tiles are enlarged. */
const FINEST_ROAD = 14;

/** Takes most of the colour out of a tile, so that vehicles stand out. */
function mute(tile: HTMLCanvasElement) {
  const context = tile.getContext('2d')!;
  context.globalCompositeOperation = 'saturation';
  context.globalAlpha = 0.8;
  context.fillStyle = '#80868b';
  context.fillRect(0, 0, tile.width, tile.height);
  return tile;
}

/** How long a tile that did not load waits for each further try. */
const PAUSES_MS = [2000, 4000, 8000, 16_000];

/**
 * Loads tiles again that did not load: after a while, and all of them when the phone is back online. The map itself
 * never does, and would keep holes.
 */
function tryAgain(source: ImageTile, closed: AbortSignal) {
  const tries = new Map<Tile, number>();
  source.on('tileloaderror', ({ tile }) => {
    const tried = tries.get(tile) ?? 0;
    tries.set(tile, tried + 1);
    if (tried < PAUSES_MS.length) setTimeout(() => closed.aborted || tile.load(), PAUSES_MS[tried]);
  });
  source.on('tileloadend', ({ tile }) => tries.delete(tile));
  const online = () => {
    const failed = [...tries.keys()];
    tries.clear();
    failed.forEach(tile => tile.load());
  };
  addEventListener('online', online, { signal: closed });
}

function tiles(
  closed: AbortSignal,
  template: string | undefined,
  maxZoom: number | undefined,
  finish = (tile: HTMLCanvasElement) => tile,
) {
  if (!template) return undefined;
  const addresses = expandUrl(template);
  const source = new ImageTile({
    maxZoom,
    // without CORS: the tiles' host may not allow it, and the pictures are only drawn, never read
    loader: async (z, x, y) => finish(await drawn(renderXYZTemplate(pickUrl(addresses, z, x, y), z, x, y))),
  });
  tryAgain(source, closed);
  return source;
}

const OPTIONS = {
  cacheSize: 128, // in tiles; a large screen shows about forty
  // until the screen has chosen a layer and a place, or tiles of another place would be loaded first
  visible: false,
};

export const roads = (closed: AbortSignal) =>
  new SteadyTiles({
    ...OPTIONS,
    source: tiles(closed, settings.tiles?.road, settings.tiles?.finest ?? FINEST_ROAD, mute),
  });

export const satellite = (closed: AbortSignal) =>
  new SteadyTiles({ ...OPTIONS, source: tiles(closed, settings.tiles?.satellite, settings.tiles?.finest) });
