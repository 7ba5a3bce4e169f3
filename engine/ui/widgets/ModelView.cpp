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

// A ball around all meshes of the model, in the world.
struct Ball {
  Vec3 centre{0};
  float radius = 0;
};

Ball ballAround(const Object& model) {
  Vec3 min(1e9f), max(-1e9f);
  for (const MeshRenderer* renderer : model.getAllInChildren<MeshRenderer>()) {
    if (!renderer->mesh) continue;
    const Bounds& bounds = renderer->mesh->bounds();
    for (int corner = 0; corner < 8; ++corner) {
      const Vec3 share(corner & 1, corner >> 1 & 1, corner >> 2);
      const Vec3 point = renderer->object().toWorld(bounds.min + bounds.size() * share);
      min = glm::min(min, point);
      max = glm::max(max, point);
    }
  }
  if (min.x > max.x) return {model.position(), 0};
  return {(min + max) * 0.5f, glm::distance(min, max) * 0.5f};
}

}  // namespace

void ModelView::Describe(TypeInfo<ModelView>& type) {
  type.inherits<Graphic>()
      .field("model", &ModelView::model_)
      .field("eye", &ModelView::eye_)
      .field("turn", &ModelView::turn_)
      .field("tilt", &ModelView::tilt_)
      .field("zoom", &ModelView::zoom_);
}

void ModelView::onCreated() {
  if (eye_) return;
  Object& object = world().create("Eye", &this->object());
  Camera& camera = object.add<Camera>();
  camera.fieldOfView = FieldOfView;
  camera.drawnByUi = true;
  camera.clears = false;
  eye_ = object;
}

void ModelView::paint(UiPainter& painter) {
  if (!model_ || !model_->isActive()) return;
  const Ball ball = ballAround(*model_);
  if (ball.radius <= 0) return;

  Camera& camera = *eye_->get<Camera>();
  const Quat rotation = fromEuler({tilt_, -turn_, 0});
  const float distance = ball.radius / std::sin(glm::radians(FieldOfView / 2)) / std::max(zoom_, 0.01f);
  camera.nearest = distance * 0.05f;
  camera.farthest = distance + ball.radius * 2;
  eye_->setRotation(rotation);
  eye_->setPosition(ball.centre - rotation * Forward * distance);

  const Vec2 first = rect().toScreen(rect().rect().min), last = rect().toScreen(rect().rect().max());
  const Rect pixels{glm::min(first, last), glm::abs(last - first)};
  if (pixels.size.x < 1 || pixels.size.y < 1) return;
  const auto ofModel = [this](const Renderer& renderer) { return renderer.object().isChildOf(*model_); };
  View view = viewOf(world(), camera, pixels.size, ofModel);
  view.pixels = pixels;
  view.environment.fogStart = view.environment.fogEnd = 0;
  view.environment.shadowRange = ball.radius * 3;
  view.environment.sun.direction = rotation * Vec3(-0.35f, -0.75f, 0.55f);  // always from behind the viewer
  painter.drawView(std::move(view));
}

REGISTER_COMPONENT(ModelView);

}  // namespace talvora
