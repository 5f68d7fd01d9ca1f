import TileLayer from 'ol/layer/Tile';
import VectorLayer from 'ol/layer/Vector';
import CanvasTileLayerRenderer from 'ol/renderer/canvas/TileLayer';
import CanvasVectorLayerRenderer from 'ol/renderer/canvas/VectorLayer';
import ViewHint from 'ol/ViewHint';

class SteadyRenderer extends CanvasVectorLayerRenderer {
  override renderWorlds(...[what, frame, declutter]: Parameters<CanvasVectorLayerRenderer['renderWorlds']>) {
    const viewHints = [...frame.viewHints];
    viewHints[ViewHint.INTERACTING] = 0;
    super.renderWorlds(what, { ...frame, viewHints }, declutter);
  }
}

/** Keeps pictures on whole pixels while the user drags the map, too: between two pixels, their numbers are blurred. */
export class SteadyLayer extends VectorLayer {
  override createRenderer() {
    return new SteadyRenderer(this);
  }
}

class SteadyTileRenderer<T extends TileLayer> extends CanvasTileLayerRenderer<T> {
  override enqueueTiles(...[frame, extent, zoom, shown, preload]: Parameters<CanvasTileLayerRenderer['enqueueTiles']>) {
    const { projection, resolution } = frame.viewState;
    const source = this.getLayer().getSource()!;
    const here = source.getTileGridForProjection(projection).getZForResolution(resolution, source.zDirection);
    super.enqueueTiles(frame, extent, zoom, zoom === here ? shown : {}, preload);
  }
}

/** While the map zooms, loads the tiles of the next level, but doesn't draw them yet: they would look like a tiny map. */
export class SteadyTiles extends TileLayer {
  override createRenderer() {
    return new SteadyTileRenderer<this>(this, { cacheSize: this.getCacheSize() });
  }
}
