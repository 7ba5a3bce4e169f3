/*
 * Fills the result popup and plays its star sequence. A null reward list selects the defeat view
 * and ends Init() early; otherwise rewards and times are set at once, and a routine stamps the
 * stars after Init() has returned. Effects from both steps gather in one list, which OnHidden()
 * hands back to the pool.
 */
#include "client/battle/ui/UIBattleResult.hpp"

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "engine/flow/Tween.hpp"

namespace talvora {

void BattleResultScreen::Init(std::int32_t rank, std::int32_t rewardStarBottleStarCount, std::int32_t elapsedSecond,
                              std::int32_t maxRankRequiredSecond, const Rewards* battleRewardList,
                              Action<> onCloseCallback) {
  // Set before the early return below, so that closing a defeat also reaches the caller.
  answer_.SetCallback(std::move(onCloseCallback));
  WinView->setActive(battleRewardList != nullptr);
  LoseView->setActive(battleRewardList == nullptr);
  if (!battleRewardList) return;

  ShowRewards(*battleRewardList);
  RewardStarCountText->setText(std::to_string(rewardStarBottleStarCount));
  RewardStarCountText->object().parent()->setActive(rewardStarBottleStarCount > 0);  // 0 if the star bottle is full
  // Hide times of more than an hour, because the clock of a monster camp keeps running while nobody is fighting.
  constexpr std::int32_t LongestFight = 3600;
  // 3599 seconds still appear, as 59 and 59; from 3600 on the time is hidden.
  RankElapsedTimeText->object().setActive(elapsedSecond < LongestFight);
  RankElapsedTimeText->Refresh({elapsedSecond / 60, elapsedSecond % 60});
  MaxRankRequiredTimeText->Refresh({maxRankRequiredSecond / 60, maxRankRequiredSecond % 60});
  effects_.push_back(UIEffects::Show("Effect/UIeffect/fx_reward", *WinEffectParentTransform));
  // Ends a sequence that is still running, since two routines would switch the same stars.
  stars_.stop();
  stars_ = start(*this, ShowStars(rank));
}

void BattleResultScreen::ShowRewards(const Rewards& rewards) {
  for (std::size_t i = 0; i < RewardSlots.size(); ++i) {
    Object& slot = *RewardSlots[i];
    // Slots without a reward are hidden, and rewards beyond the last slot aren't displayed.
    slot.setActive(i < rewards.size());
    if (i >= rewards.size()) continue;
    SetSprite(*slot.child("Icon")->get<Image>(),
              ExpandMethods::GetSpriteName(rewards[i].RewardType, rewards[i].RewardItemId));
    slot.child("Count")->get<Text>()->setText(std::to_string(rewards[i].RewardCount));
  }
}

// Shows the stars one after another, each shrinking into place.
Routine BattleResultScreen::ShowStars(std::int32_t rank) {
  // Each star settles in 0.35 seconds, before the next pause of 0.5 is over. A rank of 3 stamps
  // stars at about 0.5, 1 and 1.5 seconds.
  constexpr float Pause = 0.5f, StampSeconds = 0.35f, FirstScale = 2.4f;
  for (const auto& star : RankStarImages) star->object().setActive(false);
  // The number of images caps the rank, and a rank of 0 leaves all stars off.
  for (std::int32_t i = 0; i < rank && i < std::ssize(RankStarImages); ++i) {
    co_await forSeconds(Pause);
    Object& star = RankStarImages[static_cast<std::size_t>(i)]->object();
    star.setActive(true);
    star.setLocalScale(Vec3(FirstScale));
    world().service<Tweens>().play(star, Tween::scaleTo(star, Vec3(1), StampSeconds).with(Ease::OutBack));
    effects_.push_back(UIEffects::Show("Effect/UIeffect/fx_win_star_reward", star));
    PlayClip(SoundClip::EffectEventStarGet);
  }
}

void BattleResultScreen::OnHidden() {
  // The exchange empties the list first, so no effect can be returned twice.
  for (Ref<Object>& effect : std::exchange(effects_, {})) ReturnToPool(effect);
}

}  // namespace talvora
