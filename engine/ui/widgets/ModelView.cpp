/*
 * Draws a 3D model inside the widget's UI rectangle. On painting, the model's bounds give the
 * camera its distance, the turn and tilt give it a direction, and the painter receives a view
 * filtered to the renderers that belong to the model. Camera placement is derived anew from the
 * fields at that point, so the setters have nothing to update.
 */
#include "engine/ui/widgets/ModelView.hpp"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/ui/UiSystem.hpp"
#include "engine/visual/Camera.hpp"
#include "engine/visual/DrawWorld.hpp"
#include "engine/visual/UiPainter.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {
namespace {

constexpr float FieldOfView = 30;

}  // namespace

void ModelView::Describe(TypeInfo<ModelView>& type) {
  type.inherits<Graphic>()
      .field("model", &ModelView::model_)
      .field("eye", &ModelView::eye_)
      .field("turn", &ModelView::turn_)
      .field("tilt", &ModelView::tilt_)
      .field("zoom", &ModelView::zoom_);
}

Camera& ModelView::viewCamera() {
  if (eye_) return *eye_;
  eye_ = world().create("Eye", &object()).add<Camera>();
  eye_->fieldOfView = FieldOfView;
  eye_->drawnByUi = true;
  eye_->clears = false;
  return *eye_;
}

void ModelView::paint(UiPainter& painter) {
  if (!model_ || !model_->isActive()) return;
  const Bounds bounds = meshBoundsOf(*model_);
  // Half the diagonal is the radius of a sphere around the bounds, so the distance doesn't depend
  // on turn or tilt.
  const float radius = glm::length(bounds.size()) / 2;
  if (radius <= 0) return;

  Camera& camera = viewCamera();
  const Quat rotation = fromEuler({tilt_, -turn_, 0});
  // At this distance the sphere just touches the cone of view. A radius of 1 gives 1 / sin(15°),
  // about 3.86, and a zoom of 2 halves that. The lower limit for the zoom prevents a division by
  // zero.
  const float distance = radius / std::sin(glm::radians(FieldOfView / 2)) / std::max(zoom_, 0.01f);
  camera.nearest = distance * 0.05f;
  camera.farthest = distance + radius * 2;
  camera.object().setRotation(rotation);
  camera.object().setPosition(bounds.centre() - rotation * Forward * distance);

  const Vec2 first = rect().toScreen(rect().rect().min), last = rect().toScreen(rect().rect().max());
  const Rect pixels{glm::min(first, last), glm::abs(last - first)};
  if (pixels.size.x < 1 || pixels.size.y < 1) return;
  const auto ofModel = [this](const Renderer& renderer) { return renderer.object().isChildOf(*model_); };
  View view = viewOf(world(), camera, pixels.size, ofModel);
  view.pixels = pixels;
  view.environment.fogStart = view.environment.fogEnd = 0;
  view.environment.shadowRange = radius * 3;
  view.environment.sun.direction = rotation * Vec3(-0.35f, -0.75f, 0.55f);  // from behind the camera
  painter.drawView(std::move(view));
}

REGISTER_COMPONENT(ModelView);

}  // namespace talvora
