// Finding a guild, belonging to one, and leading it. A refusal by the server passes without an alert. What is looked at
// is fetched into GuildState::GetGuildManager.
#pragma once

#include <string>
#include <vector>

#include "client/state/Reply.hpp"
#include "client/state/rules/checks/Social.hpp"
#include "client/state/social/GuildState.hpp"

namespace talvora::Actions {

// Other guilds.

Reply<> LookAtRankedGuilds(std::int32_t from = 1, std::int32_t to = 100);
Reply<> LookAtRecommendedGuilds();
Reply<> SearchGuilds(std::string keyword);
// Fills in the details of a guild in that list, if it is still there by then.
Reply<> LookAtListedGuild(GuildState::GuildManager::GuildInfoSort list, std::string guid);

// Coming and going.

Reply<bool> JoinGuild(std::string guid);  // false where he has only applied
// He has applied, and hasn't asked for a while what became of it.
bool IsGuildApplicationDue();
Reply<> CheckGuildApplication();

Reply<bool> IsGuildNameFree(std::string name);
// The name is the server's to judge.
Reply<> FoundGuild(std::string name, std::string description, bool isOpen);

// Nobody leaves or is sent away during a war's attacks.
bool IsGuildAtWar();
Reply<> LeaveGuild();

// As a member.

Reply<> LookAtOwnGuild();
Reply<> LookAtGuildMembers();  // only this counts as a refresh of his guild
Reply<> LookAtGuildMissions();

struct DonationRange {
  std::int32_t Least = 0, Most = 0;
  std::int32_t Unit = 1;  // the gold that makes a contribution point
};
DonationRange RangeOfDonation();
// Others may have filled the guild up since he looked at it: then the server refuses.
Reply<> Donate(std::int32_t gold);

Reply<> CompleteGuildMission(std::int32_t missionId);

// As its master.

Reply<std::vector<GuildState::GuildMemberInfo>> LookAtGuildApplicants();  // each once
Reply<> AcceptGuildApplicant(std::int64_t userId);
Reply<> RefuseGuildApplicant(std::int64_t userId);
Reply<> SetGuildFreeJoin(bool isFreeJoin);
Reply<> ChangeGuildNotice(std::string notice);
Reply<> ChangeGuildExplanation(std::string explanation);

Reply<> LevelUpGuild();

Reply<> ExpelGuildMember(std::int64_t userId);
Reply<> ChangeGuildMaster(std::int64_t userId);
Reply<> DismissGuild();

// Outposts. The client keeps no record of them.

Reply<> PurchaseOutpost();
Reply<> AssignToOutpost(std::int32_t sector, std::int32_t location, std::int64_t userId);
Reply<> RetractFromOutpost(std::int32_t sector, std::int32_t location);
Reply<> RetreatFromOutpost();

}  // namespace talvora::Actions
