/*
 * Keeps the guilds of all players in one vector, in the order of their founding. Membership is
 * stored only in each guild's member list, so finding a player's guild means searching all guilds.
 * The pointers and references handed out point into that vector, and Create and Dissolve can
 * invalidate them. Requests reach the sender's guild through RequireGuild or RequireGuildAsMaster,
 * which throw a Refusal if the sender doesn't qualify.
 */
#include "peers/player/Guilds.hpp"

#include <algorithm>
#include <cstdio>

#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "peers/server/Session.hpp"

namespace talvora {
namespace {

// The client expects a GUID, but it needn't be random.
std::string MakeGuildId(std::int64_t number) {
  // The fixed part has 24 characters and the number at least 12 hexadecimal digits: 26 ends in
  // 00000000001a. Even the 16 digits of the largest value fit.
  char text[48];
  std::snprintf(text, sizeof text, "00000000-0000-4000-8000-%012llx", static_cast<unsigned long long>(number));
  return text;
}

}  // namespace

RowPtr<GuildTables::GuildLevel> Guild::GetLevelRow() const {
  return RequireRow(GuildRows().GetGuildLevel(static_cast<std::uint32_t>(Level)), "no such guild level");
}

bool Guild::HasMember(std::int64_t player) const { return std::ranges::count(Members, player) > 0; }
bool Guild::HasApplicant(std::int64_t player) const { return std::ranges::count(Applicants, player) > 0; }
bool Guild::IsFull() const { return Members.size() >= GetLevelRow()->GetMemberMax(); }

// Gives 0 rather than a negative number if the guild has more stars than its level allows: a
// maximum of 100 and 120 stars give 0, not -20.
std::int64_t Guild::RoomForStars() const {
  return std::max<std::int64_t>(static_cast<std::int64_t>(GetLevelRow()->GetGuildStarMax()) - Stars, 0);
}

// Doesn't choose a new master; GuildRegister::RemovePlayer does that.
void Guild::Remove(std::int64_t member) {
  std::erase(Members, member);
  RemoveDefender(member);
}

void Guild::RemoveDefender(std::int64_t member) {
  for (Outpost& outpost : Outposts)
    if (outpost.Defender == member) outpost.Defender = 0;
}

Guild* GuildRegister::FindByMember(std::int64_t member) {
  const auto found = std::ranges::find_if(guilds_, [&](const Guild& guild) { return guild.HasMember(member); });
  return found == guilds_.end() ? nullptr : &*found;
}

Guild& GuildRegister::Get(const std::string& id) {
  const auto found = std::ranges::find(guilds_, id, &Guild::Id);
  if (found == guilds_.end()) throw Refusal(NetworkResultCode::NOT_FOUND, "no such guild");
  return *found;
}

std::vector<const Guild*> GuildRegister::GetGuildsByRank() const {
  std::vector<const Guild*> ranked;
  for (const Guild& guild : guilds_) ranked.push_back(&guild);
  // The sort is stable and guilds_ is ordered by age, so the older of two equal guilds stays
  // first. Level 3 with 50 experience comes before level 2 with 900.
  std::ranges::stable_sort(ranked, std::greater(),
                           [](const Guild* guild) { return std::pair(guild->Level, guild->Exp); });
  return ranked;
}

bool GuildRegister::HasApplied(std::int64_t player) const {
  return std::ranges::any_of(guilds_, [&](const Guild& guild) { return guild.HasApplicant(player); });
}

void GuildRegister::SetGuildFields(UserDataResponse& user) {
  if (const Guild* guild = FindByMember(user.MemberNo)) user.JoinedGuild = guild->Id;
  user.PendingGuildApplication = HasApplied(user.MemberNo);
}

Guild& GuildRegister::Create(std::int64_t master) {
  Guild& guild = guilds_.emplace_back();
  // founded_ isn't lowered when a guild is dissolved, so ids aren't reused.
  guild.Id = MakeGuildId(++founded_);
  guild.Master = master;
  AddMember(guild, master);
  return guild;
}

void GuildRegister::AddMember(Guild& guild, std::int64_t player) {
  if (FindByMember(player)) throw Refusal(NetworkResultCode::INVALID_OBJECT_STATE, "the player is already in a guild");
  if (guild.IsFull()) throw Refusal(NetworkResultCode::MAX_REACHED, "the guild is full");
  // Comes after both checks, so a refused player keeps their applications.
  WithdrawApplications(player);
  guild.Members.push_back(player);
}

// Finds the position from the address, so `guild` must be the element in guilds_, not a copy. The
// reference is invalid afterwards.
void GuildRegister::Dissolve(const Guild& guild) { guilds_.erase(guilds_.begin() + (&guild - guilds_.data())); }

void GuildRegister::RemovePlayer(std::int64_t player) {
  WithdrawApplications(player);
  Guild* guild = FindByMember(player);
  if (!guild) return;
  guild->Remove(player);
  // Tested first because front() needs a member. New members are added at the back, so the front
  // one has been there longest: if master 7 leaves {7, 9, 4}, 9 takes over.
  if (guild->Members.empty())
    Dissolve(*guild);
  else if (guild->Master == player)
    guild->Master = guild->Members.front();
}

void GuildRegister::WithdrawApplications(std::int64_t player) {
  for (Guild& guild : guilds_) std::erase(guild.Applicants, player);
}

Guild& RequireGuild(Session& session) {
  if (Guild* guild = session.SharedState<GuildRegister>().FindByMember(session.MemberId)) return *guild;
  throw Refusal(NetworkResultCode::NOT_A_MEMBER, "the player isn't in a guild");
}

// A player without a guild is refused with NOT_A_MEMBER before the master is checked.
Guild& RequireGuildAsMaster(Session& session) {
  Guild& guild = RequireGuild(session);
  if (guild.Master != session.MemberId)
    throw Refusal(NetworkResultCode::FORBIDDEN, "only the guild's master can do this");
  return guild;
}

}  // namespace talvora
