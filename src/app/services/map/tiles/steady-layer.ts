import VectorLayer from 'ol/layer/Vector';
import CanvasVectorLayerRenderer from 'ol/renderer/canvas/VectorLayer';
import ViewHint from 'ol/ViewHint';

class SteadyRenderer extends CanvasVectorLayerRenderer {
  override renderWorlds(...[what, frame, declutter]: Parameters<CanvasVectorLayerRenderer['renderWorlds']>) {
    const viewHints = [...frame.viewHints];
    viewHints[ViewHint.INTERACTING] = 0;
    super.renderWorlds(what, { ...frame, viewHints }, declutter);
  }
}

/** Its pictures stand on whole pixels while a hand moves the map, too: between two, their numbers would look doubled. */
export class SteadyLayer extends VectorLayer {
  override createRenderer() {
    return new SteadyRenderer(this);
  }
}
