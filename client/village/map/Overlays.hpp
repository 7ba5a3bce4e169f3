// Messages, icons and small screens above the village's objects.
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

// Shows a bar that fills while the player keeps pressing a building. Calls `onComplete` when the bar is full.
void ShowHoldBar(VillageBuilding& building, Action<> onComplete);
void HideHoldBar();

// Shows the remaining time of a construction or upgrade, with a button to complete it immediately.
void ShowUiBuildTime(VillageBuilding& building);

// Shows a message for two seconds. The caller can destroy it earlier. Returns null if the template is missing.
Object* CreateText(std::string_view message, Object& objectFollow, Vec3 offset);
// Show an icon above `parent`. Call ReturnToPool to remove it. Null if the template is missing.
Object* CreateIconExclamation(std::string_view iconName, Object& parent, Vec3 offset, Action<> onClick);
Object* CreateIconGuideMini(std::string_view iconName, Object& parent, Vec3 offset, Action<> onClick);
// Returns the name that scripts use for the object's icon.
std::string IconNameOf(const Object& object);

// Functions for the main display, which is hidden while the camera is focused on a building.
void OpenMainDisplay();
bool IsMainDisplayShown();
void ShowMainDisplay();
void HideMainDisplay();

}  // namespace talvora::Village::Overlays
