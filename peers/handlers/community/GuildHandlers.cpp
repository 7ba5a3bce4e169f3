/*
 * Founds guilds, changes their membership and settings, and dissolves them. All handlers work on
 * Guild objects in the one register that the sessions share, so a change is visible to every
 * player at once. Small helper functions find the guild and check the player's role and the other
 * person, and throw a Refusal if something doesn't fit. The handlers can therefore use the
 * returned guild directly.
 */
#include "client/masterdata/tables/GuildTables.hpp"
#include "client/protocol/messages/community/GuildMembers.hpp"
#include "client/state/rules/checks/Social.hpp"
#include "engine/visual/text/Clusters.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"

namespace talvora {
namespace {

GuildRegister& GetGuildRegister(ActingPlayer& player) { return player.Session.SharedState<GuildRegister>(); }

RowPtr<GuildTables::GuildCreation> GetGuildCreationRow() { return RequireRow(GuildRows().GetGuildCreation()); }

// Applies the client's own rule to each text that players write for a guild. The callers check
// before they store anything.
void CheckLength(std::string_view text) {
  if (!Actions::IsShortEnough(text)) throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE, "the text is too long");
}

void Create(ActingPlayer& player, const CreateGuildRequest& request, CreateGuildResponse& answer) {
  CheckLength(request.Name);
  CheckLength(request.Description);
  // From here on, only the normalised name is checked, compared and stored. Comparing the raw text
  // could miss a guild with the same name in another encoding of the same characters.
  const std::string name = normaliseUnicode(request.Name);
  if (Actions::FindGuildNameFault(name) != Actions::GuildNameFault::None)
    throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE, "the guild's name is invalid");
  for (const Guild* other : GetGuildRegister(player).GetGuildsByRank()) {
    if (IsSameName(other->Name, name))
      throw Refusal(NetworkResultCode::DUPLICATE_REQUEST, "another guild has this name");
  }
  // The last check before the guild is created. A refusal up to here leaves no guild behind.
  Require(Actions::CanCreateGuild());
  Guild& guild = GetGuildRegister(player).Create(player.Session.MemberId);
  guild.Name = name;
  guild.Description = request.Description;
  guild.IsOpen = request.Open;
  // The table determines the level at which a new guild starts.
  guild.Level = static_cast<std::int32_t>(GetGuildCreationRow()->GetLevel());
  // Always charge gold, because the client ignores the currency in the table.
  player.Pay(Currency::Gold, GetGuildCreationRow()->GetPrice());
  answer.CreatedGuildGUID = guild.Id;
}

// A player can apply to several closed guilds, and joins the first one that accepts.
void Join(ActingPlayer& player, const JoinGuildRequest& request, JoinGuildResponse& answer) {
  const std::int64_t self = player.Session.MemberId;
  GuildRegister& guilds = GetGuildRegister(player);
  // A player can be in only one guild, so this holds for open and closed guilds alike.
  if (guilds.FindByMember(self))
    throw Refusal(NetworkResultCode::INVALID_OBJECT_STATE, "the player is already in a guild");
  Guild& guild = guilds.Get(request.GuildGUID);
  if (guild.IsOpen) {
    guilds.AddMember(guild, self);
    // Filled in only if the player has really joined. After an application to a closed guild it
    // stays empty.
    answer.JoinedGuildGUID = guild.Id;
  } else if (!guild.HasApplicant(self)) {
    // A repeated application is accepted silently, but doesn't add a second entry.
    guild.Applicants.push_back(self);
  }
}

void Leave(ActingPlayer& player, const LeaveGuildRequest&, LeaveGuildResponse&) {
  Guild& guild = RequireGuild(player.Session);
  // Otherwise the guild would be left with a master who isn't a member.
  if (guild.Master == player.Session.MemberId) {
    throw Refusal(NetworkResultCode::FORBIDDEN, "the master can't leave, but can hand over or dissolve the guild");
  }
  guild.Remove(player.Session.MemberId);
}

// Used to accept and to deny applications. The role is checked first, so a player who isn't the
// master is refused before the applicants are looked at.
Guild& RequireGuildWithApplicant(ActingPlayer& master, std::int64_t applicant) {
  Guild& guild = RequireGuildAsMaster(master.Session);
  if (!guild.HasApplicant(applicant))
    throw Refusal(NetworkResultCode::NOT_FOUND, "the player hasn't applied to this guild");
  return guild;
}

// Used to expel members and to hand over the guild. The master is excluded as a target, so masters
// can neither expel themselves nor hand the guild to themselves.
Guild& RequireGuildWithMember(ActingPlayer& master, std::int64_t member) {
  Guild& guild = RequireGuildAsMaster(master.Session);
  if (member == guild.Master) throw Refusal(NetworkResultCode::INVALID_PARAMETER, "the member is the guild's master");
  if (!guild.HasMember(member)) throw Refusal(NetworkResultCode::NOT_FOUND, "the player isn't in this guild");
  return guild;
}

// Free, because the client neither shows nor charges the price in the table.
void LevelUp(ActingPlayer& player, const LevelUpGuildRequest&, LevelUpGuildResponse&) {
  Guild& guild = RequireGuildAsMaster(player.Session);
  Require(Actions::CanLevelUpGuild());
  // Must come before the level changes, because the cost belongs to the level that the guild is
  // leaving. With 130 points and a cost of 100, 30 points remain for the next level.
  guild.Exp -= static_cast<std::int64_t>(guild.GetLevelRow()->GetLevelUpExp());
  ++guild.Level;
}

}  // namespace

void AddGuildHandlers(PlayerHandlers& handlers) {
  handlers.On<CreateGuildRequest>(Create);
  handlers.On<JoinGuildRequest>(Join);
  handlers.On<LeaveGuildRequest>(Leave);

  // Only the guild's master can send these requests.
  handlers.On<LevelUpGuildRequest>(LevelUp);
  // Dissolves the guild that the player leads. The request's content isn't used, so it can't name
  // another guild.
  handlers.On<DismissGuildRequest>([](ActingPlayer& player, const auto&, auto&) {
    GetGuildRegister(player).Dissolve(RequireGuildAsMaster(player.Session));
  });
  handlers.On<OpenGuildRequest>(
      [](ActingPlayer& player, const auto&, auto&) { RequireGuildAsMaster(player.Session).IsOpen = true; });
  handlers.On<CloseGuildRequest>(
      [](ActingPlayer& player, const auto&, auto&) { RequireGuildAsMaster(player.Session).IsOpen = false; });
  handlers.On<AcceptGuildMemberRequest>([](ActingPlayer& player, const auto& request, auto& answer) {
    // Fetches the guild through the applicant check, so nobody can be added without having
    // applied.
    GetGuildRegister(player).AddMember(RequireGuildWithApplicant(player, request.UserID), request.UserID);
    answer.UserID = request.UserID;
  });
  handlers.On<DenyGuildApplicationRequest>([](ActingPlayer& player, const auto& request, auto& answer) {
    // Keeps no trace of the refusal, so the player can apply to this guild again.
    std::erase(RequireGuildWithApplicant(player, request.UserID).Applicants, request.UserID);
    answer.UserID = request.UserID;
  });
  handlers.On<ExpelGuildMemberRequest>([](ActingPlayer& player, const auto& request, auto&) {
    RequireGuildWithMember(player, request.UserID).Remove(request.UserID);
  });
  handlers.On<ChangeGuildMasterRequest>([](ActingPlayer& player, const auto& request, auto&) {
    // Changes only the role. The former master stays in the guild and can now leave it like any
    // other member.
    RequireGuildWithMember(player, request.UserID).Master = request.UserID;
  });
  handlers.On<ChangeGuildMessageRequest>([](ActingPlayer& player, const auto& request, auto&) {
    CheckLength(request.Message);
    // Members see this text as `Message` in the guild's information.
    RequireGuildAsMaster(player.Session).Notice = request.Message;
  });
  handlers.On<ChangeGuildDescriptionRequest>([](ActingPlayer& player, const auto& request, auto&) {
    CheckLength(request.Description);
    RequireGuildAsMaster(player.Session).Description = request.Description;
  });
}

}  // namespace talvora
