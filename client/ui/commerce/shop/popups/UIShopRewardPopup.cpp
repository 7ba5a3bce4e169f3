/*
 * Fills the popups that show received goods, leaving the layout of the rewards to each popup's
 * SetData.
 */
#include "client/ui/commerce/shop/popups/UIShopRewardPopup.hpp"

#include "client/ui/commerce/shop/Shorthands.hpp"

namespace talvora {

void ShopRewardNotice::Init(std::string_view message, const Rewards& rewards, Action<> onClose) {
  closed_.SetCallback(std::move(onClose));
  SetData(rewards);
  ShowLine(*TextResult, message);
  ObjectTextMail->setActive(rewards.IsSendedMailBox());
}

void UIShopRewardPopup::SetData(const Rewards& rewards) {
  // With two rewards and three slots, the first two are filled and the third is hidden.
  for (std::size_t i = 0; i < Items.size(); ++i) {
    if (const Rewards::Reward* reward = rewards.Item(i))
      Items[i]->Show(*reward);
    else
      Items[i]->object().setActive(false);
  }
}

}  // namespace talvora
