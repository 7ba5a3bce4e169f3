/*
 * Supplies the terms button, reward slot and reward list used by the shop popups. SetData replaces
 * the old rows with one clone of the template for each reward, then holds scrolling still for half
 * a second. Clear runs before each refill and when the list is hidden.
 */
#include "client/ui/commerce/shop/popups/ShopPopupParts.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/ui/framework/core/WebViews.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

void ShopTerms::ShowIfRequired(bool applies) {
  object().setActive(applies && KIVOControlManager::Instance().GetCountryCode() == "KR");
}

void ShopTerms::OnClickTerm() {
  PlayClip(SoundClip::EffectUiButtonReaction);
  Utils::ShowTermView();
}

void ShopRewardSlot::Show(const Rewards::Reward& reward) {
  object().setActive(true);
  SetSprite(*ImageIcon, ExpandMethods::GetSpriteName(reward));
  TextCount->setText(ToMoneyString(reward.RewardCount));
  ImageBonus->setActive(reward.IsSendedMailBox());
}

const std::vector<Ref<ShopRewardSlot>>& ShopRewardList::SetData(const Rewards& rewards) {
  Clear();
  for (const Rewards::Reward& reward : rewards) {
    Object& row = world().clone(ObjectItem->object(), ObjectItem->object().parent());
    // Show also activates the clone, which is needed because the template is hidden.
    items_.emplace_back(row.get<ShopRewardSlot>())->Show(reward);
  }
  start(*this, DisableScrollingBriefly());
  return items_;
}

void ShopRewardList::Clear() {
  // Empties items_ before destroying anything, so the list never holds rows that are being
  // removed.
  for (const Ref<ShopRewardSlot>& row : std::exchange(items_, {})) {
    if (!row) continue;
    row->object().setActive(false);
    row->object().destroy();
  }
}

// Disables scrolling while the popup opens, because the changing scale would make the list scroll.
Routine ShopRewardList::DisableScrollingBriefly() {
  Scroll->setEnabled(false);
  // A refilled list starts at its first reward again.
  Scroll->content()->setAnchoredPosition(Vec2(0));
  co_await forSeconds(0.5f);
  Scroll->setEnabled(true);
}

}  // namespace talvora
