#pragma once

#include <cstdint>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// Constants shared by several modules.
namespace GameConst {

// Names that appear in purchase logs: the bundle id and the stores.
constexpr const char* BundleId = "com.halvarn.talvora";
constexpr const char* ProviderGoogle = "GooglePlay";
constexpr const char* ProvideriOS = "iOSStore";

// Keys in the preferences.
constexpr const char* KeyTerms = "Terms";
// The next two make sure that these popups appear only once: the notice about permissions, and the hint for players who
// refuse a permission.
constexpr const char* KeyIsShowPermissionsCheckPopup = "IsShowPermissionsCheckPopup";
constexpr const char* KeyIsShowPermissionPopup = "isShowPermissionPopup";
constexpr const char* KeyLanguage = "Language";
constexpr const char* KeyIsShowIntro = "isShowIntro";
constexpr const char* KeyHaveBeenPlayed = "HaveBeenPlayed";

constexpr const char* AndroidPermissionReadPhoneState = "android.permission.READ_PHONE_STATE";

namespace Village {

constexpr std::int32_t BoardMaxQuestCount = 6, ParkingLotMaxCount = 5, StarBottleStarCount = 11, BuildingMaxLevel = 6;
constexpr std::int32_t NpcIdPiggy = 1001, NpcIdBird = 1002, BuildingDungeonId = 2700, BushId = 9;
constexpr float BuildingMoveProgressTime = 0.4f;  // seconds
constexpr float BuildingYOffset = 0, BuildingTouchOffset = 50;
// While the player drags a building within `ScreenEdgeBorder` pixels of the screen's edge, the view scrolls by
// `ScreenEdgeMoveSpeed` units a second.
constexpr float ScreenEdgeBorder = 40, ScreenEdgeMoveSpeed = 150;

}  // namespace Village
}  // namespace GameConst

// State shared by the developer tools. The game doesn't read it.
struct Global : Singleton<Global> {
  bool IsEffectTestPressed = false;
};

}  // namespace talvora
