#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/foundation/time/Timer.hpp"
#include "engine/base/Masked.hpp"

namespace talvora {

struct Proto_GuildBrief;
struct Proto_GuildInfo;
struct Proto_GuildMissionProgress;
struct Proto_UserBrief;

// The data for the guild screens, and when it was fetched.
class GuildState {
 public:
  static constexpr std::uint64_t GuildDataUpdateDurationSeconds = 20;  // older data is fetched again
  static bool IsStale(std::uint64_t updateTime) {                      // Unix seconds
    return updateTime + GuildDataUpdateDurationSeconds < Timer::GetUnixTime();
  }

  class GuildInfo {
   public:
    explicit GuildInfo(const Proto_GuildBrief& record);
    explicit GuildInfo(const Proto_GuildInfo& record) { SetDetailInfo(record); }
    void SetDetailInfo(const Proto_GuildInfo& record);

    const std::string& GetGUID() const { return guid_; }
    const std::string& GetName() const { return name_; }
    std::uint32_t GetLevel() const { return level_; }
    void SetLevel(std::uint32_t level) { level_ = level; }
    std::uint32_t GetMemberCount() const { return memberCount_; }
    void DecreaseMemberCount() { memberCount_ -= memberCount_ > 0; }
    std::uint32_t GetRank() const { return rank_; }
    bool IsFreeJoin() const { return isFreeJoin_; }  // players can join without approval
    void SetFreeJoin(bool isFreeJoin) { isFreeJoin_ = isFreeJoin; }

    // True if the values below have been fetched.
    bool HasDetailInfo() const { return hasDetailInfo_; }
    const std::string& GetExplanation() const { return explanation_; }
    void SetExplanation(std::string explanation) { explanation_ = std::move(explanation); }
    const std::string& GetNotice() const { return notice_; }
    void SetNotice(std::string notice) { notice_ = std::move(notice); }
    std::uint64_t GetGuildStar() const { return star_; }
    void SetGuildStar(std::uint64_t star) { star_ = star; }
    void IncreaseGuildStar(std::uint64_t star) { star_ += star; }
    void DecreaseGuildStar(std::uint64_t star) { star_ -= star < star_ ? star : std::uint64_t{star_}; }
    std::uint64_t GetGuildExp() const { return exp_; }
    void SetGuildExp(std::uint64_t exp) { exp_ = exp; }
    void IncreaseGuildExp(std::uint64_t exp);                          // limited to what the next level requires
    std::int32_t GetGuildWarSeasonId() const { return warSeasonId_; }  // 0 if there is no season
    std::int64_t GetGuildMasterId() const { return masterId_; }
    const std::string& GetGuildMasterName() const { return masterName_; }
    std::uint32_t GetGuildMasterLevel() const { return masterLevel_; }

   private:
    template <class Record>
    void SetDefaultInfo(const Record& record);  // for both types of guild records

    std::string guid_, name_;
    Masked<std::uint32_t> level_, memberCount_, rank_;
    bool isFreeJoin_ = false, hasDetailInfo_ = false;
    std::string explanation_, notice_;
    Masked<std::uint64_t> star_, exp_;
    Masked<std::int32_t> warSeasonId_;
    Masked<std::int64_t> masterId_;
    std::string masterName_;
    Masked<std::uint32_t> masterLevel_;
  };
  using GuildInfoPtr = std::shared_ptr<GuildInfo>;

  class GuildMemberInfo {
   public:
    explicit GuildMemberInfo(const Proto_UserBrief& record, std::uint64_t contributionPoint = 0,
                             std::uint64_t contributionGold = 0);

    std::int64_t GetId() const { return id_; }
    const std::string& GetName() const { return name_; }
    std::uint32_t GetLevel() const { return level_; }
    std::uint64_t GetContrubutionPoint() const { return contributionPoint_; }
    std::uint64_t GetContrubutionGold() const { return contributionGold_; }
    const std::string& GetPortraitURL() const { return portraitUrl_; }
    DateTime GetLastLogin() const { return lastLogin_; }  // UTC

   private:
    Masked<std::int64_t> id_;
    std::string name_;
    Masked<std::uint32_t> level_;
    Masked<std::uint64_t> contributionPoint_, contributionGold_;
    std::string portraitUrl_;
    DateTime lastLogin_;
  };
  using GuildMemberInfoPtr = std::shared_ptr<GuildMemberInfo>;

  // A mission of the player's guild.
  class GuildQuest {
   public:
    explicit GuildQuest(const Proto_GuildMissionProgress& record);

    std::int32_t GetId() const { return id_; }  // row id
    std::uint32_t GetRandomBoxCount() const { return randomBoxCount_; }
    bool IsCompleted() const { return isCompleted_; }
    void SetCompleted() { isCompleted_ = true; }

   private:
    Masked<std::int32_t> id_;
    Masked<std::uint32_t> randomBoxCount_;
    bool isCompleted_;
  };

  class GuildManager {
   public:
    enum class MemberSortingOrder : std::int32_t { Min = 0, ContributionPoint = 0, ContributionGold = 1, Max = 2 };
    enum class GuildInfoSort : std::int32_t { Min = 0, Recommended = 0, RankingOrder = 1, Searched = 2, Max = 3 };

    // The player's guild. Null until fetched.
    const GuildInfoPtr& GetMyGuildInfo() const { return myGuild_; }
    void SetMyGuildInfo(GuildInfoPtr guild);
    bool IsMyGuildInfoStale() const { return IsStale(myGuildInfoTime_); }

    // The guild's members, in the order that was last requested.
    void SetMyGuildMembers(const std::vector<Proto_UserBrief>& records);
    void InitMyGuildMemberInfo() { members_.clear(); }
    void AddMyGuildMemberInfo(GuildMemberInfoPtr member);  // keeps an existing member
    void RemoveMember(std::int64_t id);                    // also decreases the guild's member count
    void SortMyGuildMemberInfo(MemberSortingOrder order);
    MemberSortingOrder GetMyGuildMemberInfoSortingOrder() const { return memberOrder_; }
    const std::vector<GuildMemberInfoPtr>& GetMyGuildMemberInfos() const { return members_; }
    GuildMemberInfoPtr GetMyGuildMemberInfo(std::int64_t id) const;  // null if not found
    void SetMyGuildUpdateTime(std::uint64_t time) { myGuildUpdateTime_ = time; }
    std::uint64_t GetMyGuildUpdateTime() const { return myGuildUpdateTime_; }  // of the member list, in Unix seconds
    bool AreMembersStale() const { return IsStale(myGuildUpdateTime_); }

    // The recommended guilds, the ranking and the search results, each in the order in which the server sent them.
    void SetGuildInfos(GuildInfoSort sort, const std::vector<Proto_GuildBrief>& records);
    void InitGuildInfo(GuildInfoSort sort) { ListOf(sort).Guilds.clear(); }
    void AddGuildInfo(GuildInfoSort sort, GuildInfoPtr guild);  // keeps an existing guild
    const std::vector<GuildInfoPtr>& GetGuildInfos(GuildInfoSort sort) const { return ListOf(sort).Guilds; }
    GuildInfoPtr GetGuildInfo(GuildInfoSort sort, const std::string& guid) const;  // null if not found
    void SetGuildInfoUpdateTime(GuildInfoSort sort, std::uint64_t time) { ListOf(sort).UpdateTime = time; }
    std::uint64_t GetGuildInfoUpdateTime(GuildInfoSort sort) const { return ListOf(sort).UpdateTime; }
    bool IsGuildInfoStale(GuildInfoSort sort) const { return IsStale(ListOf(sort).UpdateTime); }

    // The guild's missions, in the server's order. SetGuildQuests also stores the current time as their update time.
    void SetGuildQuests(const std::vector<Proto_GuildMissionProgress>& records);
    const std::vector<std::shared_ptr<GuildQuest>>& GetGuildQuests() const { return quests_; }
    std::shared_ptr<GuildQuest> GetGuildQuest(std::int32_t guildQuestId) const;      // null if not found
    DateTime GetGuildQuestUpdateLocaleDateTime() const { return questUpdateTime_; }  // game local time
    bool AreGuildQuestsStale() const;                                                // also true after midnight
    // Call after the server has completed the mission. Removes the items that the mission required, and gives its
    // rewards to the guild.
    void CompleteGuildQuest(std::int32_t guildQuestId);

   private:
    struct List {
      std::vector<GuildInfoPtr> Guilds;
      std::uint64_t UpdateTime = 0;  // Unix seconds
    };
    const List& ListOf(GuildInfoSort sort) const { return lists_.at(static_cast<std::size_t>(sort)); }
    List& ListOf(GuildInfoSort sort) { return lists_.at(static_cast<std::size_t>(sort)); }

    GuildInfoPtr myGuild_;
    std::vector<GuildMemberInfoPtr> members_;
    MemberSortingOrder memberOrder_ = MemberSortingOrder::ContributionPoint;
    std::uint64_t myGuildInfoTime_ = 0, myGuildUpdateTime_ = 0;
    std::array<List, 3> lists_;
    std::vector<std::shared_ptr<GuildQuest>> quests_;
    DateTime questUpdateTime_;
  };

  GuildManager& GetGuildManager() { return guilds_; }

 protected:
  void ResetGuilds() { guilds_ = {}; }

 private:
  GuildManager guilds_;
};

GuildState::GuildManager& Guilds();

}  // namespace talvora
