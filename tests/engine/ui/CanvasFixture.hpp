#pragma once

#include <gtest/gtest.h>

#include "apps/playthrough/player/InputSimulator.hpp"
#include "engine/ui/UiSystem.hpp"
#include "tests/support/widgets/Widgets.hpp"

namespace talvora {

// A canvas on a screen of 1280 x 720 pixels. frame() runs the same steps as in the game.
class CanvasFixture : public testing::Test {
 protected:
  void frame() {
    world.beginFrame(0.02f);
    input.step();
    system.handlePointers();
    gestures.step();
    world.update();
    world.lateUpdate();
    system.layout();
    world.endFrame();
  }

  World world;
  Input& input = world.service<Input>();
  Gestures& gestures = world.service<Gestures>();
  UiSystem& system = world.service<UiSystem>();
  Object& canvas = ui::makeCanvas(world, "Canvas").object();
  InputSimulator user{world, [this] { frame(); }, 0.02f};
};

}  // namespace talvora
