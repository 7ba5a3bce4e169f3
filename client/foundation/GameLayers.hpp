#pragma once

#include <cstdint>

namespace talvora {

// The game's layers, beside the engine's "Default", "IgnoreRaycast" and "UI". Templates name them, and
// Layers::number knows them from the program's start on.
namespace GameLayers {

inline constexpr int FirstScreen = 8;  // the layers of the screens follow it, back to front
inline constexpr const char* Screens[] = {"UIWorld",    "UIMain",    "UISub",  "UIPopup",
                                          "UITutorial", "UILoading", "UIDebug"};
inline constexpr int Terrain = 16;  // the ground that taps and shadows fall on
inline constexpr int Fx = 17;       // a building while it is carried

constexpr std::uint32_t MaskOf(int layer) { return 1u << layer; }

}  // namespace GameLayers

// The kinds of ground of the navigation mesh; NavAreas::number knows them as well.
namespace GameAreas {

inline constexpr int Field = 3;
inline constexpr int Road = 4;

}  // namespace GameAreas

}  // namespace talvora
