/*
 * Draws one quest in a row that the scrolling list reuses. OnUpdate binds the row to a quest, and
 * Refresh derives everything visible from that quest's current state. A tap is passed to the
 * board, which decides on the claim, scrolls to the row and then calls Clear for the animation.
 */
#include "client/ui/home/quests/UINewbieQuestElement.hpp"

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "client/ui/home/quests/UINewbieQuest.hpp"
#include "engine/base/Format.hpp"
#include "engine/flow/Tween.hpp"

namespace talvora {

void UINewbieQuestElement::OnUpdate(int index, const InfiniteScrollEx::ItemInfo& info) {
  index_ = index;
  // The entry must hold exactly this pointer type, as the board's list does; any_cast throws
  // otherwise.
  quest_ = std::any_cast<NewbieQuestState::NewbieQuestPtr>(info);
  Refresh();
}

void UINewbieQuestElement::Refresh() {
  const auto& row = quest_->MasterDataNewbieQuest();
  const std::int32_t target = row.TargetValue, value = quest_->CurrentValue();
  ImageExtension::ChangeSprite(*ImageNewbieQuest, row.IconName, false);
  TextTitle->setText(TextOf(row.Title));
  TextDesc->setText(formatText(TextOf(row.Desc), target));
  // A target of 0 would divide by zero, and shows an empty bar instead. A value of 2 with a target
  // of 5 fills it to 0.4.
  ImageProgress->setFillAmount(target > 0 ? static_cast<float>(value) / static_cast<float>(target) : 0);
  TextProgress->setText(formatText("{0}/{1}", value, target));
  ImageExtension::ChangeSprite(*ImageItem, ExpandMethods::GetSpriteName(row.RewardType, row.RewardId), false);
  TextItemAmount->setText(ExpandMethods::ToMoneyString(row.RewardCount));

  // A claim that is still under way already counts as claimed, which disables the button at once.
  // Each quest is thus in one of three states: claimed, ready, or unfinished, where only the
  // reward is dimmed.
  const bool isClaimed = quest_->Received() || quest_->willReceived();
  const bool isReady = !isClaimed && quest_->IsCompleted();
  ImageNewbieQuestDim->object().setActive(isClaimed);
  ImageClear->object().setActive(isClaimed);
  ImageCheck->setActive(isReady);
  ButtonReward->setInteractable(isReady, isClaimed ? "the reward is claimed already" : "the goal isn't reached");
  ImageRewardDim->setActive(!isClaimed && !isReady);
  TextReward->setText(TextOf(isReady ? "NEWBIE_QUEST_RECEIVE" : "NEWBIE_QUEST_REWARD"));
}

float UINewbieQuestElement::Clear() {
  // Has to come first: it activates the dimming and the stamp, which the fade below only makes
  // more or less opaque.
  Refresh();
  if (quest_->willReceived()) {
    const auto fade = [this](float alpha) {
      ImageNewbieQuestDim->setOpacity(alpha);
      ImageClear->setOpacity(alpha);
    };
    // Makes both invisible right away, so that they don't appear at full opacity before the tween
    // sets its first value.
    fade(0);
    world().service<Tweens>().play(object(), Tween::value(0.0f, 1.0f, UIEffects::StampSeconds, fade));
  }
  // Play the effect on the board, because the row may soon show another quest.
  Object& board = object().getInParents<UINewbieQuest>()->object();
  return UIEffects::PlayClaimEffect(board, ImageClear->object().position(), ImageCheck->isActiveSelf());
}

void UINewbieQuestElement::OnClickReward() {
  // The board gets this row itself, since it needs the quest, the position and the index.
  if (ScreenPart::AcceptsTap(object())) object().getInParents<UINewbieQuest>()->OnClickNewbieQuest(*this);
}

}  // namespace talvora
