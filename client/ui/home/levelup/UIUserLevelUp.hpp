#pragma once

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "client/ui/home/levelup/UserLevelUpReward.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Celebrates the player's new level, and lists what it unlocks.
class UIUserLevelUp : public Screen<UIUserLevelUp, Layer::Popup> {
 public:
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Any};

  // Shows a new level. If the popup is already open, shows the level after the player has confirmed the current one.
  static void Announce(std::int32_t level);
  // Shows the next level that the player hasn't confirmed yet. Call after each change of map, which closes the popup.
  static void ShowNextWaitingLevel();

 private:
  void OnHidden() override;
  void SetData(std::int32_t level);
  void ShowOpenedMap(std::int32_t level);
  void ShowRewards(std::int32_t level);
  void OnClickOK();
  void OnClickDim() { OnClickOK(); }

  Ref<Text> LevelText, MapOpenText;
  Ref<MultiLanguageText> DescriptionText;
  Ref<Object> MapOpenRewardObject, EffectParent;
  Ref<ScrollRect> Scroll;
  Ref<InfiniteScroll> List;

  Ref<Object> effect_;

  DESCRIBE(FIELDS(LevelText, MapOpenText, DescriptionText, MapOpenRewardObject, EffectParent, Scroll, List),
           OPERATIONS(OnClickOK, OnClickDim))
};

}  // namespace talvora
