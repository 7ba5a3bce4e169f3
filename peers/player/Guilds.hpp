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
    std::int64_t Defender = 0;  // 0 if there is none
    auto Fields() { return std::tie(Sector, Location, Defender); }
  };

  std::string Id, Name, Description, Notice;
  bool IsOpen = true;  // if false, the master has to accept applicants
  std::int32_t Level = 1;
  std::int64_t Exp = 0, Stars = 0;
  std::int64_t Master = 0;
  std::vector<std::int64_t> Members, Applicants;  // in order of arrival; the master is also a member
  std::vector<Outpost> Outposts{{}};              // each guild starts with one

  RowPtr<GuildTables::GuildLevel> GetLevelRow() const;  // the table's row for this level
  bool HasMember(std::int64_t player) const;
  bool HasApplicant(std::int64_t player) const;
  bool IsFull() const;
  std::int64_t RoomForStars() const;
  void Remove(std::int64_t member);
  void RemoveDefender(std::int64_t member);

  auto Fields() {
    return std::tie(Id, Name, Description, Notice, IsOpen, Level, Exp, Stars, Master, Members, Applicants, Outposts);
  }
};

// The guilds of all players. Each guild has a master. A player can be in only one guild.
class GuildRegister final : public StoredFields<GuildRegister> {
 public:
  static constexpr const char* Name = "guilds";

  Guild* FindByMember(std::int64_t member);  // null if the member has no guild
  Guild& Get(const std::string& id);         // refuses an unknown id
  // Returns all guilds, sorted by level, then by experience, then by age.
  std::vector<const Guild*> GetGuildsByRank() const;
  bool HasApplied(std::int64_t player) const;
  // Fills in the player's guild, and whether an application is pending.
  void SetGuildFields(UserDataResponse& user);

  Guild& Create(std::int64_t master);
  // Adds a member, and withdraws the player's applications to other guilds. Refuses the request if the player has a
  // guild already, or if this guild is full.
  void AddMember(Guild& guild, std::int64_t player);
  void Dissolve(const Guild& guild);
  // Call when a player deletes their progress. If the player was a guild's master, the longest-standing member takes
  // over. An empty guild is dissolved.
  void RemovePlayer(std::int64_t player);

  auto Fields() { return std::tie(founded_, guilds_); }

 private:
  void WithdrawApplications(std::int64_t player);

  std::int64_t founded_ = 0;  // number of guilds ever created
  std::vector<Guild> guilds_;
};

// Returns the sender's guild, or refuses the request if there is none. RequireGuildAsMaster also refuses if the sender
// isn't the guild's master.
Guild& RequireGuild(Session& session);
Guild& RequireGuildAsMaster(Session& session);

// A player's guild missions of today. They stay the same if the player changes guilds.
struct GuildMissions final : StoredFields<GuildMissions> {
  static constexpr const char* Name = "guild missions";

  std::int32_t Day = 0;
  std::vector<Proto_GuildMissionProgress> Missions;

  auto Fields() { return std::tie(Day, Missions); }
};

}  // namespace talvora
