import ImageTile from 'ol/source/ImageTile';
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

function tiles(template: string | undefined, maxZoom: number | undefined, finish = (tile: HTMLCanvasElement) => tile) {
  if (!template) return undefined;
  const addresses = expandUrl(template);
  return new ImageTile({
    maxZoom,
    // without CORS: the tiles' host may not allow it, and the pictures are only drawn, never read
    loader: async (z, x, y) => finish(await drawn(renderXYZTemplate(pickUrl(addresses, z, x, y), z, x, y))),
  });
}

const OPTIONS = {
  cacheSize: 128, // in tiles; a large screen shows about forty
  // until the screen has chosen a layer and a place, or tiles of another place would be loaded first
  visible: false,
};

export const roads = () =>
  new SteadyTiles({ ...OPTIONS, source: tiles(settings.tiles?.road, settings.tiles?.finest ?? FINEST_ROAD, mute) });

export const satellite = () =>
  new SteadyTiles({ ...OPTIONS, source: tiles(settings.tiles?.satellite, settings.tiles?.finest) });
