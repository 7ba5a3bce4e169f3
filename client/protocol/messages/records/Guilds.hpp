/*
 * Holds guild data as plain records: applications to join, a short and a full description of a
 * guild, mission progress and purchased outposts. Two wrapper structs turn single records into a
 * collection, a map for applications and a vector for missions.
 */
#pragma once

#include "client/protocol/Map.hpp"
#include "client/protocol/Message.hpp"

namespace talvora {

struct Proto_GuildApplication final : XDR::Message<Proto_GuildApplication, 185111386> {
  std::int64_t UserID{};
  std::int32_t Time{};
  XDR_FIELDS(UserID, Time)
};

struct Proto_GuildApplications final : XDR::Message<Proto_GuildApplications, 58828842> {
  // The key has the type of the UserID inside the value, and a map holds one entry per key.
  XDR::Map<std::int64_t, Proto_GuildApplication> GuildApplications;
  XDR_FIELDS(GuildApplications)
};

struct Proto_GuildBrief final : XDR::Message<Proto_GuildBrief, 13462346> {
  std::string GUID;  // the guild's identifier
  std::string Name;
  std::string ExactName;
  std::int32_t Level{};
  std::int32_t MemberCount{};
  std::int32_t Rank{};
  bool Open{};  // true if anybody may join
  XDR_FIELDS(GUID, Name, ExactName, Level, MemberCount, Rank, Open)
};

// Starts with the same seven members as Proto_GuildBrief but does not derive from it, so a change
// to the shared part has to be made in both structs.
struct Proto_GuildInfo final : XDR::Message<Proto_GuildInfo, 176707818> {
  std::string GUID;  // the guild's identifier
  std::string Name;
  std::string ExactName;
  std::int32_t Level{};
  std::int32_t MemberCount{};
  std::int32_t Rank{};
  bool Open{};  // true if anybody may join
  std::string Description;
  std::int64_t GuildMaster{};
  std::int32_t GuildMasterLevel{};
  std::string GuildMasterName;
  std::string Message;
  std::int32_t GuildWarSeasonID{};
  std::int64_t Gold{};  // the guild's own gold, which GuildState calls its stars
  std::int64_t Exp{};
  XDR_FIELDS(GUID, Name, ExactName, Level, MemberCount, Rank, Open, Description, GuildMaster, GuildMasterLevel,
             GuildMasterName, Message, GuildWarSeasonID, Gold, Exp)
};

struct Proto_GuildMissionProgress final : XDR::Message<Proto_GuildMissionProgress, 155219626> {
  std::int32_t GuildQuestId{};
  bool Completed{};
  std::int32_t RandomBoxCount{};
  XDR_FIELDS(GuildQuestId, Completed, RandomBoxCount)
};

struct Proto_GuildMissions final : XDR::Message<Proto_GuildMissions, 4596170> {
  std::vector<Proto_GuildMissionProgress> Missions;
  XDR_FIELDS(Missions)
};

struct Proto_PurchasedOutposts final : XDR::Message<Proto_PurchasedOutposts, 86243642> {
  // XDR_FIELDS repeats the member's exact spelling, so a rename has to change both lines.
  std::vector<std::string> PurchaedOutposts;
  XDR_FIELDS(PurchaedOutposts)
};

}  // namespace talvora
