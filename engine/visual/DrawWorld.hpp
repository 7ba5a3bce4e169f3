#pragma once

#include <functional>

#include "engine/scene/World.hpp"
#include "engine/visual/DrawBackend.hpp"

namespace talvora {

class Camera;
class Renderer;

// Lets the UI draw over the world: `paint` is called in each frame.
struct Overlay {
  Signal<Frame&> paint;
};

// Updates particles and trails. Call it in each frame, even if nothing is drawn.
void stepVisuals(World& world, float seconds);

// Draws what the active cameras see, then the overlay.
void drawWorld(World& world, DrawBackend& backend, Vec2 screen);

// Returns what the camera sees. Skips renderers for which `shows` returns false.
using RendererFilter = std::function<bool(const Renderer&)>;
View viewOf(World& world, const Camera& camera, Vec2 screen, const RendererFilter& shows = {});

}  // namespace talvora
