/*
 * Holds which object a 3D view in the UI shows and how its camera is set, and registers these
 * values as fields.
 */
#include "engine/ui/ModelView.hpp"

#include "engine/visual/UiPainter.hpp"

namespace talvora {

void ModelView::Describe(TypeInfo<ModelView>& type) {
  type.inherits<Graphic>()
      .field("model", &ModelView::model_)
      .field("turn", &ModelView::turn_)
      .field("tilt", &ModelView::tilt_)
      .field("zoom", &ModelView::zoom_);
}

// Requests a repaint, which the setters for turn, tilt and zoom don't.
void ModelView::setModel(Object* model) {
  model_ = model;
  repaint();
}

void ModelView::setTurn(float degrees) { turn_ = degrees; }
void ModelView::setTilt(float degrees) { tilt_ = degrees; }
void ModelView::setZoom(float zoom) { zoom_ = zoom; }

void ModelView::paint(UiPainter&) {}

}  // namespace talvora
