// Finding, joining and leading a guild. Refusals by the server aren't shown. Fetched data is stored in
// GuildState::GetGuildManager.
#pragma once

#include <string>
#include <vector>

#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Social.hpp"
#include "client/state/social/GuildState.hpp"

namespace talvora::Actions {

// Finding a guild.

Reply<> FetchRankedGuilds(std::int32_t from = 1, std::int32_t to = 100);
Reply<> FetchRecommendedGuilds();
Reply<> SearchGuilds(std::string keyword);
// Fetches the details of a guild in `list`. They are only stored if the guild is still in the list when the response
// arrives.
Reply<> FetchListedGuild(GuildState::GuildManager::GuildInfoSort list, std::string guid);

// Joining and leaving.

Reply<bool> JoinGuild(std::string guid);  // false if the master must accept the player first
// True if the player has applied to a guild, and it is time to check the application again.
bool IsGuildApplicationCheckDue();
Reply<> CheckGuildApplication();

Reply<bool> IsGuildNameFree(std::string name);
// Doesn't check the name, because only the server knows which names are allowed.
Reply<> CreateGuild(std::string name, std::string description, bool isOpen);

// True during a season of the guild war, when members can't leave or be expelled.
bool IsGuildAtWar();
Reply<> LeaveGuild();

// Functions for members.

// Finds out without a wait sign or a message whether the player has been expelled or the guild dissolved.
Reply<> CheckGuildMembership();
Reply<> FetchOwnGuild();
Reply<> FetchGuildMembers();  // also updates GetMyGuildUpdateTime
Reply<> FetchGuildMissions();

struct DonationRange {
  std::int32_t Min = 0, Max = 0;
  std::int32_t Unit = 1;  // gold per contribution point
};
DonationRange GetDonationRange();
// The server refuses if the guild can't accept this much gold any more, because other members have donated in the
// meantime.
Reply<> Donate(std::int32_t gold);

Reply<> CompleteGuildMission(std::int32_t missionId);

// Functions for the guild master.

Reply<std::vector<GuildState::GuildMemberInfo>> FetchGuildApplicants();  // without duplicates
Reply<> AcceptGuildApplicant(std::int64_t userId);
Reply<> RefuseGuildApplicant(std::int64_t userId);
Reply<> SetGuildFreeJoin(bool isFreeJoin);
Reply<> ChangeGuildNotice(std::string notice);
Reply<> ChangeGuildExplanation(std::string explanation);

Reply<> LevelUpGuild();

Reply<> ExpelGuildMember(std::int64_t userId);
Reply<> ChangeGuildMaster(std::int64_t userId);
Reply<> DismissGuild();

// Functions for the outposts of the guild war. The client stores nothing about outposts.

Reply<> PurchaseOutpost();
Reply<> AssignToOutpost(std::int32_t sector, std::int32_t location, std::int64_t userId);
Reply<> RemoveFromOutpost(std::int32_t sector, std::int32_t location);
Reply<> LeaveOutpost();

}  // namespace talvora::Actions
