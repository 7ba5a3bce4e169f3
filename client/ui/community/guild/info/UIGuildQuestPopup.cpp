/*
 * Shows the guild's missions and completes the selected one. OnShown uses the cached missions or
 * fetches stale ones, ShowMissions rebuilds the rows, and Select refreshes the rows and the
 * details for one id. After a completion Select runs again with the same id, so the marks, the
 * item count and the button are all worked out anew.
 */
#include "client/ui/community/guild/info/UIGuildQuestPopup.hpp"

#include "client/masterdata/tables/GuildTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {
namespace {

// If the item table lacks the item, the image keeps the sprite it had.
void ShowMissionItem(Image& image, const GuildTables::GuildQuest& mission) {
  if (const auto item = ItemRows().GetItem(mission.GetTargetItemId())) SetSprite(image, item->GetResourceName());
}

}  // namespace

void UIGuildQuestPopupQuestElement::Init(std::int32_t guildQuestId, Action<std::int32_t> callbackClick) {
  guildQuestId_ = guildQuestId;
  callbackClick_ = std::move(callbackClick);
  // The guild tables must have a row for this id, because it is used without a check. ShowMissions
  // keeps to this by skipping ids that have none.
  const auto row = GuildRows().GetGuildQuest(guildQuestId);
  ShowMissionItem(*TargetItemImage, *row);
  ShowNumber(*TargetItemCountNumText, row->GetTargetItemCount());
}

void UIGuildQuestPopupQuestElement::UpdateData(std::int32_t selectedId) {
  const auto mission = Guilds().GetGuildQuest(guildQuestId_);
  CompletedImage->setActive(mission && mission->IsCompleted());
  CompletePossibleImage->setActive(static_cast<bool>(Actions::CanCompleteGuildMission(guildQuestId_)));
  Highlight(object(), guildQuestId_ == selectedId);
}

void UIGuildQuestPopup::OnShown() {
  constexpr NetworkResultCode NoGuild{400};
  completed_ = false;
  if (!Guilds().AreGuildQuestsStale()) return ShowMissions();
  // Id 0 means no selection. It hides the details, so a mission from an earlier opening isn't on
  // view during the fetch.
  Select(0);
  Actions::FetchGuildMissions().then(*this, [this](const Outcome<>& outcome) {
    // The player may have closed the popup before the reply came.
    if (outcome && IsShown()) ShowMissions();
    if (!outcome.Is(NoGuild)) return;
    Hide();
    OnSuccess(Actions::FetchGuildMembers(), [] {});  // tells the player after an expulsion
  });
}

void UIGuildQuestPopup::ShowMissions() {
  GuildQuestListContainer->Clear();
  std::int32_t first = 0;
  for (const auto& mission : Guilds().GetGuildQuests()) {
    // If missions 7, 8 and 9 arrive and 7 has no table row, the list holds 8 and 9, and 8 is
    // selected.
    if (!GuildRows().GetGuildQuest(mission->GetId())) continue;
    GuildQuestListContainer->Add<UIGuildQuestPopupQuestElement>().Init(mission->GetId(),
                                                                       {this, &UIGuildQuestPopup::Select});
    if (first == 0) first = mission->GetId();
  }
  Select(first);
}

void UIGuildQuestPopup::Select(std::int32_t guildQuestId) {
  selectedGuildQuestId_ = guildQuestId;
  for (auto* element : object().getAllInChildren<UIGuildQuestPopupQuestElement>(true))
    element->UpdateData(guildQuestId);

  const auto mission = Guilds().GetGuildQuest(guildQuestId);
  const auto row = GuildRows().GetGuildQuest(guildQuestId);
  Details->setActive(mission && row);
  if (!mission || !row) return;
  ShowMissionItem(*TargetItemImage, *row);
  // The count held isn't capped: with 12 items where 5 are needed, the text is 12 / 5.
  TargetItemCountNumText->setText(
      formatText("{0} / {1}", Items().GetItemCount(row->GetTargetItemId()), row->GetTargetItemCount()));
  ShowNumber(*RewardGuildStarNumText, row->GetRewardGuildStar());
  ShowNumber(*RewardRandomBoxCountNumText, mission->GetRandomBoxCount());
  // A mission without random boxes hides the number instead of showing 0.
  RewardRandomBoxCountNumText->object().setActive(mission->GetRandomBoxCount() > 0);
  RewardGuildExpNumText->setText(formatText(TextOf("GUILD_MISSION_EXP"), row->GetRewardGuildExp()));
  RewardContributionPointNumText->setText(formatText(TextOf("GUILD_MISSION_SHARE"), row->GetRewardContributionPoint()));
  ButtonComplete->setInteractable(Actions::CanCompleteGuildMission(guildQuestId));
}

void UIGuildQuestPopup::OnClickComplete() {
  OnSuccess(Actions::CompleteGuildMission(selectedGuildQuestId_), [this] {
    completed_ = true;
    Select(selectedGuildQuestId_);
  });
}

void UIGuildQuestPopup::OnClickClose() {
  Hide();
  // Runs after Hide, so the callback finds this popup already closed. The flag stays set until the
  // next OnShown clears it.
  if (completed_) closeCompleteCallback_();
}

}  // namespace talvora
