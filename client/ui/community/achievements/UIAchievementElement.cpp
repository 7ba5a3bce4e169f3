/*
 * Shows one achievement in a reusable list row and plays the effect of claiming it. OnUpdate gives
 * the row a serial, looks the achievement up and refreshes its texts, rewards and button. A tap
 * goes to UIAchievement, which makes the claim and then calls Clear. Clear redraws the row, plays
 * the effect and, after a delay, refreshes the achievement and reports its serial, without relying
 * on the row still showing it.
 */
#include "client/ui/community/achievements/UIAchievementElement.hpp"

#include "client/foundation/time/UpdateEventManager.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/ui/community/achievements/UIAchievement.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "engine/flow/Tween.hpp"

namespace talvora {
namespace {

// Indexed by AchievementSubType.
constexpr const char* SubTypeIcons[]{"None",    "Make",   "Quest", "Build", "Bird",   "Piggy",
                                     "Explore", "Battle", "Cart",  "Gold",  "Social", "Strong"};

void ShowRewardInSlot(Object& slot, const Rewards::Reward& reward) {
  // A slot without a reward is hidden and its old icon and count are left as they are.
  slot.setActive(reward.RewardType != RewardType::None);
  if (!slot.isActiveSelf()) return;
  SetSprite(*slot.child("Icon")->get<Image>(), ExpandMethods::GetSpriteName(reward));
  UIExtension::SetText(*slot.child("Count"), ToMoneyString(reward.RewardCount));
}

}  // namespace

void UIAchievementElement::OnUpdate(int index, const InfiniteScrollEx::ItemInfo& info) {
  index_ = index;
  const auto serial = std::any_cast<std::int32_t>(info);
  // A row given another serial must drop the stamp's fade of the former achievement and get back
  // full opacity. With the same serial the fade keeps running, so refreshing the list during a
  // claim doesn't cut it short.
  if (std::exchange(serial_, serial) != serial) {
    world().service<Tweens>().cancel(object());
    SetStampOpacity(1);
  }
  if (const auto achievement = Achievements().GetAchievementWithSieral(serial_)) {
    RefreshInfo(*achievement);
    RefreshButton(*achievement);
  }
}

void UIAchievementElement::RefreshInfo(const Achievement& achievement) {
  const auto subType = static_cast<std::size_t>(achievement.SubType());
  // A value outside the twelve names uses index 0, giving "Achievement_None". A negative one
  // becomes a huge unsigned number and ends up there too.
  SetSprite(*ImageAchieve, std::string("Achievement_") + SubTypeIcons[subType < std::size(SubTypeIcons) ? subType : 0]);
  ImageNew->setActive(achievement.isNew() && !achievement.isCompleted());
  TextTitle->setText(achievement.Title());
  TextDesc->setText(formatText(achievement.Desc(), achievement.RequirmentAmount()));
  ImageProgress->setFillAmount(achievement.Progress());
  TextProgress->setText(formatText("{0}/{1}", achievement.CurrentAmount(), achievement.RequirmentAmount()));
  ShowRewardInSlot(*Item1, achievement.Reward1());
  ShowRewardInSlot(*Item2, achievement.Reward2());
}

void UIAchievementElement::RefreshButton(const Achievement& achievement) {
  // A pending claim counts as claimed, so the stamp can appear while the effect plays.
  const bool isClaimed = achievement.isReceived() || achievement.willReceive();
  const bool isClaimable = achievement.IsReceivable();
  ImageAchievementDim->object().setActive(isClaimed);
  ImageClear->object().setActive(isClaimed);
  ButtonAchievement->setInteractable(isClaimable,
                                     isClaimed ? "the reward is claimed already" : "the goal isn't reached");
  ImageCheck->setActive(isClaimable);
  // Dims the rewards while the goal isn't reached. A claimable row has the check mark instead, and
  // a claimed one the stamp and the dimmed row.
  ImageRewardDim->setActive(!isClaimed && !isClaimable);
  TextReward->setText(TextOf(isClaimable ? "ACHIEVEMENT_RECEIVE" : "ACHIEVEMENT_REWARD"));
}

void UIAchievementElement::SetStampOpacity(float opacity) {
  ImageAchievementDim->setOpacity(opacity);
  ImageClear->setOpacity(opacity);
}

void UIAchievementElement::Clear(Action<std::int32_t> onComplete) {
  const auto achievement = Achievements().GetAchievementWithSieral(serial_);
  if (!achievement) return;
  const bool goesOn = !achievement->willReceive();  // the achievement has another step
  if (!goesOn) {
    // RefreshButton below activates the stamp, which would flash at full opacity if it weren't
    // made transparent first.
    SetStampOpacity(0);
    world().service<Tweens>().play(object(), Tween::value(0.0f, 1.0f, UIEffects::StampSeconds,
                                                          [this](float opacity) { SetStampOpacity(opacity); }));
  }
  RefreshInfo(*achievement);
  RefreshButton(*achievement);
  // Captures the serial and not the row, since the row may show another achievement by the time
  // this runs. If the achievement is gone by then, the callback is still called.
  const auto finish = [serial = serial_, onComplete] {
    if (const auto achievement = Achievements().GetAchievementWithSieral(serial)) achievement->Refresh();
    onComplete(serial);
  };
  // Play the effect on the screen, because the row may soon show another achievement.
  Object& screen = object().getInParents<UIAchievement>()->object();
  // True when the next step's goal is reached already, so that the effect can take account of
  // another claim.
  const bool canClaimNext = goesOn && achievement->isCompleted();
  // PlayClaimEffect starts the effect and returns the delay after which `finish` runs.
  UpdateEventManager::Instance().ExecuteAfterTime(
      {NoOwner, finish}, UIEffects::PlayClaimEffect(screen, ButtonAchievement->object().position(), canClaimNext));
}

void UIAchievementElement::OnClickClaim() {
  if (ScreenPart::AcceptsTap(object())) object().getInParents<UIAchievement>()->OnClickAchievement(*this);
}

}  // namespace talvora
