/*
 * Declares the list entry that the level-up popup fills for each row its list asks for.
 */
#pragma once

#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "client/ui/home/levelup/UserLevelUpReward.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// An entry in the list of the level-up popup.
class UIUserLevelRewardElement : public Component {
 public:
  // Writes to the widgets below without checking them, so they must all be assigned before the
  // first call. Can be called again for another reward.
  void Init(const UserLevelUpReward& reward);

 private:
  Ref<Image> RewardImage;
  Ref<Text> RewardName, LimitText;
  Ref<Object> NewMark, LevelUpMark, LimitMark;
  Ref<UIToolTipController> ToolTip;

  DESCRIBE(FIELDS(RewardImage, RewardName, LimitText, NewMark, LevelUpMark, LimitMark, ToolTip))
};

}  // namespace talvora
