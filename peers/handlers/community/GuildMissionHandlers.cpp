/*
 * Gives each player a daily set of guild missions, rewards completed ones, and takes donations.
 * The missions are kept in the player's own state and drawn only when the player fetches the list,
 * by the rules for the guild's level. Completing one takes the requested items from the player,
 * adds experience and stars to the shared guild, and sends the contents of boxes to the player's
 * mailbox. Donations turn the player's gold into stars for the guild.
 */
#include <algorithm>
#include <utility>

#include "client/masterdata/tables/GuildTables.hpp"
#include "client/protocol/messages/community/GuildMissions.hpp"
#include "client/state/rules/checks/Social.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/Calendar.hpp"
#include "peers/player/Find.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/Mailbox.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"

namespace talvora {
namespace {

using Grade = GuildTables::GuildQuest::Grade;

// Draws as many missions of each grade as the guild's level allows, the easiest first.
std::vector<Proto_GuildMissionProgress> DrawMissions(const GuildTables::GuildLevel& rules, Random& dice) {
  std::vector<Proto_GuildMissionProgress> missions;
  for (const Grade grade : {Grade::Star1, Grade::Star2, Grade::Star3, Grade::Star4}) {
    // A list of its own for this grade, from which drawn rows are removed. No mission can
    // therefore appear twice.
    auto rows = GuildRows().GetGuildQuests(grade);
    // Ends early if the grade has too few rows: a count of 3 with only 2 rows gives 2 missions.
    for (auto left = rules.GetGuildQuestGradeCount(grade); left > 0 && !rows.empty(); --left) {
      // The total limit takes precedence over the counts for the grades. With counts of 2, 2, 1
      // and 1 and a limit of 5, the mission with four stars is left out.
      if (missions.size() >= rules.GetGuildQuestMax()) return missions;
      const auto drawn = rows.begin() + dice.range(std::int64_t{0}, std::ssize(rows));
      const GuildTables::GuildQuest& row = **drawn;
      Proto_GuildMissionProgress& mission = missions.emplace_back();
      mission.GuildQuestId = row.GetId();
      // Whether a mission has boxes is decided when it is drawn, so the list already shows it and
      // fetching it again can't change it.
      if (dice.unit() < row.GetRewardRandomBoxRate())
        mission.RandomBoxCount = static_cast<std::int32_t>(row.GetRewardRandomBoxCount());
      // Comes last, because `row` was reached through the element that is erased here.
      rows.erase(drawn);
    }
  }
  return missions;
}

void ListGuildMissions(ActingPlayer& player, const RefreshGuildMissionProgressRequest&,
                       RefreshGuildMissionProgressResponse& answer) {
  constexpr NetworkResultCode NoGuild{400};  // makes the client close the mission screen
  // Doesn't use RequireGuild, because this refusal needs its own result code.
  const Guild* guild = player.Session.SharedState<GuildRegister>().FindByMember(player.Session.MemberId);
  if (!guild) throw Refusal(NoGuild, "the player isn't in a guild");
  GuildMissions& own = player.Session.State<GuildMissions>();
  // Another fetch on the same day returns the stored missions, including which of them are
  // completed. Without this test, players could draw again until they liked the result.
  if (const std::int32_t today = DayOf(player.Session.Now); own.Day != today) {
    own.Day = today;
    own.Missions = DrawMissions(*guild->GetLevelRow(), player.Dice);
  }
  answer.MissionsInProgress = own.Missions;
}

// The missions change every day. The old ones can still be completed until the player fetches the new list.
void Complete(ActingPlayer& player, const CompleteGuildMissionRequest& request, CompleteGuildMissionResponse& answer) {
  Guild& guild = RequireGuild(player.Session);
  Require(Actions::CanCompleteGuildMission(request.MissionId));
  auto* mission = Find(player.Session.State<GuildMissions>().Missions, &Proto_GuildMissionProgress::GuildQuestId,
                       request.MissionId);
  const auto row = GuildRows().GetGuildQuest(request.MissionId);
  mission->Completed = true;
  // The player hands over the requested items, so they can't be used for a second mission.
  player.RemoveItem(row->GetTargetItemId(), row->GetTargetItemCount());

  guild.Exp += row->GetRewardGuildExp();
  // Stars that don't fit are lost: with a reward of 50 and room for 30, the guild gets 30.
  // Experience has no such limit here.
  guild.Stars += std::min<std::int64_t>(row->GetRewardGuildStar(), guild.RoomForStars());
  // Also opens the boxes of earlier missions, which used to be only counted.
  for (auto boxes = mission->RandomBoxCount + std::exchange(player.Record.User.GuildBoxes, 0); boxes > 0; --boxes) {
    // Each box is drawn separately, and each reward is delivered as its own mail. A mission with 2
    // boxes and 3 boxes from earlier make 5 draws, all by the guild's present level.
    for (const Rewards::Reward& reward : player.DrawRewards(guild.GetLevelRow()->GetRandomBoxId()))
      player.Session.State<Mailbox>().Deliver(Mailbox::Kind::Bonus, reward, player.Session.Now);
  }
  answer.MissionId = request.MissionId;
}

// Accepts the whole amount or nothing, because the client always deducts the whole amount.
void Donate(ActingPlayer& player, const GuildDonationRequest& request, GuildDonationResponse& answer) {
  Guild& guild = RequireGuild(player.Session);
  // Must refuse an amount that can't be accepted in full, because nothing below reduces it.
  Require(Actions::CanDonate(request.Amount));
  player.Pay(Currency::Gold, request.Amount);
  // One gold becomes one star, so 500 gold adds 500 stars.
  guild.Stars += request.Amount;
  answer.Amount = request.Amount;
  answer.Total = guild.Stars;
}

}  // namespace

void AddGuildMissionHandlers(PlayerHandlers& handlers) {
  handlers.On<RefreshGuildMissionProgressRequest>(ListGuildMissions);
  handlers.On<CompleteGuildMissionRequest>(Complete);
  handlers.On<GuildDonationRequest>(Donate);
}

}  // namespace talvora
