#pragma once

#include <cstdint>

namespace talvora {

// The game's layers, in addition to the engine's "Default", "IgnoreRaycast" and "UI". They are registered at program
// start, and templates refer to them by name.
namespace GameLayers {

// The layers of the screens, from back to front. Their numbers start at `FirstScreen`.
inline constexpr int FirstScreen = 8;
inline constexpr const char* Screens[] = {"UIWorld",    "UIMain",    "UISub",  "UIPopup",
                                          "UITutorial", "UILoading", "UIDebug"};
inline constexpr int Terrain = 16;  // the ground, which receives taps and shadows
inline constexpr int Fx = 17;       // a building while the player moves it

constexpr std::uint32_t MaskOf(int layer) { return 1u << layer; }

}  // namespace GameLayers

// The area types of the navigation mesh. They are registered at program start.
namespace GameAreas {

inline constexpr int Field = 3;
inline constexpr int Road = 4;

}  // namespace GameAreas

}  // namespace talvora
