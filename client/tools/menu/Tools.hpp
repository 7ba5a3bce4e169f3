#pragma once

#include <string_view>

#include "client/tools/testscenes/Test.hpp"

namespace talvora {

// What the developers' menu offers: a scene that takes the game's place, or something to be done to the running game.
struct Tool {
  std::string_view Label;
  std::string_view Scene;  // a file of content/assets/Tools
  void (*Run)() = nullptr;
};

// A new tool adds its line here, and its module to the CMakeLists.txt of this folder.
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
