/*
 * Shows rewards both as a strip of pictures, with an entry per reward, and as a text of totals,
 * then runs the caller's callback when the player confirms. Init has to come first, because it
 * stores that callback.
 */
#include "client/ui/home/world/popups/UIMinimapWhistleRewardPopup.hpp"

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/GoodsTexts.hpp"

namespace talvora {
namespace {

// Sums up gems, gold and all other rewards, with a line for each. The lines are in the order of `rewards`.
std::string SummaryOf(const Rewards& rewards) {
  Rewards totals;
  for (const Rewards::Reward& reward : rewards) {
    const bool isMoney = reward.RewardType == RewardType::Gem || reward.RewardType == RewardType::Gold;
    // All that isn't gems or gold is added as Item with id 0, so different items share one total:
    // 5 gold, 2 of one item and 3 of another give two lines, gold 5 and items 5.
    totals.Add(isMoney ? reward.RewardType : RewardType::Item, 0, reward.RewardCount);
  }
  std::string summary;
  for (const Rewards::Reward& total : totals) {
    if (!summary.empty()) summary += "\r\n";
    summary += total.RewardType == RewardType::Item
                   ? formatText(TextOf("PIGGY_WHISTLE_RESULT"), total.RewardCount)
                   : formatText(TextOf("PIGGY_WHISTLE_RESULT_2"), ExpandMethods::GetString(total.RewardType, 0),
                                total.RewardCount);
  }
  return summary;
}

}  // namespace

void UIMinimapWhistleRewardPopup::Init(const Rewards& rewards, bool sendedMailBox, Action<> callback) {
  callback_ = std::move(callback);
  std::vector<RewardStrip::Entry> entries;
  for (const Rewards::Reward& reward : rewards)
    entries.push_back({ExpandMethods::GetSpriteName(reward), reward.RewardCount});
  Slots->Show(entries);
  WhistleResultText->setText(SummaryOf(rewards));
  SendedToMailBoxText->object().setActive(sendedMailBox);
  SendedToMailBoxText->Change(rewards.Count() == 1 ? "COMMON_REWARD_POPUP_MAILBOX_MESSAGE_1"
                                                   : "COMMON_REWARD_POPUP_MAILBOX_MESSAGE_2");
}

void UIMinimapWhistleRewardPopup::OnClickConfirm() {
  // The member is emptied before the callback runs, so a callback that opens this popup again can
  // store a new one without it being overwritten.
  const Action<> callback = std::exchange(callback_, nullptr);
  ReturnToPool(object());
  callback();
}

}  // namespace talvora
