/*
 * Fills the lists of the ranking reward popup with rows cloned from patterns in the template.
 * UpdateList discards the old rows, clones one for each reward of the category and calls Init on
 * it. Init fills the rank part, then leaves the goods to the subclass's ShowRewards. The weekly
 * list picks its category by tab, and ShowRewardsOf decides which of the two lists is active.
 */
#include "client/ui/community/ranking/UIRankingRewardList.hpp"

#include "client/masterdata/GoodsTexts.hpp"
#include "client/ui/community/Shorthands.hpp"
#include "client/ui/community/people/UIProfileImage.hpp"
#include "client/ui/community/ranking/Ranks.hpp"

namespace talvora {
namespace {

// Empty if the type of the row is unknown.
std::string RankRangeText(const PlayerTables::Reward& row) {
  // A row of type 2 with Start 4 and End 10 puts both numbers into its text, while type 1 reads
  // Start alone.
  constexpr std::int32_t OnePlace = 1, Places = 2, Percentages = 3;
  switch (row.Type) {
    case OnePlace:
      return formatText(TextOf("RANKING_RANK_NUMBER"), row.Start);
    case Places:
      return formatText(TextOf("RANKING_RANK_NUMBERS"), row.Start, row.End);
    case Percentages:
      return formatText(TextOf("RANKING_RANK_NUMBERS_PER"), row.Start, row.End);
    default:
      return "";
  }
}

// Activates the copy explicitly, so the pattern itself can stay inactive.
Object& CloneAsSibling(const Object& pattern) {
  Object& copy = pattern.world().clone(pattern, pattern.parent());
  copy.setActive(true);
  return copy;
}

}  // namespace

void RankingRewardItem::Init(int index, const PlayerTables::Reward& rewardData) {
  ImageBack->setEnabled(index % 2 == 1);
  // End alone decides, so a range that begins within the medal ranks but ends after
  // LastRankWithMedal gets text instead of a medal.
  const bool hasMedal = rewardData.End <= LastRankWithMedal;
  ObjectImageRank->setActive(hasMedal);
  TextRank->object().setActive(!hasMedal);
  if (hasMedal) {
    SetSprite(*ImageRank, MedalSpriteOf(rewardData.End));
    TextImageRank->setText(formatText(TextOf("RANKING_RANK_NUMBER"), rewardData.End));
  } else {
    TextRank->setText(RankRangeText(rewardData));
  }
  ShowRewards(rewardData.RewardItems);
}

void UIMasterRankingRewardItem::ShowRewards(const Rewards& rewards) {
  // Only the first reward is shown. An empty list passes the id 0.
  ShowPlayerIcon(*ImageReward, rewards.Item(0) ? rewards.Item(0)->RewardId : 0);
}

void UIWeekRankingRewardItem::ShowRewards(const Rewards& rewards) {
  for (const Rewards::Reward& reward : rewards) {
    // Entries are only ever added, so Init must run once per row. UpdateList ensures that by
    // cloning new rows each time.
    const Object& entry = CloneAsSibling(*RewardPattern);
    SetSprite(*entry.child("Icon")->get<Image>(), ExpandMethods::GetSpriteName(reward));
    UIExtension::SetText(*entry.child("Text"), formatText("x {0}", reward.RewardCount));
  }
}

void RankingRewardRows::UpdateList(PlayerTables::RewardCategory category) {
  // Emptying rows_ first makes the indexes below start at 0 again.
  for (const Ref<Object>& row : std::exchange(rows_, {})) {
    row->setActive(false);  // or the layout would reserve space for it until the frame ends
    row->destroy();
  }
  for (const auto& reward : PlayerRows().GetRewardDatas(category)) {
    Object& row = CloneAsSibling(*RowPattern);
    // The number of rows so far is the new row's index, so Init has to come before emplace_back.
    row.get<RankingRewardItem>()->Init(static_cast<int>(rows_.size()), *reward);
    rows_.emplace_back(row);
  }
  // Otherwise the momentum of an earlier swipe could move the new list away from its start.
  ScrollRectItems->stopMovement();
  ScrollRectItems->content()->setAnchoredPosition(Vec2(0));
}

void UIWeekRankingRewardList::OnShown() {
  // Hiding the screen drops this connection, so connecting at each showing doesn't pile up
  // listeners.
  Listen(Tabs->Chosen, [this](int tab) { SetTab(Tab{tab}); });
  SetTab(Tab::Today);
}

void UIWeekRankingRewardList::SetTab(Tab tab) {
  using enum PlayerTables::RewardCategory;
  Tabs->Select(static_cast<int>(tab));
  UpdateList(tab == Tab::Week ? WeekRanking : WeekRankingToday);
}

void UIRankingRewardList::ShowRewardsOf(UIRanking::Tab tab) {
  MasterList->setActive(tab == UIRanking::Tab::Master);
  WeekList->setActive(tab == UIRanking::Tab::Week);
}

}  // namespace talvora
