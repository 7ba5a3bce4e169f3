// The small screens that stand over the village's objects.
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

// The bar that fills while a building is held. Hiding it before it is full drops the action.
void ShowHoldBar(VillageBuilding& building, Action<> onComplete);
void HideHoldBar();

// The timer of a construction or an upgrade, with its offer to finish now.
void ShowUiBuildTime(VillageBuilding& building);

// All are null where the template is missing.
// A line that goes by itself after two seconds, unless the caller destroys it before.
Object* CreateText(std::string_view message, Object& objectFollow, Vec3 offset);
// From the pool, over the parent's "LinkTop". The caller gives them back by GiveToPool.
Object* CreateIconExclamation(std::string_view iconName, Object& parent, Vec3 offset, Action<> onClick);
Object* CreateIconGuideMini(std::string_view iconName, Object& parent, Vec3 offset, Action<> onClick);
// What scripts call the icon of that object.
std::string IconNameOf(const Object& object);

// The main display: in the mode of the village that is shown; away while a building has the focus.
void SetMainMode();
bool IsMainShown();
void ShowMain();
void HideMain();

}  // namespace talvora::Village::Overlays
