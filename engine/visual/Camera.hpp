#pragma once

#include "engine/scene/World.hpp"
#include "engine/visual/Projection.hpp"

namespace talvora {

// The size of the screen in pixels: world.service<Viewport>().size. UiSystem updates it.
struct Viewport {
  Vec2 size{1280, 720};
};

// A camera that looks along its object's forward axis.
class Camera : public Component {
 public:
  static void Describe(TypeInfo<Camera>& type);
  void onEnabled() override;
  void onDisabled() override;

  float fieldOfView = 60;  // vertical, in degrees
  bool orthographic = false;
  float orthographicSize = 5;  // half the visible height, in world units
  float nearest = 0.3f, farthest = 1000;
  std::uint32_t mask = ~0u;  // visible layers
  int order = 0;             // cameras with a higher order draw over the others
  bool clears = true;        // fills the screen with the background colour first
  Colour background{0.74f, 0.87f, 0.96f};
  bool drawnByUi = false;  // if true, drawWorld() skips this camera

  // Returns the first active camera tagged "MainCamera", or else the first one that isn't drawn by the UI. Null if
  // there is none.
  static Camera* main(const World& world);

  Projection projection() const;  // uses the size in Viewport
  Projection projection(Vec2 screen) const;

  Vec3 toViewport(Vec3 world) const { return projection().toViewport(world); }
  Vec3 fromViewport(Vec3 viewport) const { return projection().fromViewport(viewport); }
  Vec3 toScreen(Vec3 world) const { return projection().toScreen(world); }
  Vec3 fromScreen(Vec3 point) const { return projection().fromScreen(point); }
  Ray ray(Vec2 screenPoint) const { return projection().ray(screenPoint); }
};

}  // namespace talvora
