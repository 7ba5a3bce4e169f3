/*
 * Fills the reward slots and the text below them. The longer Init does the work: it hides unused
 * slots, gives each used one a picture and a count, and builds the text from the caller's words or
 * from one sentence per reward. The Init with a title runs it first and adds the title afterwards.
 * An effect is held in effect_ until the popup is hidden.
 */
#include "client/ui/framework/rewards/UICommonRewardPopup.hpp"

#include <algorithm>
#include <utility>

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

// Returns null for a type without a sentence. FormatReward then returns an empty string, so such a
// reward is shown by its slot alone.
const char* GetRewardTextKey(RewardType type) {
  switch (type) {
    case RewardType::Gem:
    case RewardType::Gold:
    case RewardType::Item:
    case RewardType::Deco:
    case RewardType::Cart:
      return "COMMON_REWARD_POPUP_MESSAGE_1";
    case RewardType::PiggyDropTable:
    case RewardType::Piggy:
    case RewardType::Unit:
      return "COMMON_REWARD_POPUP_MESSAGE_2";
    case RewardType::Exp:
      return "COMMON_REWARD_POPUP_MESSAGE_3";
    case RewardType::FriendPoint:
      return "COMMON_REWARD_POPUP_MESSAGE_4";
    default:
      return nullptr;
  }
}

std::string FormatReward(const Rewards::Reward& reward) {
  const char* key = GetRewardTextKey(reward.RewardType);
  if (!key) return "";
  return formatText(TextOf(key), ExpandMethods::GetString(reward.RewardType, reward.RewardId), reward.RewardCount);
}

}  // namespace

void UICommonRewardPopup::Init(std::string_view title, const Rewards& rewards, Action<> closeCallback) {
  Init(rewards, "", true, true, std::move(closeCallback));
  // Must come after the other Init, which clears the title.
  SetTitle(title);
}

void UICommonRewardPopup::Init(const Rewards& rewards, std::string_view textContent, bool isShowCount,
                               bool isShowShadow, Action<> closeCallback) {
  answer_.SetCallback(std::move(closeCallback));
  SetTitle("");
  // The same place indexes RewardObjects, RewardImages and RewardCountNumTexts, so the last two
  // need an entry for each slot that is used.
  const std::size_t count = std::min(rewards.Count(), RewardObjects.size());
  std::string text(textContent);
  for (std::size_t i = 0; i < RewardObjects.size(); ++i) {
    RewardObjects[i]->setActive(i < count);
    if (i >= count) continue;
    ShowReward(i, *rewards.Item(i), isShowCount, isShowShadow);
    // Tests the parameter and not `text`, which is no longer empty after the first reward. Two
    // rewards give "first\r\nsecond".
    if (textContent.empty()) text += (i > 0 ? "\r\n" : "") + FormatReward(*rewards.Item(i));
  }
  // Added to the caller's text as well as to the generated list. `count` is the number of used
  // slots, so the first message appears for exactly one.
  if (rewards.IsSendedMailBox()) {
    text += "\r\n\r\n<color=#FF0000>" +
            TextOf(count == 1 ? "COMMON_REWARD_POPUP_MAILBOX_MESSAGE_1" : "COMMON_REWARD_POPUP_MAILBOX_MESSAGE_2") +
            "</color>";
  }
  ContentsText->setText(text);
  // If Init is called again while an effect is held, that effect stays and no second one is
  // started.
  if (!effect_ && EffectParent) effect_ = UIEffects::Show("Effect/UIeffect/fx_reward", *EffectParent);
}

void UICommonRewardPopup::SetTitle(std::string_view title) {
  TitleObject->setActive(!title.empty());
  TitleText->setText(title);
}

void UICommonRewardPopup::ShowReward(std::size_t place, const Rewards::Reward& reward, bool isShowCount,
                                     bool isShowShadow) {
  if (Object* shadow = RewardObjects[place]->child("ImageShadow")) shadow->setActive(isShowShadow);
  ImageExtension::ChangeSprite(*RewardImages[place], ExpandMethods::GetSpriteName(reward), false);
  RewardCountNumTexts[place]->object().setActive(isShowCount);
  RewardCountNumTexts[place]->setText(std::to_string(reward.RewardCount));
}

void UICommonRewardPopup::OnHidden() { ReturnToPool(effect_); }

}  // namespace talvora
