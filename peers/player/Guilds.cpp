#include "peers/player/Guilds.hpp"

#include <algorithm>
#include <cstdio>

#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "peers/server/Session.hpp"

namespace talvora {
namespace {

// The client expects a GUID, but it needn't be random.
std::string IdOfGuild(std::int64_t number) {
  char text[48];
  std::snprintf(text, sizeof text, "00000000-0000-4000-8000-%012llx", static_cast<unsigned long long>(number));
  return text;
}

}  // namespace

RowPtr<GuildTables::GuildLevel> Guild::Rules() const {
  return OrRefuse(GuildRows().GetGuildLevel(static_cast<std::uint32_t>(Level)), "no such guild level");
}

bool Guild::HasMember(std::int64_t player) const { return std::ranges::count(Members, player) > 0; }
bool Guild::HasApplicant(std::int64_t player) const { return std::ranges::count(Applicants, player) > 0; }
bool Guild::IsFull() const { return Members.size() >= Rules()->GetMemberMax(); }

std::int64_t Guild::RoomForStars() const {
  return std::max<std::int64_t>(static_cast<std::int64_t>(Rules()->GetGuildStarMax()) - Stars, 0);
}

void Guild::Remove(std::int64_t member) {
  std::erase(Members, member);
  RelieveDefender(member);
}

void Guild::RelieveDefender(std::int64_t member) {
  for (Outpost& outpost : Outposts)
    if (outpost.Defender == member) outpost.Defender = 0;
}

Guild* GuildRegister::FindOf(std::int64_t member) {
  const auto found = std::ranges::find_if(guilds_, [&](const Guild& guild) { return guild.HasMember(member); });
  return found == guilds_.end() ? nullptr : &*found;
}

Guild& GuildRegister::Get(const std::string& id) {
  const auto found = std::ranges::find(guilds_, id, &Guild::Id);
  if (found == guilds_.end()) throw Refusal(NetworkResultCode::NOT_FOUND, "no such guild");
  return *found;
}

std::vector<const Guild*> GuildRegister::ByRank() const {
  std::vector<const Guild*> ranked;
  for (const Guild& guild : guilds_) ranked.push_back(&guild);
  std::ranges::stable_sort(ranked, std::greater(),
                           [](const Guild* guild) { return std::pair(guild->Level, guild->Exp); });
  return ranked;
}

bool GuildRegister::HasApplied(std::int64_t player) const {
  return std::ranges::any_of(guilds_, [&](const Guild& guild) { return guild.HasApplicant(player); });
}

void GuildRegister::Describe(UserDataResponse& user) {
  if (const Guild* guild = FindOf(user.MemberNo)) user.JoinedGuild = guild->Id;
  user.PendingGuildApplication = HasApplied(user.MemberNo);
}

Guild& GuildRegister::Create(std::int64_t master) {
  Guild& guild = guilds_.emplace_back();
  guild.Id = IdOfGuild(++founded_);
  guild.Master = master;
  Admit(guild, master);
  return guild;
}

void GuildRegister::Admit(Guild& guild, std::int64_t player) {
  if (FindOf(player)) throw Refusal(NetworkResultCode::INVALID_OBJECT_STATE, "the player is already in a guild");
  if (guild.IsFull()) throw Refusal(NetworkResultCode::MAX_REACHED, "the guild is full");
  WithdrawApplications(player);
  guild.Members.push_back(player);
}

void GuildRegister::Dissolve(const Guild& guild) { guilds_.erase(guilds_.begin() + (&guild - guilds_.data())); }

void GuildRegister::Forget(std::int64_t player) {
  WithdrawApplications(player);
  Guild* guild = FindOf(player);
  if (!guild) return;
  guild->Remove(player);
  if (guild->Members.empty())
    Dissolve(*guild);
  else if (guild->Master == player)
    guild->Master = guild->Members.front();
}

void GuildRegister::WithdrawApplications(std::int64_t player) {
  for (Guild& guild : guilds_) std::erase(guild.Applicants, player);
}

Guild& GuildOfMember(Session& session) {
  if (Guild* guild = session.SharedState<GuildRegister>().FindOf(session.MemberId)) return *guild;
  throw Refusal(NetworkResultCode::NOT_A_MEMBER, "the player isn't in a guild");
}

Guild& GuildOfMaster(Session& session) {
  Guild& guild = GuildOfMember(session);
  if (guild.Master != session.MemberId)
    throw Refusal(NetworkResultCode::FORBIDDEN, "only the guild's master can do this");
  return guild;
}

}  // namespace talvora
