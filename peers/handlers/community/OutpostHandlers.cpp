/*
 * Handles buying guild outposts and assigning, removing and withdrawing their defenders. The
 * guild's outpost list is the shared state: Purchase() extends it in a fixed order, and the other
 * handlers change the Defender of its entries, where 0 means nobody. Buying, assigning and
 * removing go through RequireGuildAsMaster(), while leaving needs just membership.
 */
#include <algorithm>

#include "client/protocol/messages/community/GuildWar.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/PlayerHandlers.hpp"

// Guilds can buy outposts and assign defenders to them. Outposts have no effect, because this server runs no guild
// wars.

namespace talvora {
namespace {

// Together the sectors have 1 + 2 + 3 + 4 = 10 locations.
constexpr std::int32_t Sectors = 4;  // sector N has N locations

// The reference points into the guild's list, so don't keep it while outposts are added.
Guild::Outpost& RequireOutpost(Guild& guild, std::int32_t sector, std::int32_t location) {
  for (Guild::Outpost& outpost : guild.Outposts)
    if (outpost.Sector == sector && outpost.Location == location) return outpost;
  throw Refusal(NetworkResultCode::MISSING_OBJECT, "the guild has no such outpost");
}

// Adds the next outpost. It is free, since no table contains a price.
void Purchase(ActingPlayer& player, const PurchaseOutpostRequest&, PurchaseOutpostResponse&) {
  // The last entry determines the next one, so the list must not be empty and must stay in order
  // of purchase.
  auto& outposts = RequireGuildAsMaster(player.Session).Outposts;
  Guild::Outpost next{outposts.back().Sector, outposts.back().Location + 1};
  // After 2/1 comes 2/2. The next would be 2/3, which is past the end of sector 2, so it becomes
  // 3/1. After 4/4 the result is 5/1, which is refused below.
  if (next.Location > next.Sector) next = {next.Sector + 1, 1};
  if (next.Sector > Sectors) throw Refusal(NetworkResultCode::MAX_REACHED);
  outposts.push_back(next);
}

// A member can only defend one outpost.
void AssignToOutpost(ActingPlayer& player, const AssignUserToOutpostRequest& request, AssignUserToOutpostResponse&) {
  Guild& guild = RequireGuildAsMaster(player.Session);
  Guild::Outpost& outpost = RequireOutpost(guild, request.SectorID, request.LocationID);
  if (!guild.HasMember(request.UserID)) throw Refusal(NetworkResultCode::NOT_FOUND, "the player isn't in this guild");
  // Must come before the assignment, or it would clear the new post as well. A different defender
  // of this outpost is simply replaced.
  guild.RemoveDefender(request.UserID);
  outpost.Defender = request.UserID;
}

void RemoveFromOutpost(ActingPlayer& player, const RetractUserFromOutpostRequest& request,
                       RetractUserFromOutpostResponse& answer) {
  // Succeeds even if the outpost has no defender.
  RequireOutpost(RequireGuildAsMaster(player.Session), request.SectorID, request.LocationID).Defender = 0;
  answer.SectorID = request.SectorID;
  answer.LocationID = request.LocationID;
}

void LeaveOutpost(ActingPlayer& player, const RetreatFromAssignedOutpostRequest&, RetreatFromAssignedOutpostResponse&) {
  Guild& guild = RequireGuild(player.Session);
  // Checked first so that the client gets an error if there is nothing to leave.
  if (std::ranges::count(guild.Outposts, player.Session.MemberId, &Guild::Outpost::Defender) == 0) {
    throw Refusal(NetworkResultCode::MISSING_OBJECT, "the player doesn't defend an outpost");
  }
  guild.RemoveDefender(player.Session.MemberId);
}

}  // namespace

void AddOutpostHandlers(PlayerHandlers& handlers) {
  handlers.On<PurchaseOutpostRequest>(Purchase);
  handlers.On<AssignUserToOutpostRequest>(AssignToOutpost);
  handlers.On<RetractUserFromOutpostRequest>(RemoveFromOutpost);
  handlers.On<RetreatFromAssignedOutpostRequest>(LeaveOutpost);
}

}  // namespace talvora
