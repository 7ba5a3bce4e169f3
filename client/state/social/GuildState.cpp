/*
 * Turns the server's guild records into the objects that the guild screens read, and applies local
 * changes to them between fetches. Amounts sent as negative numbers become 0 on the way in.
 * Setting a list empties the old one, skips records whose id is already there and, except for
 * searches, stores the time that the stale checks compare with. Entries are shared pointers, so
 * one that a caller keeps stays valid after its list is replaced.
 */
#include "client/state/social/GuildState.hpp"

#include <algorithm>
#include <functional>

#include "client/foundation/text/NameOrder.hpp"
#include "client/masterdata/tables/GuildTables.hpp"
#include "client/protocol/messages/records/Guilds.hpp"
#include "client/protocol/messages/records/Players.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/InventoryState.hpp"

namespace talvora {
namespace {

using GuildManager = GuildState::GuildManager;

// Converts values that are sent as signed numbers, but can't be negative.
std::uint32_t Count(std::int32_t value) { return static_cast<std::uint32_t>(std::max(value, 0)); }
std::uint64_t Count(std::int64_t value) { return static_cast<std::uint64_t>(std::max(value, std::int64_t{0})); }

// Null if not found.
template <class Item, class Key>
Item Find(const std::vector<Item>& items, const Key& key, auto keyOf) {
  const auto found = std::ranges::find_if(items, [&](const Item& each) { return keyOf(*each) == key; });
  return found == items.end() ? nullptr : *found;
}

}  // namespace

GuildState::GuildInfo::GuildInfo(const Proto_GuildBrief& record) { SetDefaultInfo(record); }

// Both record types have these fields under the same names, so one template serves them. It leaves
// the detail values and hasDetailInfo_ as they are.
template <class Record>
void GuildState::GuildInfo::SetDefaultInfo(const Record& record) {
  guid_ = record.GUID;
  name_ = record.Name;
  level_ = Count(record.Level);
  memberCount_ = Count(record.MemberCount);
  rank_ = Count(record.Rank);
  isFreeJoin_ = record.Open;
}

// Also turns an entry made from a brief record into a detailed one in place, so everyone who
// shares the pointer gets the details.
void GuildState::GuildInfo::SetDetailInfo(const Proto_GuildInfo& record) {
  SetDefaultInfo(record);
  explanation_ = record.Description;
  notice_ = record.Message;
  star_ = Count(record.Gold);
  exp_ = Count(record.Exp);
  warSeasonId_ = record.GuildWarSeasonID;
  masterId_ = record.GuildMaster;
  masterName_ = record.GuildMasterName;
  masterLevel_ = Count(record.GuildMasterLevel);
  hasDetailInfo_ = true;
}

// The row's value is the ceiling: with 100 required, 90 present and 30 gained, only 10 are added.
// If exp_ is already 120, the ceiling becomes 120 and nothing is added, which also keeps the
// unsigned subtraction from wrapping. Without a row for the level, exp_ stays unchanged.
void GuildState::GuildInfo::IncreaseGuildExp(std::uint64_t exp) {
  const auto row = GuildRows().GetGuildLevel(level_);
  if (!row) return;
  const std::uint64_t most = std::max<std::uint64_t>(row->GetLevelUpExp(), exp_);
  exp_ += std::min(exp, most - exp_);
}

GuildState::GuildMemberInfo::GuildMemberInfo(const Proto_UserBrief& record, std::uint64_t contributionPoint,
                                             std::uint64_t contributionGold)
    : id_(record.UserID),
      name_(record.Name),
      level_(Count(record.Level)),
      contributionPoint_(contributionPoint),
      contributionGold_(contributionGold),
      portraitUrl_(record.PortraitURL),
      lastLogin_(Timer::ConvertUnixTimeToDateTime(Count(record.LastLogin))) {}

GuildState::GuildQuest::GuildQuest(const Proto_GuildMissionProgress& record)
    : id_(record.GuildQuestId), randomBoxCount_(Count(record.RandomBoxCount)), isCompleted_(record.Completed) {}

// The time is stored for a null guild too, so that answer also counts as fresh.
void GuildManager::SetMyGuildInfo(GuildInfoPtr guild) {
  myGuild_ = std::move(guild);
  myGuildInfoTime_ = Timer::GetUnixTime();
}

// Set the guild info first if the master has to be in the right place, because the sort reads the
// master's id from myGuild_ and isn't repeated when that changes.
void GuildManager::SetMyGuildMembers(const std::vector<Proto_UserBrief>& records) {
  members_.clear();
  for (const Proto_UserBrief& record : records) AddMyGuildMemberInfo(std::make_shared<GuildMemberInfo>(record));
  SortMyGuildMemberInfo(memberOrder_);
  myGuildUpdateTime_ = Timer::GetUnixTime();
}

void GuildManager::AddMyGuildMemberInfo(GuildMemberInfoPtr member) {
  if (!GetMyGuildMemberInfo(member->GetId())) members_.push_back(std::move(member));
}

// The count drops even if the id isn't in members_, for example while the list is empty, and stops
// at 0.
void GuildManager::RemoveMember(std::int64_t id) {
  std::erase_if(members_, [id](const GuildMemberInfoPtr& member) { return member->GetId() == id; });
  if (myGuild_) myGuild_->DecreaseMemberCount();
}

// Sorts by several values, the most important one last: stable sorting keeps the previous order of equal members.
void GuildManager::SortMyGuildMemberInfo(MemberSortingOrder order) {
  memberOrder_ = order;
  const std::int64_t player = Self().MemberId;
  const std::int64_t master = myGuild_ ? myGuild_->GetGuildMasterId() : 0;
  const auto sortBy = [this](auto value, auto comesFirst) {
    std::ranges::stable_sort(members_, comesFirst, [&](const auto& member) { return std::invoke(value, *member); });
  };
  const std::greater mostFirst;
  const bool isByGold = order == MemberSortingOrder::ContributionGold;
  // The passes run from the weakest criterion to the strongest. By points, the final order is the
  // player, the master, then level, points and name; by gold, it is gold, the player, the master,
  // level and name. So a member who gave 500 gold stands above a player who gave 200, while in the
  // points order the player is on top whatever the numbers are.
  sortBy(&GuildMemberInfo::GetName, NameOrder());
  if (!isByGold) sortBy(&GuildMemberInfo::GetContrubutionPoint, mostFirst);
  sortBy(&GuildMemberInfo::GetLevel, mostFirst);
  sortBy([master](const GuildMemberInfo& member) { return member.GetId() == master; }, mostFirst);
  sortBy([player](const GuildMemberInfo& member) { return member.GetId() == player; }, mostFirst);
  if (isByGold) sortBy(&GuildMemberInfo::GetContrubutionGold, mostFirst);
}

GuildState::GuildMemberInfoPtr GuildManager::GetMyGuildMemberInfo(std::int64_t id) const {
  return Find(members_, id, [](const GuildMemberInfo& each) { return each.GetId(); });
}

void GuildManager::SetGuildInfos(GuildInfoSort sort, const std::vector<Proto_GuildBrief>& records) {
  InitGuildInfo(sort);
  for (const Proto_GuildBrief& record : records) AddGuildInfo(sort, std::make_shared<GuildInfo>(record));
  // Search results always count as old, because the next search may be a different one.
  if (sort != GuildInfoSort::Searched) SetGuildInfoUpdateTime(sort, Timer::GetUnixTime());
}

void GuildManager::AddGuildInfo(GuildInfoSort sort, GuildInfoPtr guild) {
  if (!GetGuildInfo(sort, guild->GetGUID())) ListOf(sort).Guilds.push_back(std::move(guild));
}

GuildState::GuildInfoPtr GuildManager::GetGuildInfo(GuildInfoSort sort, const std::string& guid) const {
  return Find(ListOf(sort).Guilds, guid, [](const GuildInfo& each) { return each.GetGUID(); });
}

void GuildManager::SetGuildQuests(const std::vector<Proto_GuildMissionProgress>& records) {
  quests_.clear();
  for (const Proto_GuildMissionProgress& record : records)
    if (!GetGuildQuest(record.GuildQuestId)) quests_.push_back(std::make_shared<GuildQuest>(record));
  questUpdateTime_ = Timer::GetLocalDateTime();
}

std::shared_ptr<GuildState::GuildQuest> GuildManager::GetGuildQuest(std::int32_t guildQuestId) const {
  return Find(quests_, guildQuestId, [](const GuildQuest& each) { return each.GetId(); });
}

// The day check catches data fetched at 23:59:55 and read at 00:00:05: it is only 10 seconds old,
// but belongs to the previous day.
bool GuildManager::AreGuildQuestsStale() const {
  const auto age = Timer::GetLocalDateTime() - questUpdateTime_;
  return age > std::chrono::seconds(GuildDataUpdateDurationSeconds) || !Timer::IsLocalToday(questUpdateTime_);
}

void GuildManager::CompleteGuildQuest(std::int32_t guildQuestId) {
  const auto quest = GetGuildQuest(guildQuestId);
  const auto row = GuildRows().GetGuildQuest(guildQuestId);
  // The completed check makes a second call do nothing, so the items are taken and the rewards
  // given only once.
  if (!quest || !row || quest->IsCompleted()) return;
  quest->SetCompleted();
  Items().RemoveItem(row->GetTargetItemId(), row->GetTargetItemCount());
  if (!myGuild_) return;
  myGuild_->IncreaseGuildExp(row->GetRewardGuildExp());
  myGuild_->IncreaseGuildStar(row->GetRewardGuildStar());
}

}  // namespace talvora
