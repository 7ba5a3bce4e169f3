// Short names for use in the source files of the cart screens.
#pragma once

#include "client/foundation/text/TextManager.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/ICartLot.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
inline namespace CartScreens {

using OwnCart = CartState::Cart;
using CartStatus = OwnCart::CartStatus;
using Popups::ButtonResult;
using Popups::ButtonType;
using Popups::IfConfirmed;

inline constexpr float CartTimerTick = 0.1f;  // seconds

// A screen slides down when the player opens it, and up when the player returns to it.
inline UIShow SlideInFromAbove(UICompletion onComplete = {}, SoundClip sound = DefaultSound) {
  return {.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown, .onComplete = onComplete, .sound = sound};
}
inline UIShow SlideInFromBelow(UICompletion onComplete = {}) {
  return {.dim = UIDimType::Full, .anim = UIAnimationType::SlideUp, .onComplete = onComplete};
}
inline const UIHide Upwards{.anim = UIAnimationType::SlideUp}, Downwards{.anim = UIAnimationType::SlideDown};
// Returns a callback for the end of the opening animation. It calls the screen's OnCompleteActivateUI.
template <class Screen>
UICompletion NotifyWhenOpen() {
  return [](UIAnimationMark mark) { Screen::Find()->OnCompleteActivateUI(mark); };
}

inline bool IsInWorkshop(const OwnCart& cart) {
  return cart.Status() == CartStatus::Upgrade || cart.Status() == CartStatus::UpgradeComplete;
}
inline std::string GradeLabel(std::int32_t level) { return formatText(TextOf("MASTERDATA_CART_GRADE"), level); }
inline std::string FormatCountOfTotal(std::int64_t count, std::int64_t total) {
  return formatText("{0}/{1}", count, total);
}
inline float ShareOf(std::int64_t count, std::int64_t total) {
  return total > 0 ? static_cast<float>(count) / static_cast<float>(total) : 0;
}
inline void SetOutlineColour(Text& text, Colour colour) {
  TextStyle style = text.style();
  style.outlineColour = colour;
  text.setStyle(style);
}

// Null if the player isn't in their own village, or if it has no such parking lot.
inline ICartLot* FindLot(std::int32_t buildingId) {
  const IVillage* village = IVillage::Current();
  const Object* lot = village && Game().IsMyVillage() ? village->GetBuildingObject(buildingId) : nullptr;
  return lot ? lot->get<ICartLot>() : nullptr;
}
inline void RefreshLot(std::int32_t buildingId) {
  if (ICartLot* lot = FindLot(buildingId)) lot->UpdateCartModel();
}

}  // namespace CartScreens

}  // namespace talvora
