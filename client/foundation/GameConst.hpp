#pragma once

#include <cstdint>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// What several rooms have to agree on.
namespace GameConst {

// The game and its stores, as purchase logs name them.
constexpr const char* BundleId = "com.halvarn.talvora";
constexpr const char* ProviderGoogle = "GooglePlay";
constexpr const char* ProvideriOS = "iOSStore";

// Keys of the preferences.
constexpr const char* KeyTerms = "Terms";
constexpr const char* KeyIsShowPermissionsCheckPopup = "IsShowPermissionsCheckPopup";  // the notice before the request
constexpr const char* KeyIsShowPermissionPopup = "isShowPermissionPopup";              // the hint after a refusal
constexpr const char* KeyLanguage = "Language";
constexpr const char* KeyIsShowIntro = "isShowIntro";
constexpr const char* KeyHaveBeenPlayed = "HaveBeenPlayed";

constexpr const char* AndroidPermissionReadPhoneState = "android.permission.READ_PHONE_STATE";

namespace Village {

constexpr std::int32_t BoardMaxQuestCount = 6, ParkingLotMaxCount = 5, StarBottleStarCount = 11, BuildingMaxLevel = 6;
constexpr std::int32_t NpcIdPiggy = 1001, NpcIdBird = 1002, BuildingDungeonId = 2700, BushId = 9;
constexpr float BuildingMoveProgressTime = 0.4f;  // seconds
constexpr float BuildingYOffset = 0, BuildingTouchOffset = 50;
// A building that is dragged so many pixels from the screen's edge scrolls the view, by so many units a second.
constexpr float ScreenEdgeBorder = 40, ScreenEdgeMoveSpeed = 150;

}  // namespace Village
}  // namespace GameConst

// What the developers' tools tell each other. The game reads nothing of it.
struct Global : Singleton<Global> {
  bool IsEffectTestPressed = false;
};

}  // namespace talvora
