#pragma once

#include <string_view>

#include "client/tools/testscenes/Test.hpp"

namespace talvora {

// An entry in the developers' menu: a scene that replaces the game, or a function that changes the running game.
struct Tool {
  std::string_view Label;
  std::string_view Scene;  // file name in content/assets/Tools
  void (*Run)() = nullptr;
};

// To add a tool, add a line here, and its module to the CMakeLists.txt of this folder.
inline constexpr Tool Tools[]{
    {"Animation events", "AnimationEventEditor"},
    {"Cart tuning", "CartSpeedEditor"},
    {"Effect gallery", "EffectGallery"},
    {"Shadows of the sun", "FlatShadows"},
    {"Shadows of a lamp", "LampShadows"},
    {"Popup animations", "Test_UIAnimation"},
    {"Hovering rewards", "Test_UIMapItem"},

    {"Add test piggies", {}, Test::AddPiggyForTest},
    {"Add test birds", {}, Test::AddUnitForTest},
    {"Add test items", {}, Test::AddItemForTest},
    {"Send deferred requests", {}, Test::Request},
};

}  // namespace talvora
