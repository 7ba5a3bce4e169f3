#pragma once

#include <string>
#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Seconds until it opens; 0 once it has.
std::int32_t RemainTimeOf(const QuestState::Quest& quest);

// One thing that a quest asks for, and how many of it the player has.
class QuestItemSlot : public Component {
 public:
  void Show(std::int32_t itemId, std::int32_t amount, const std::string& frameSuffix);

 private:
  Ref<Image> ItemBackImage, ItemImage;
  Ref<Text> ItemCountNumText;
  Ref<UIToolTipController> ToolTip;

  DESCRIBE(FIELDS(ItemBackImage, ItemImage, ItemCountNumText, ToolTip))
};

// What a quest asks for and what it gives, on the board and in a character's offer.
class QuestTerms : public Component {
 public:
  void Show(const QuestState::Quest& quest);
  // Where that kind of reward is shown, in the UI's world.
  Vec3 PlaceOf(RewardType type) const;

 private:
  void ShowReward(const Rewards::Reward& reward);

  std::string FrameSuffix;  // of the items' frames: "_D" for the dark ones
  Ref<Text> QuestDescriptionText;
  std::vector<Ref<QuestItemSlot>> ItemObjects;
  // Gold, experience, and the present.
  std::vector<Ref<Object>> RewardObjects;
  std::vector<Ref<Image>> RewardImages;
  std::vector<Ref<Text>> RewardCountNumTexts;

  DESCRIBE(FIELDS(FrameSuffix, QuestDescriptionText, ItemObjects, RewardObjects, RewardImages, RewardCountNumTexts))
};

}  // namespace talvora
