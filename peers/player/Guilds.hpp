#pragma once

#include <string>
#include <vector>

#include "client/masterdata/tables/GuildTables.hpp"
#include "client/protocol/messages/records/Guilds.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {

class Session;
struct UserDataResponse;

struct Guild {
  struct Outpost {
    std::int32_t Sector = 1, Location = 1;
    std::int64_t Defender = 0;  // 0 for none
    auto Fields() { return std::tie(Sector, Location, Defender); }
  };

  std::string Id, Name, Description, Notice;
  bool IsOpen = true;  // else the master has to accept each applicant
  std::int32_t Level = 1;
  std::int64_t Exp = 0, Stars = 0;
  std::int64_t Master = 0;
  std::vector<std::int64_t> Members, Applicants;  // in the order in which they came; the master is a member
  std::vector<Outpost> Outposts{{}};              // the first comes with the guild

  Record<GuildTables::GuildLevel> Rules() const;  // of its level
  bool HasMember(std::int64_t player) const;
  bool HasApplicant(std::int64_t player) const;
  bool IsFull() const;
  std::int64_t RoomForStars() const;
  void Remove(std::int64_t member);
  void RelieveDefender(std::int64_t member);

  auto Fields() {
    return std::tie(Id, Name, Description, Notice, IsOpen, Level, Exp, Stars, Master, Members, Applicants, Outposts);
  }
};

// All guilds; shared by all players. Each has a master, and nobody is in two of them.
class GuildRegister final : public StoredFields<GuildRegister> {
 public:
  static constexpr const char* Name = "guilds";

  Guild* FindOf(std::int64_t member);  // null for none
  Guild& Get(const std::string& id);   // refuses an unknown one
  // The highest level first, then by experience, then the oldest.
  std::vector<const Guild*> ByRank() const;
  bool HasApplied(std::int64_t player) const;
  // Adds the membership to the data of a player.
  void Describe(UserDataResponse& user);

  Guild& Found(std::int64_t master);
  // Ends all his applications. Refused when he has a guild, or this one is full.
  void Admit(Guild& guild, std::int64_t player);
  void Dissolve(const Guild& guild);
  // For a player who leaves the game. His guild passes to its oldest member, or ends with him.
  void Forget(std::int64_t player);

  auto Fields() { return std::tie(founded_, guilds_); }

 private:
  void WithdrawApplications(std::int64_t player);

  std::int64_t founded_ = 0;  // so far
  std::vector<Guild> guilds_;
};

// The guild of the acting player. Refused when he has none, or isn't its master.
Guild& GuildOfMember(Session& session);
Guild& GuildOfMaster(Session& session);

// What a player can do for his guild today. It stays with him when he changes the guild.
struct GuildMissions final : StoredFields<GuildMissions> {
  static constexpr const char* Name = "guild missions";

  std::int32_t Day = 0;
  std::vector<Proto_GuildMissionProgress> Missions;

  auto Fields() { return std::tie(Day, Missions); }
};

}  // namespace talvora
