// Helper functions for the training screens.
#pragma once

#include <string>

#include "client/foundation/text/TextManager.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
inline namespace Training {

inline constexpr Colour ShortageRed{254 / 255.0f, 57 / 255.0f, 5 / 255.0f};

inline void AnimateScale(Object& object, float scale, float seconds) {
  Tweens& tweens = object.world().service<Tweens>();
  tweens.cancel(object);
  tweens.play(object, Tween::scaleTo(object, Vec3(scale, scale, 1), seconds));
}

inline std::string LevelLabel(std::int64_t level) { return formatText("Lv.{0}", level); }
// Returns the number of birds or piggies at home, followed by the number elsewhere in a smaller font: "5+2".
inline std::string CrewLabel(std::int64_t atHome, std::int64_t away) {
  return std::to_string(atHome) + (away > 0 ? formatText("<size=22>+{0}</size>", away) : "");
}
// Returns the building's name with its level, or an empty string if there is no such level.
std::string NameAtLevel(std::int32_t buildingId, std::int32_t level);
inline std::string NameAtLevel(const BuildingState::Building& building) {
  return NameAtLevel(building.BuildingId, building.Level);
}

}  // namespace Training

}  // namespace talvora
