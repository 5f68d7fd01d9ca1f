import ImageTile from 'ol/source/ImageTile';
import { pickUrl, renderXYZTemplate, expandUrl } from 'ol/uri';
import { settings } from '../../../../environments/settings';
import { drawn } from './pictures';
import { SteadyTiles } from './steady-layers';

/** The road tiles that the hosted service is asked for end here; nearer, they are stretched. */
const FINEST_ROAD = 14;

/** Brings loud colours down to a quiet tint, so that vehicles are the loudest thing; quiet ones stay. */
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
    // Tiles come from another host, which need not allow its pictures to be read: they are only drawn.
    loader: async (z, x, y) => finish(await drawn(renderXYZTemplate(pickUrl(addresses, z, x, y), z, x, y))),
  });
}

const OPTIONS = {
  cacheSize: 128, // tiles: a large screen shows about forty
  visible: false, // whoever opens a map chooses one, and where it begins: no tiles of another place are fetched before
};

export const roads = () =>
  new SteadyTiles({ ...OPTIONS, source: tiles(settings.tiles?.road, settings.tiles?.finest ?? FINEST_ROAD, mute) });

export const satellite = () =>
  new SteadyTiles({ ...OPTIONS, source: tiles(settings.tiles?.satellite, settings.tiles?.finest) });
