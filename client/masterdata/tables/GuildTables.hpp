/*
 * Declares the guild rules that the client reads from the master data: what founding a guild
 * takes, what each guild level allows and which quests exist. Rows are filled by their
 * constructors and offer only const getters afterwards. The Set methods load one table each, and
 * the Get methods hand out the loaded rows through RowPtr. GuildLevel depends on
 * GuildQuest::Grade, so GuildQuest has to be declared before it.
 */
#pragma once

#include <array>

#include "client/masterdata/RowPtr.hpp"

namespace talvora {

// Declarations are enough here, because the header only takes these messages by reference. The
// constructors and setters read their fields and therefore live in the .cpp file, which includes
// the full definitions.
struct Master_GuildCreationRequirement;
struct Master_GuildCreationRequirements;
struct Master_GuildLevel;
struct Master_GuildLevels;
struct Master_GuildQuest;
struct Master_GuildQuests;

// The rules of guilds.
class GuildTables {
 public:
  class GuildCreation {
   public:
    explicit GuildCreation(const Master_GuildCreationRequirement& row);

    // The getters of Masked fields return plain values, so the conversion out of Masked happens on
    // every call and callers never hold a reference to the field.
    std::uint32_t GetLevelMax() const { return levelMax_; }
    std::uint32_t GetLevel() const { return level_; }
    std::uint32_t GetRequiredPlayerLevel() const { return requiredPlayerLevel_; }
    Currency GetCurrency() const { return currency_; }
    std::uint32_t GetPrice() const { return price_; }

   private:
    Masked<std::uint32_t> levelMax_;
    Masked<std::uint32_t> level_;
    Masked<std::uint32_t> requiredPlayerLevel_;
    Currency currency_;
    Masked<std::uint32_t> price_;
  };

  class GuildQuest {
   public:
    // Max is one past the last grade and Min equals Star1, so a loop over the grades runs from Min
    // while the grade is less than Max. Max itself is no quest grade.
    enum class Grade : std::int32_t { Star1 = 1, Star2 = 2, Star3 = 3, Star4 = 4, Max = 5, Min = 1 };

    explicit GuildQuest(const Master_GuildQuest& row);

    std::int32_t GetId() const { return id_; }
    Grade GetGrade() const { return grade_; }
    std::int32_t GetTargetItemId() const { return targetItemId_; }
    std::uint32_t GetTargetItemCount() const { return targetItemCount_; }
    std::uint32_t GetRewardGuildExp() const { return rewardGuildExp_; }
    std::uint32_t GetRewardGuildStar() const { return rewardGuildStar_; }
    std::uint32_t GetRewardContributionPoint() const { return rewardContributionPoint_; }
    float GetRewardRandomBoxRate() const { return rewardRandomBoxRate_; }
    std::uint32_t GetRewardRandomBoxCount() const { return rewardRandomBoxCount_; }

   private:
    Masked<std::int32_t> id_;
    Grade grade_;
    Masked<std::int32_t> targetItemId_;
    Masked<std::uint32_t> targetItemCount_;
    Masked<std::uint32_t> rewardGuildExp_;
    Masked<std::uint32_t> rewardGuildStar_;
    Masked<std::uint32_t> rewardContributionPoint_;
    float rewardRandomBoxRate_;
    Masked<std::uint32_t> rewardRandomBoxCount_;
  };

  class GuildLevel {
   public:
    explicit GuildLevel(const Master_GuildLevel& row);

    std::uint32_t GetLevel() const { return level_; }
    std::uint32_t GetMemberMax() const { return memberMax_; }
    std::uint64_t GetLevelUpExp() const { return levelUpExp_; }
    std::uint64_t GetAccumulatedLevelUpExp() const { return accumulatedLevelUpExp_; }
    std::uint32_t GetLevelUpPrice() const { return levelUpPrice_; }
    std::uint64_t GetGuildStarMax() const { return guildStarMax_; }
    std::uint32_t GetGoldDonationMin() const { return goldDonationMin_; }
    std::uint32_t GetGoldDonationMax() const { return goldDonationMax_; }
    std::uint32_t GetGoldDonationToContributionPointUnit() const { return goldDonationToContributionPointUnit_; }
    std::uint32_t GetRandomBoxMax() const { return randomBoxMax_; }
    std::int32_t GetRandomBoxId() const { return randomBoxId_; }
    std::uint32_t GetRandomBoxOpenPrice() const { return randomBoxOpenPrice_; }
    std::uint32_t GetGuildQuestMax() const { return guildQuestMax_; }
    // Accepts Star1 to Star4 and throws std::out_of_range for other values, including Grade::Max.
    std::uint32_t GetGuildQuestGradeCount(GuildQuest::Grade grade) const;
    std::uint32_t GetGuildBattleMatchPrice() const { return guildBattleMatchPrice_; }
    // Returns a reference into the row, so the caller must keep the row alive while using it.
    const std::string& GuildMarkResourceName() const { return guildMarkResourceName_; }

   private:
    Masked<std::uint32_t> level_;
    Masked<std::uint32_t> memberMax_;
    Masked<std::uint64_t> levelUpExp_;
    Masked<std::uint64_t> accumulatedLevelUpExp_;
    Masked<std::uint32_t> levelUpPrice_;
    Masked<std::uint64_t> guildStarMax_;
    Masked<std::uint32_t> goldDonationMin_;
    Masked<std::uint32_t> goldDonationMax_;
    Masked<std::uint32_t> goldDonationToContributionPointUnit_;
    Masked<std::uint32_t> randomBoxMax_;
    Masked<std::int32_t> randomBoxId_;
    Masked<std::uint32_t> randomBoxOpenPrice_;
    Masked<std::uint32_t> guildQuestMax_;
    // Indexed by grade minus 1. A new grade needs a larger array, another column in the
    // constructor and a higher Grade::Max.
    std::array<Masked<std::uint32_t>, 4> guildQuestGradeCounts_;
    Masked<std::uint32_t> guildBattleMatchPrice_;
    std::string guildMarkResourceName_;
  };

  void SetGuildCreationData(const Master_GuildCreationRequirements& table);
  void SetGuildLevelData(const Master_GuildLevels& table);
  void SetGuildQuestData(const Master_GuildQuests& table);

  RowPtr<GuildCreation> GetGuildCreation() const { return guildCreation_; }
  RowPtr<GuildLevel> GetGuildLevel(std::uint32_t level) const { return guildLevels_.Get(level); }
  RowPtr<GuildQuest> GetGuildQuest(std::int32_t id) const { return guildQuests_.Get(id); }
  // Builds a new list on each call, unlike the lookups by key above.
  RowList<GuildQuest> GetGuildQuests(GuildQuest::Grade grade) const;

 protected:
  // Drops all three tables, including the creation row, which is null until SetGuildCreationData
  // runs again.
  void InitGuilds();

 private:
  RowPtr<GuildCreation> guildCreation_;
  OrderedMap<std::uint32_t, RowPtr<GuildLevel>> guildLevels_;
  OrderedMap<std::int32_t, RowPtr<GuildQuest>> guildQuests_;
};

// The reference is const, so callers can look rows up but can't call the setters through it.
const GuildTables& GuildRows();

}  // namespace talvora
