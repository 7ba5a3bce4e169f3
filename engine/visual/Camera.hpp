#pragma once

#include "engine/scene/World.hpp"
#include "engine/visual/Projection.hpp"

namespace talvora {

// The size of the picture in pixels: world.service<Viewport>().size. The app keeps it up to date.
struct Viewport {
  Vec2 size{1280, 720};
};

// Looks along its object's forward axis.
class Camera : public Component {
 public:
  static void Describe(TypeInfo<Camera>& type);
  void onEnabled() override;
  void onDisabled() override;

  float fieldOfView = 60;  // degrees from the lower to the upper edge
  bool orthographic = false;
  float orthographicSize = 5;  // half of the height that is seen
  float nearest = 0.3f, farthest = 1000;
  std::uint32_t mask = ~0u;  // the layers that it shows
  int order = 0;             // a higher one is drawn later, over the others
  bool clears = true;        // paints the background first
  Colour background{0.74f, 0.87f, 0.96f};
  bool drawnByUi = false;  // drawWorld leaves it out

  // The first active one that is tagged "MainCamera", or else the first that drawWorld shows.
  static Camera* main(const World& world);

  Projection projection() const;  // on the world's Viewport
  Projection projection(Vec2 screen) const;

  Vec3 toViewport(Vec3 world) const { return projection().toViewport(world); }
  Vec3 fromViewport(Vec3 viewport) const { return projection().fromViewport(viewport); }
  Vec3 toScreen(Vec3 world) const { return projection().toScreen(world); }
  Vec3 fromScreen(Vec3 point) const { return projection().fromScreen(point); }
  Ray ray(Vec2 screenPoint) const { return projection().ray(screenPoint); }
};

}  // namespace talvora
