/*
 * Fills one cell of the cart list from the cart's state and its master data. Init draws the fixed
 * parts and hands over to ShowStatus, which picks one of three views: upgrade, parking lot or
 * free. For an upgrade it starts two routines, which look the cart up again by its id as they run
 * and end once its status is no longer Upgrade. OnShown runs ShowStatus again, because the
 * routines start only while the cell is shown.
 */
#include "client/ui/carts/garage/UICartListElement.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "engine/app/App.hpp"

namespace talvora {
namespace {

constexpr const char* PlainTargetName = "UICartListElement";

bool IsBeingUpgraded(std::int16_t cartId) {
  const OwnCart* cart = Carts().GetCart(cartId);
  return cart && cart->Status() == CartStatus::Upgrade;
}

}  // namespace

void UICartListElement::Init(std::int16_t cartId, bool isSelected) {
  const OwnCart* cart = Carts().GetCart(cartId);
  const auto row = cart ? CartRows().GetCart(cart->CartMasterId) : nullptr;
  // If the cart or its row can't be found, the cell stays as it was, including the id that a tap
  // passes on.
  if (!row) return;
  cartId_ = cartId;
  ShowType(row->CartType);
  SetSprite(*ImageCart, row->CartFileName);
  TextLevel->setText(GradeLabel(cart->Level()));
  ImageSellLock->setActive(cart->Locked);
  ImageSelected->setActive(isSelected);
  ShowStatus(*cart);
}

void UICartListElement::OnShown() {
  if (const OwnCart* cart = Carts().GetCart(cartId_)) ShowStatus(*cart);
}

// Drops the suffix that ShowStatus appended, so that a hidden cell goes by the plain name.
void UICartListElement::OnHidden() {
  if (ActionTarget) ActionTarget->Name = PlainTargetName;
}

void UICartListElement::ShowType(CartType type) {
  const auto show = [this](const char* frame, const char* key, Colour outline) {
    SetSprite(*ImageBG, frame);
    TextType->setText(TextOf(key));
    SetOutlineColour(*TextType, outline);
  };
  if (type == CartType::Battle)
    show("Common_ItemSlot_Purple", "MASTERDATA_CART_TYPE_BATTLE", {0.36f, 0.2f, 0.52f});
  else if (type == CartType::Collect)
    show("Common_ItemSlot_Green", "MASTERDATA_CART_TYPE_COLLECT", {0.16f, 0.42f, 0.2f});
  else
    show("Common_ItemSlot_Blue", "MASTERDATA_CART_TYPE_STANDARD", {0.16f, 0.3f, 0.55f});
}

void UICartListElement::ShowStatus(const OwnCart& cart) {
  // ShowStatus runs from both Init and OnShown. Without this, a second UpdateTime would write to
  // the same text as the first.
  stopRoutines(*this);
  const bool isInWorkshop = IsInWorkshop(cart);
  const auto* lot = isInWorkshop ? nullptr : Buildings().GetOwnBuilding(cart.ParkingLotBuildingUID);
  ImageUpgrade->setActive(isInWorkshop);
  EffectUpgrade->setActive(false);
  ImageDeployed->setActive(lot != nullptr);
  ActionTarget->Name = PlainTargetName;
  if (isInWorkshop) {
    if (!IsShown()) return;
    start(*this, UpdateTime());
    start(*this, PlayHammering());
  } else if (lot) {
    const bool isAway = cart.Status() == CartStatus::AutoPlay;
    TextDeployed->setText(formatText(TextOf("MASTERDATA_CART_DEPLOYED_AT"), lot->BuildIndex));
    TextStatus->setText(TextOf(isAway ? "MASTERDATA_CART_AUTOPLAYING" : "MASTERDATA_CART_DEPLOYED"));
    // A lot with BuildIndex 3 gives "UICartListElement_3".
    ActionTarget->Name += formatText("_{0}", lot->BuildIndex);
  } else {
    ActionTarget->Name += "_Free";
  }
}

// Shows the remaining time of the upgrade. The colon between the numbers blinks once a second.
Routine UICartListElement::UpdateTime() {
  constexpr int TicksWithColon = 5;
  TextUpgrade->setFontSize(upgradeFontSize_);
  std::int64_t remain = -1;
  for (int tick = 0; IsBeingUpgraded(cartId_); ++tick) {
    const std::int64_t now = Carts().GetCart(cartId_)->GetUpgradeRemainTime();
    // A new value restarts the count, so the colon shows for the first five ticks of each value
    // and is a space until the next change.
    if (std::exchange(remain, now) != now) tick = 0;
    // From one hour up the text shows hours and minutes, below that minutes and seconds: 3725
    // gives 01:02, and 125 gives 02:05.
    const std::int64_t units = remain >= 3600 ? remain / 60 : remain;
    TextUpgrade->setText(formatText(tick < TicksWithColon ? "{0:00}:{1:00}" : "{0:00} {1:00}", units / 60, units % 60));
    co_await forSeconds(CartTimerTick);
  }
  // Reached when the status changes, not when the time gets to zero. The larger text is why the
  // routine sets the font size at its start.
  TextUpgrade->setFontSize(TextUpgradeCompleteFontSize);
  TextUpgrade->setText(TextOf("COMPLETE"));
}

// Shows sparks and plays two knocks every 5 to 10 seconds.
Routine UICartListElement::PlayHammering() {
  constexpr float BetweenKnocks = 0.8f;
  for (float waited = 0;; waited = BetweenKnocks) {
    // Later rounds subtract the pause already spent between the knocks, so a draw of 7 seconds
    // waits 6.2 and the rounds still start 7 seconds apart.
    co_await forSeconds(App::current().random().range(5.0f, 10.0f) - waited);
    if (!IsBeingUpgraded(cartId_)) co_return;
    // The effect is left active after each round, so it is switched off first to make it start
    // over.
    EffectUpgrade->setActive(false);
    EffectUpgrade->setActive(true);
    PlayClip(SoundClip::EffectBoosterOn);
    co_await forSeconds(BetweenKnocks);
    PlayClip(SoundClip::EffectBoosterOn);
  }
}

}  // namespace talvora
