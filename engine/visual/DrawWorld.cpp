/*
 * Collects what the cameras see into a frame and hands it to the back end. For each camera,
 * viewOf() picks the visible renderers, sorts them and lets them draw into a view; drawWorld()
 * adds these views in camera order and lets the overlay paint last. stepVisuals() advances
 * particles and trails separately, whether or not a camera sees them.
 */
#include "engine/visual/DrawWorld.hpp"

#include <algorithm>
#include <glm/geometric.hpp>
#include <tuple>

#include "engine/visual/Camera.hpp"
#include "engine/visual/Light.hpp"
#include "engine/visual/renderers/Line.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"
#include "engine/visual/renderers/Particles.hpp"
#include "engine/visual/renderers/SpriteRenderer.hpp"
#include "engine/visual/renderers/Trail.hpp"

namespace talvora {
namespace {

// Having a type of its own makes this a separate service of the world.
struct ParticleRandom {
  Random random;  // only for particles, so that they don't affect the game's random numbers
};

Environment environmentOf(World& world) {
  // This is a copy, so a light's sun doesn't overwrite the service's own, which applies again once
  // no directional light is enabled.
  Environment environment = world.service<Environment>();
  for (const Light* light : world.service<Enabled<Light>>().all()) {
    if (light->kind != LightKind::Directional) continue;
    environment.sun = {light->object().forward(), light->colour, light->strength, light->shadows};
    break;
  }
  return environment;
}

View viewOf(World& world, const Camera& camera, Vec2 screen, const Environment& environment,
            const RendererFilter& shows) {
  const Projection projection = camera.projection(screen);
  View view{.pixels = {{0, 0}, screen},
            .toCamera = projection.toCamera,
            .toClip = projection.toClip,
            .eye = camera.object().position(),
            .environment = environment};
  if (camera.clears) view.clear = camera.background;

  struct Shown {
    const Renderer* renderer;
    int layer, order;
    float depth;
  };
  const Vec3 forward = camera.object().forward();
  std::vector<Shown> shown;
  for (const Renderer* renderer : world.service<Enabled<Renderer>>().all()) {
    // A mask of 5, binary 101, shows layers 0 and 2.
    if (!(camera.mask >> renderer->object().layer & 1) || (shows && !shows(*renderer))) continue;
    shown.push_back({renderer, SortingLayers::number(renderer->sortingLayer), renderer->sortingOrder,
                     glm::dot(renderer->object().position() - view.eye, forward)});
  }
  std::stable_sort(shown.begin(), shown.end(), [](const Shown& a, const Shown& b) {
    // Within a layer and order, farther renderers come first, so that nearer transparent ones
    // blend over them: depths 10 and 4 compare as -10 and -4. Equal ones keep the order of the
    // list.
    return std::tuple(a.layer, a.order, -a.depth) < std::tuple(b.layer, b.order, -b.depth);
  });

  ViewContext context{view, camera.object().right(), camera.object().up(), forward, projection.planes()};
  for (const Shown& entry : shown) {
    runGuarded(entry.renderer->object().name, [&] { entry.renderer->draw(context); });
  }
  return view;
}

}  // namespace

void stepVisuals(World& world, float seconds) {
  Random& random = world.service<ParticleRandom>().random;
  for (Renderer* renderer : world.service<Enabled<Renderer>>().all()) {
    if (auto* particles = dynamic_cast<Particles*>(renderer)) particles->step(seconds, random);
    if (auto* trail = dynamic_cast<Trail*>(renderer)) trail->step(seconds);
  }
}

View viewOf(World& world, const Camera& camera, Vec2 screen, const RendererFilter& shows) {
  return viewOf(world, camera, screen, environmentOf(world), shows);
}

void drawWorld(World& world, DrawBackend& backend, Vec2 screen) {
  // This is a copy, because removing and sorting cameras must not affect the service's list.
  std::vector<Camera*> cameras = world.service<Enabled<Camera>>().all();
  std::erase_if(cameras, [](const Camera* camera) { return camera->drawnByUi; });
  std::stable_sort(cameras.begin(), cameras.end(), [](auto* a, auto* b) { return a->order < b->order; });

  Frame frame{.screen = screen};
  // Computed once, because it is the same for all cameras of the frame.
  const Environment environment = environmentOf(world);
  for (const Camera* camera : cameras) frame.views.push_back(viewOf(world, *camera, screen, environment, {}));
  world.service<Overlay>().paint(frame);
  backend.draw(frame);
}

}  // namespace talvora
