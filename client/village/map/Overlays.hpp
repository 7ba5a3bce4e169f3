// Small screens that are shown above the village's objects.
#pragma once

#include <string_view>

#include "engine/scene/Action.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {
class VillageBuilding;
}

namespace talvora::Village::Overlays {

inline constexpr const char* ExclamationPath = "UI/Common/UIExclamation";
inline constexpr const char* GuideMiniPath = "UI/Common/UIGuideMini";

// Shows the bar that fills while the player holds a building. Calls `onComplete` when it is full, unless it is hidden
// earlier.
void ShowHoldBar(VillageBuilding& building, Action<> onComplete);
void HideHoldBar();

// Shows the remaining time of a construction or upgrade, with a button to finish it now.
void ShowUiBuildTime(VillageBuilding& building);

// These return null if the template is missing.
// A text that disappears after two seconds. The caller may destroy it earlier.
Object* CreateText(std::string_view message, Object& objectFollow, Vec3 offset);
// Shows an icon from the pool at the parent's "LinkTop". Call ReturnToPool to remove it.
Object* CreateIconExclamation(std::string_view iconName, Object& parent, Vec3 offset, Action<> onClick);
Object* CreateIconGuideMini(std::string_view iconName, Object& parent, Vec3 offset, Action<> onClick);
// Returns the name by which scripts find the object's icon.
std::string IconNameOf(const Object& object);

// The main display. It is hidden while the camera is focused on a building.
void SetMainMode();
bool IsMainShown();
void ShowMain();
void HideMain();

}  // namespace talvora::Village::Overlays
