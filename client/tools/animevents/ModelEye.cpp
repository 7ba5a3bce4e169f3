/*
 * Places a camera so that the box around a model fits into a rectangle of the screen, which need
 * not be in the screen's centre. LookAt does all the work and remembers the model and the
 * rectangle's size; onUpdate repeats it when that size changes.
 */
#include "client/tools/animevents/ModelEye.hpp"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/visual/Camera.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {
namespace {

constexpr Bounds EffectBounds{{-3, -1, -3}, {3, 5, 3}};  // for models without a mesh

}  // namespace

// Compares the size only, so a model that moves or grows needs a new call of LookAt.
void ModelEye::onUpdate() {
  if (model_ && windowSize_ != Window->size()) LookAt(*model_);
}

void ModelEye::LookAt(Object& model) {
  model_ = model;
  windowSize_ = Window->size();
  Bounds bounds = meshBoundsOf(model);
  if (bounds.size() == Vec3(0)) bounds = {bounds.min + EffectBounds.min, bounds.max + EffectBounds.max};
  // Half the length of the box along a direction. The absolute values make it right for tilted
  // cameras too.
  const auto extent = [&](Vec3 direction) { return glm::dot(glm::abs(direction), bounds.size()) / 2; };

  const Vec2 screen = world().service<Viewport>().size;
  const Vec2 first = Window->toScreen(Window->rect().min), last = Window->toScreen(Window->rect().max());
  // The window's size as a share of the screen's height, on both axes, because the field of view
  // is vertical. On a screen of 1920 x 1080, a window of 960 x 540 gives 0.89 and 0.5. A model 4
  // wide and 2 high then needs max(2 / 0.89, 1 / 0.5) = 2.25 for half.
  const Vec2 share = (last - first) / screen.y;
  // Half the height, in world units, that the screen must show so that the model fits into the window.
  const float half = std::max(extent(object().right()) / share.x, extent(object().up()) / share.y);

  Camera& camera = *object().get<Camera>();
  const float slope = std::tan(glm::radians(camera.fieldOfView / 2));
  // The added depth makes the front of the box fit, not just its centre, which would look larger
  // in perspective.
  const float distance = half / slope + extent(object().forward());
  camera.orthographicSize = half;
  camera.nearest = distance * 0.05f;
  camera.farthest = distance * 20;
  // How far the window's centre is from the screen's centre, in world units at the model's
  // distance. The camera moves the opposite way, so that the model appears in the window.
  const Vec2 aside = ((first + last) / screen.y - screen / screen.y) * (camera.orthographic ? half : distance * slope);
  object().setPosition(bounds.centre() - object().forward() * distance - object().right() * aside.x -
                       object().up() * aside.y);
}

}  // namespace talvora
