#pragma once

#include <functional>

#include "engine/scene/World.hpp"
#include "engine/visual/DrawBackend.hpp"

namespace talvora {

class Camera;
class Renderer;

// Called in each frame to draw over the world: world.service<Overlay>().paint. The UI uses it.
struct Overlay {
  Signal<Frame&> paint;
};

// Updates particles and trails. Call it in each frame, even if nothing is drawn.
void stepVisuals(World& world, float seconds);

// Draws what the active cameras see, then the overlay.
void drawWorld(World& world, DrawBackend& backend, Vec2 screen);

// Returns what a camera sees. The optional filter returns false for renderers to skip.
using RendererFilter = std::function<bool(const Renderer&)>;
View viewOf(World& world, const Camera& camera, Vec2 screen, const RendererFilter& shows = {});

}  // namespace talvora
