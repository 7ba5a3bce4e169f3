/*
 * Builds a world and draws it directly through a backend, without an app. One function runs a
 * complete frame and another times sixty of them, so pictures and measurements share the same
 * steps. The world lives on while the backend is replaced between measurements, and the sample
 * screen joins it only for the last one.
 */
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <string>

#include "apps/preview/SampleScene.hpp"
#include "apps/preview/SampleScreen.hpp"
#include "engine/platform/Window.hpp"
#include "engine/visual/Camera.hpp"
#include "engine/visual/DrawWorld.hpp"
#include "engine/visual/gl/GlBackend.hpp"

// Draws the sample scene without a display: writes pictures to the folder that is named, and tells how fast it went.
int main(int argc, char** argv) {
  using namespace talvora;
  const std::filesystem::path folder = argc > 1 ? argv[1] : ".";
  const Window window({.width = 1280, .height = 720, .hidden = true});
  auto backend = std::make_unique<GlBackend>();
  World world;
  buildSampleScene(world);

  const auto step = [&] {
    world.beginFrame(1 / 60.0f);
    world.update();
    world.lateUpdate();
    stepVisuals(world, 1 / 60.0f);
    drawWorld(world, *backend, window.size());
    world.endFrame();
  };
  // Two seconds of the scene pass before its picture, at 60 frames a second.
  for (int i = 0; i < 120; ++i) step();
  backend->picture().savePng(folder / "scene.png");

  const auto measure = [&](const char* what) {
    constexpr int frames = 60;
    const auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < frames; ++i) step();
    // Fetching the picture within the timed span makes drawing that is still queued count too.
    backend->picture();
    const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    std::printf("%s: %.1f frames a second, %d calls, %d triangles\n", what, frames / seconds,
                backend->lastFrame().calls, backend->lastFrame().triangles);
  };
  measure("scene");
  backend = std::make_unique<GlBackend>(Edges::SmoothIfFast);
  measure("scene, as the window shows it without a graphics card");
  backend = std::make_unique<GlBackend>();
  showSampleScreen(world);
  measure("scene and screen");
  backend->picture().savePng(folder / "screen.png");
}
