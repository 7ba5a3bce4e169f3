#pragma once

#include <functional>

#include "engine/scene/World.hpp"
#include "engine/visual/DrawBackend.hpp"

namespace talvora {

class Camera;
class Renderer;

// Painted over the world in each frame: the UI connects here. world.service<Overlay>().paint
struct Overlay {
  Signal<Frame&> paint;
};

// Moves particles and trails on. They live without drawing, so this runs in every frame.
void stepVisuals(World& world, float seconds);

// Draws what the active cameras see, and then the overlay.
void drawWorld(World& world, DrawBackend& backend, Vec2 screen);

// What one camera sees. A filter picks single renderers, for example by sorting layer.
using RendererFilter = std::function<bool(const Renderer&)>;
View viewOf(World& world, const Camera& camera, Vec2 screen, const RendererFilter& shows = {});

}  // namespace talvora
