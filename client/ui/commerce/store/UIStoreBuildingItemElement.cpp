/*
 * Fills a card of the building store and answers presses on it. Init stores the building's row and
 * branches on whether it can be built: SetItem shows counts and a price or the stored amount,
 * SetItemDisable shows the reason for the refusal. Both set the lock that the store checks before
 * a drag. Pressing enlarges the icon and opens a tooltip, and Release undoes both.
 */
#include "client/ui/commerce/store/UIStoreBuildingItemElement.hpp"

#include "client/events/EventActionTarget.hpp"
#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/widgets/UIToolTip.hpp"
#include "engine/base/Format.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/scene/World.hpp"

namespace talvora {
namespace {

constexpr Colour LockedTint{154 / 255.0f, 134 / 255.0f, 118 / 255.0f};
constexpr Colour RefusalColour{1, 0, 0}, StoredColour{0.835f, 0.659f, 0.247f};

}  // namespace

void UIStoreBuildingItemElement::Init(const LocalData::Building& record) {
  using BuildResult = BuildingRow::BuildResult;
  // Must come first, because BuildingId() reads row_.
  row_ = record.MasterDataBuilding;
  object().get<EventActionTarget>()->Name = formatText("Store_Building_{0}", BuildingId());
  TextName->setText(TextOf(row_->Name));
  ImageExtension::ChangeSprite(*ImageIcon, row_->IconName, false);
  const BuildResult result = row_->IsBuild();
  if (result == BuildResult::Success) return SetItem(record.IsNew());
  // Each result other than Success and the level limit gets the same text, that the purchases are
  // complete.
  SetItemDisable(result == BuildResult::ErrorPlayerLevelLimit
                     ? formatText(TextOf("UI_STORE_BUILDING_LIMIT_LEVEL"), row_->GetLevelLimit())
                     : TextOf("UI_STORE_BUILDING_PURCHASE_COMPLETE"));
}

void UIStoreBuildingItemElement::SetItem(bool isNew) {
  const std::int32_t owned = Buildings().GetBuildingCount(BuildingId()),
                     stored = Buildings().GetBuildingInventoryCount(BuildingId());
  const std::int32_t allowed = BuildingRows().GetUnlockLimitCount(BuildingId(), Self().Level());
  // SetItemDisable may have hidden the count when this card showed another building.
  TextCount->object().setActive(true);
  TextCount->setText(formatText("{0}/{1}", owned, allowed));
  // Stored copies don't count against the limit, since they can still be placed. With 3 owned, 1
  // stored and 3 allowed the text says 3/3, but 2 is below 3 and the card stays unlocked. SetLock
  // has to run before the next line, which reads isLock_.
  SetLock(owned - stored >= allowed);
  ImageNew->setActive(isNew && !isLock_);
  if (stored > 0) return ShowDescription(formatText(TextOf("UI_STORE_BUILDING_SAVE_COUNT"), stored), StoredColour);

  TextDesc->object().setActive(false);
  Price->setActive(true);
  // Price and currency depend on how many are owned. With 2 owned, the card shows those of the
  // third.
  IconPriceGem->setActive(row_->GetPriceType(owned + 1) == Currency::Gem);
  IconPriceGold->setActive(row_->GetPriceType(owned + 1) == Currency::Gold);
  TextPrice->setText(ExpandMethods::ToMoneyString(row_->GetPrice(owned + 1)));
}

void UIStoreBuildingItemElement::SetItemDisable(const std::string& description) {
  TextCount->object().setActive(false);
  ImageNew->setActive(false);
  SetLock(true);
  ShowDescription(description, RefusalColour);
}

// Sets the flag and both colours together, so that a reused card loses the tint of a locked one.
void UIStoreBuildingItemElement::SetLock(bool isLock) {
  isLock_ = isLock;
  ImageIcon->setColour(isLock ? LockedTint : Colour{});
  TextName->setColour(isLock ? LockedTint : Colour{});
}

// Shows `text` in place of the price.
void UIStoreBuildingItemElement::ShowDescription(const std::string& text, Colour colour) {
  Price->setActive(false);
  TextDesc->object().setActive(true);
  TextDesc->setText(text);
  TextDesc->setColour(colour);
}

void UIStoreBuildingItemElement::onPointerDown(PointerEvent& event) {
  isPressed_ = true;
  ScaleIcon(1.2f);
  // Building time also depends on the number owned, so the tooltip shows the time for the next
  // copy.
  const std::int32_t seconds = row_->GetTime(Buildings().GetBuildingCount(BuildingId()) + 1);
  UIToolTip::ShowToolTip(TextOf(row_->Name), TextOf(row_->Text), seconds,
                         {.Position = event.position, .Space = 30, .MinWidth = 280});
}

void UIStoreBuildingItemElement::Release() {
  // Both the end of a press and disabling lead here. The flag lets the first call do the work and
  // keeps a card that wasn't pressed from hiding another card's tooltip. When the world is being
  // destroyed, tweens and tooltip are left alone.
  if (!std::exchange(isPressed_, false) || world().isBeingDestroyed()) return;
  ScaleIcon(1);
  UIToolTip::HideToolTip();
}

void UIStoreBuildingItemElement::ScaleIcon(float scale) {
  Tweens& tweens = world().service<Tweens>();
  // A quick tap releases before the 0.2 seconds of growing are over, and two running tweens would
  // fight over the scale.
  tweens.cancel(ImageIcon->object());
  tweens.play(ImageIcon->object(), Tween::scaleTo(ImageIcon->object(), Vec3(scale), 0.2f));
}

}  // namespace talvora
