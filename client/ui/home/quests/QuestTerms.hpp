#pragma once

#include <string>
#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Returns the seconds until the quest becomes available, or 0 if it already is.
std::int32_t RemainingSecondsOf(const QuestState::Quest& quest);

// An item that a quest requires, and how many of it the player has.
class QuestItemSlot : public Component {
 public:
  void Show(std::int32_t itemId, std::int32_t amount, const std::string& frameSuffix);

 private:
  Ref<Image> ItemBackImage, ItemImage;
  Ref<Text> ItemCountNumText;
  Ref<UIToolTipController> ToolTip;

  DESCRIBE(FIELDS(ItemBackImage, ItemImage, ItemCountNumText, ToolTip))
};

// The requirements and rewards of a quest, on the quest board or in a character's offer.
class QuestTerms : public Component {
 public:
  void Show(const QuestState::Quest& quest);
  // Returns the world position of the icon for this reward.
  Vec3 PositionOf(RewardType type) const;

 private:
  void ShowReward(const Rewards::Reward& reward);

  std::string FrameSuffix;  // suffix of the item frames' sprites: "_D" for dark ones
  Ref<Text> QuestDescriptionText;
  std::vector<Ref<QuestItemSlot>> ItemObjects;
  // For gold, experience and any other reward, in this order.
  std::vector<Ref<Object>> RewardObjects;
  std::vector<Ref<Image>> RewardImages;
  std::vector<Ref<Text>> RewardCountNumTexts;

  DESCRIBE(FIELDS(FrameSuffix, QuestDescriptionText, ItemObjects, RewardObjects, RewardImages, RewardCountNumTexts))
};

}  // namespace talvora
