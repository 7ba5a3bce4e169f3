/*
 * Declares the popup for ranking rewards with its lists and rows. A row draws its ranks itself and
 * asks a subclass for the goods, while a list fills one scroll view and its subclasses choose the
 * category. The popup only switches between the two lists.
 */
#pragma once

#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/ui/community/ranking/UIRanking.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The rewards for a range of ranks: a portrait in the master ranking, goods in the weekly one.
class RankingRewardItem : public Component {
 public:
  // The index counts from 0 and only affects the background, which is enabled for odd rows.
  void Init(int index, const PlayerTables::Reward& rewardData);

 protected:
  virtual void ShowRewards(const Rewards& rewards) = 0;

 private:
  Ref<Image> ImageBack, ImageRank;
  // Init activates either this object or TextRank, never both, and sets the text of the active one
  // only.
  Ref<Object> ObjectImageRank;
  Ref<Text> TextImageRank, TextRank;

  DESCRIBE(FIELDS(ImageBack, ImageRank, ObjectImageRank, TextImageRank, TextRank))
};

class UIMasterRankingRewardItem : public RankingRewardItem {
  void ShowRewards(const Rewards& rewards) override;

  Ref<Image> ImageReward;

  DESCRIBE(INHERITS(RankingRewardItem), FIELDS(ImageReward))
};

class UIWeekRankingRewardItem : public RankingRewardItem {
  void ShowRewards(const Rewards& rewards) override;

  // Cloned once per reward. The pattern itself is never filled.
  Ref<Object> RewardPattern;  // with the children "Icon" and "Text"

  DESCRIBE(INHERITS(RankingRewardItem), FIELDS(RewardPattern))
};

// A list with all rewards of a category.
class RankingRewardRows : public ScreenPart {
 protected:
  void UpdateList(PlayerTables::RewardCategory category);

 private:
  Ref<ScrollRect> ScrollRectItems;
  Ref<Object> RowPattern;
  // The clones made by the last UpdateList, without RowPattern, so that the next call can destroy
  // them. They are runtime state and therefore not among the described fields.
  std::vector<Ref<Object>> rows_;

  DESCRIBE(FIELDS(ScrollRectItems, RowPattern))
};

class UIMasterRankingRewardList : public RankingRewardRows {
  void OnShown() override { UpdateList(PlayerTables::RewardCategory::MasterRanking); }

  DESCRIBE(INHERITS(RankingRewardRows))
};

class UIWeekRankingRewardList : public RankingRewardRows {
  // The values are the indexes that the tab strip sends and receives, so they must match the order
  // of its tabs.
  enum class Tab : std::int32_t { Today = 0, Week = 1 };

  void OnShown() override;
  void SetTab(Tab tab);

  Ref<TabStrip> Tabs;

  DESCRIBE(INHERITS(RankingRewardRows), FIELDS(Tabs))
};

class UIRankingRewardList : public Screen<UIRankingRewardList, Layer::Popup> {
 public:
  static constexpr std::string_view Path = "UI/Community/";

  // Any tab other than Master and Week hides both lists.
  void ShowRewardsOf(UIRanking::Tab tab);

 private:
  void OnClickClose() { Close(); }
  void OnClickDim() { Close(); }

  Ref<Object> MasterList, WeekList;

  DESCRIBE(FIELDS(MasterList, WeekList), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
