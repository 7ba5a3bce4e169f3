/*
 * Declares the reusable row of the newbie quest list, which holds the quest it currently displays
 * and its index, and lets the board read both.
 */
#pragma once

#include "client/state/quests/NewbieQuestState.hpp"
#include "client/ui/framework/widgets/InfiniteScrollEx.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A newbie quest with its progress and reward.
class UINewbieQuestElement : public InfiniteScrollEx::Item {
 public:
  // Called with a new entry whenever the row is reused, so nothing about the previous quest may be
  // kept.
  void OnUpdate(int index, const InfiniteScrollEx::ItemInfo& info) override;
  void Refresh();
  // Plays the animation of a claimed quest, and returns its length in seconds.
  float Clear();

  // Code that has waited must compare this with the quest it started with, as the row may have
  // been rebound.
  const NewbieQuestState::NewbieQuestPtr& GetNewbieQuest() const { return quest_; }
  int GetIndex() const { return index_; }

 private:
  void OnClickReward();

  Ref<Image> ImageNewbieQuest, ImageClear, ImageNewbieQuestDim, ImageProgress, ImageItem;
  Ref<Object> ImageCheck, ImageRewardDim;
  Ref<Text> TextTitle, TextDesc, TextProgress, TextItemAmount, TextReward;
  Ref<Button> ButtonReward;
  // Null until the first OnUpdate. Refresh and Clear dereference it without a check, so they need
  // a bound row.
  NewbieQuestState::NewbieQuestPtr quest_;
  int index_ = 0;

  DESCRIBE(FIELDS(ImageNewbieQuest, ImageClear, ImageNewbieQuestDim, ImageProgress, ImageItem, ImageCheck,
                  ImageRewardDim, TextTitle, TextDesc, TextProgress, TextItemAmount, TextReward, ButtonReward),
           OPERATIONS(OnClickReward))
};

}  // namespace talvora
