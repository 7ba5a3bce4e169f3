/*
 * Fills in what a quest asks for and what it pays. QuestTerms pairs the required items with the
 * slots of the template in order, and each slot compares the amount needed with the amount held.
 * Rewards go through RewardSlotOf, whose index is shared by the three reward lists.
 */
#include "client/ui/home/quests/QuestTerms.hpp"

#include <algorithm>

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/kit/CostSlot.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

constexpr Colour TooFew{0.99f, 0.27f, 0.13f}, Enough{0, 1, 1};

// The indices must match the order of RewardObjects, RewardImages and RewardCountNumTexts.
// Whatever is neither gold nor experience ends up in slot 2.
std::size_t RewardSlotOf(RewardType type) { return type == RewardType::Gold ? 0 : type == RewardType::Exp ? 1 : 2; }

}  // namespace

std::int32_t RemainingSecondsOf(const QuestState::Quest& quest) {
  // Clamps before narrowing to 32 bits. With ValidAfter at 100 and the clock at 130, the result is
  // 0 and not -30.
  return static_cast<std::int32_t>(std::max<std::int64_t>(quest.ValidAfter() - Timer::Now(), 0));
}

void QuestItemSlot::Show(std::int32_t itemId, std::int32_t amount, const std::string& frameSuffix) {
  const auto item = ItemRows().GetItem(itemId);
  object().setActive(static_cast<bool>(item));
  // An unknown item leaves the slot hidden, with its old contents untouched.
  if (!item) return;
  ToolTip->InitAsItem(itemId, 0, BesideFinger, 0);
  ImageExtension::ChangeSprite(*ItemBackImage, ItemFrameOf(*item) + frameSuffix, false);
  ImageExtension::ChangeSprite(*ItemImage, item->GetResourceName(), false);
  const std::int64_t held = Items().GetItemCount(itemId);
  ItemCountNumText->setText(formatText("{0}/{1}", held, amount));
  // Holding exactly the required amount counts as enough: 3/3 gets the second colour, 2/3 the
  // first.
  ItemCountNumText->setColour(held < amount ? TooFew : Enough);
}

void QuestTerms::Show(const QuestState::Quest& quest) {
  QuestDescriptionText->setText(TextOf(quest.RequestScript));

  auto wanted = quest.ItemRequirements.begin();
  // Walks the slots, not the requirements: slots left over are hidden, and requirements beyond the
  // last slot aren't shown.
  for (const Ref<QuestItemSlot>& slot : ItemObjects) {
    if (wanted == quest.ItemRequirements.end()) {
      slot->object().setActive(false);
      continue;
    }
    slot->Show(wanted->first, wanted->second, FrameSuffix);
    ++wanted;
  }

  ShowReward({RewardType::Gold, 0, quest.RewardGold});
  ShowReward({RewardType::Exp, 0, quest.RewardExp});
  // Only the first reward item is displayed. The slot is hidden if there is none, and begin() may
  // then not be dereferenced.
  RewardObjects.at(RewardSlotOf(RewardType::Item))->setActive(!quest.RewardItems.Empty());
  if (!quest.RewardItems.Empty())
    ShowReward({RewardType::Item, quest.RewardItems.begin()->first, quest.RewardItems.begin()->second});
}

void QuestTerms::ShowReward(const Rewards::Reward& reward) {
  const std::size_t slot = RewardSlotOf(reward.RewardType);
  ImageExtension::ChangeSprite(*RewardImages.at(slot), ExpandMethods::GetSpriteName(reward), false);
  RewardCountNumTexts.at(slot)->setText(std::to_string(reward.RewardCount));
}

Vec3 QuestTerms::PositionOf(RewardType type) const { return RewardImages.at(RewardSlotOf(type))->object().position(); }

}  // namespace talvora
