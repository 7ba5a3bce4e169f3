/*
 * Declares one result screen with its contents and logic, and three variants that share it. The
 * non-template base holds the fields and Init(), a template layer adds the popup layer, policy and
 * opening animation, and the final classes give each variant its own screen type. Callers fill a
 * variant through Init(), and both ways of closing it lead to the same stored answer.
 */
#pragma once

#include <vector>

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows the result of a fight: stars, time and rewards, or a defeat. MonsterGroup credits the rewards.
class BattleResultScreen : public ScreenBase {
 public:
  static constexpr std::string_view Path = "UI/World/";
  using Rewards = std::vector<BattlefieldState::MapObjectMonsterGroup::BattleReward>;

  // Shows a defeat if `battleRewardList` is null.
  void Init(std::int32_t rank, std::int32_t rewardStarBottleStarCount, std::int32_t elapsedSecond,
            std::int32_t maxRankRequiredSecond, const Rewards* battleRewardList, Action<> onCloseCallback);
  void OnClickClose() { CloseAndAnswer(answer_); }
  // A tap on the dimmed background counts as a click on the close button.
  void OnClickDim() { OnClickClose(); }

 private:
  void OnHidden() override;
  void ShowRewards(const Rewards& rewards);
  Routine ShowStars(std::int32_t rank);

  // After Init() exactly one of WinView and LoseView is active.
  Ref<Object> WinView, LoseView, WinEffectParentTransform;
  std::vector<Ref<Object>> RewardSlots;  // each has the children "Icon" and "Count"
  std::vector<Ref<Image>> RankStarImages;
  Ref<Text> RewardStarCountText;
  Ref<MultiLanguageText> RankElapsedTimeText, MaxRankRequiredTimeText;

  // Pooled effects that this screen must give back when it is hidden.
  std::vector<Ref<Object>> effects_;
  // Kept so that a repeated Init() can stop the earlier star sequence.
  RoutineHandle stars_;
  // Holds the callback from Init() until the screen is closed.
  Answer<> answer_{*this};

  DESCRIBE(FIELDS(WinView, LoseView, WinEffectParentTransform, RewardSlots, RankStarImages, RewardStarCountText,
                  RankElapsedTimeText, MaxRankRequiredTimeText),
           OPERATIONS(OnClickClose, OnClickDim))
};

// Takes the final class as T, so that Screen is instantiated separately for each variant, while
// all of them inherit the same BattleResultScreen.
template <class T>
class BattleResultOf : public Screen<T, Layer::Popup, BattleResultScreen> {
 public:
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Map};
  static UIShow DefaultShow() { return {.dim = UIDimType::Full, .anim = UIAnimationType::PopScale}; }
};

// The three result screens differ only in their templates.
class UIBattleResult : public BattleResultOf<UIBattleResult> {
  // The variant adds no fields of its own, so it only refers to the base's description.
  DESCRIBE(INHERITS(BattleResultScreen))
};
class UIBattleResultBoss : public BattleResultOf<UIBattleResultBoss> {
  DESCRIBE(INHERITS(BattleResultScreen))
};
class UIBattleResultDungeon : public BattleResultOf<UIBattleResultDungeon> {
  DESCRIBE(INHERITS(BattleResultScreen))
};

}  // namespace talvora
