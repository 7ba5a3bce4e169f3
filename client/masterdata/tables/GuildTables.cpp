/*
 * Converts the guild master data into row objects and keeps them for lookup. The creation rules
 * are a single row, while levels and quests go into maps keyed by guild level and quest id. Each
 * setter replaces what it loaded before and leaves the other two tables alone.
 */
#include "client/masterdata/tables/GuildTables.hpp"

#include "client/masterdata/TableRows.hpp"
#include "client/protocol/messages/masterdata/Guilds.hpp"

namespace talvora {

GuildTables::GuildCreation::GuildCreation(const Master_GuildCreationRequirement& row)
    : levelMax_(row.GuildLevelMax),
      level_(row.GuildLevel),
      requiredPlayerLevel_(row.PlayerLevel),
      currency_{row.PriceType},
      price_(row.Price) {}

GuildTables::GuildQuest::GuildQuest(const Master_GuildQuest& row)
    : id_(row.GuildQuestId),
      grade_{row.QuestGrade},
      targetItemId_(row.ItemId),
      targetItemCount_(row.ItemCount),
      rewardGuildExp_(row.RewardGuildExp),
      rewardGuildStar_(row.RewardGuildStar),
      rewardContributionPoint_(row.RewardCont),
      rewardRandomBoxRate_(row.RewardRandomBoxRatio),
      rewardRandomBoxCount_(row.RewardRandomCount) {}

// The four quest count columns must stay in grade order, because GetGuildQuestGradeCount derives
// the array index from the grade.
GuildTables::GuildLevel::GuildLevel(const Master_GuildLevel& row)
    : level_(row.GuildLevel),
      memberMax_(row.GuildMember),
      levelUpExp_(row.GuildExp),
      accumulatedLevelUpExp_(row.GuildAccumExp),
      levelUpPrice_(row.GuildLevelUpPrice),
      guildStarMax_(row.GuildStarMax),
      goldDonationMin_(row.DonationMin),
      goldDonationMax_(row.DonationMax),
      goldDonationToContributionPointUnit_(row.DonationCont),
      randomBoxMax_(row.GuildBoxMax),
      randomBoxId_(row.RandomBoxId),
      randomBoxOpenPrice_(row.GuildBoxPrice),
      guildQuestMax_(row.QuestMax),
      guildQuestGradeCounts_{row.QuestGradeCount01, row.QuestGradeCount02, row.QuestGradeCount03,
                             row.QuestGradeCount04},
      guildBattleMatchPrice_(row.MatchPrice),
      guildMarkResourceName_(row.FileName) {}

// Grades start at 1 and the array at 0, so Star1 reads index 0 and Star4 index 3. Grade::Max gives
// index 4, for which at() throws std::out_of_range.
std::uint32_t GuildTables::GuildLevel::GetGuildQuestGradeCount(GuildQuest::Grade grade) const {
  return guildQuestGradeCounts_.at(static_cast<std::size_t>(grade) - 1);
}

void GuildTables::InitGuilds() {
  guildCreation_ = nullptr;
  guildLevels_.Clear();
  guildQuests_.Clear();
}

// Needs no clearing first, because the assignment replaces the previous row.
void GuildTables::SetGuildCreationData(const Master_GuildCreationRequirements& table) {
  guildCreation_ = ConvertOnlyRow<GuildCreation>(table.Data);
}

void GuildTables::SetGuildLevelData(const Master_GuildLevels& table) {
  guildLevels_.Clear();
  for (const Master_GuildLevel& row : table.Data) AddRow<Rows::First>(guildLevels_, row.GuildLevel, row);
}

void GuildTables::SetGuildQuestData(const Master_GuildQuests& table) {
  guildQuests_.Clear();
  for (const Master_GuildQuest& row : table.Data) AddRow<Rows::ActiveFirst>(guildQuests_, row.GuildQuestId, row);
}

// The map is keyed by quest id, so the grade has to be compared quest by quest.
RowList<GuildTables::GuildQuest> GuildTables::GetGuildQuests(GuildQuest::Grade grade) const {
  return FindRows(guildQuests_, [grade](const GuildQuest& quest) { return quest.GetGrade() == grade; });
}

}  // namespace talvora
