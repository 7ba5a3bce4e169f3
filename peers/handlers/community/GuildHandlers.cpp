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

GuildRegister& AllGuilds(ActingPlayer& player) { return player.In.SharedState<GuildRegister>(); }

RowPtr<GuildTables::GuildCreation> Founding() { return OrRefuse(GuildRows().GetGuildCreation()); }

void CheckLength(std::string_view text) {
  if (!Actions::IsShortEnough(text)) throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE, "the text is too long");
}

void Create(ActingPlayer& player, const CreateGuildRequest& request, CreateGuildResponse& answer) {
  CheckLength(request.Name);
  CheckLength(request.Description);
  const std::string name = composed(request.Name);
  if (Actions::CheckGuildName(name) != Actions::GuildNameFault::None)
    throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE, "the guild's name is invalid");
  for (const Guild* other : AllGuilds(player).ByRank()) {
    if (IsSameName(other->Name, name))
      throw Refusal(NetworkResultCode::DUPLICATE_REQUEST, "another guild has this name");
  }
  Require(Actions::CanCreateGuild());
  Guild& guild = AllGuilds(player).Create(player.In.MemberId);
  guild.Name = name;
  guild.Description = request.Description;
  guild.IsOpen = request.Open;
  guild.Level = static_cast<std::int32_t>(Founding()->GetLevel());
  // Always charge gold, because the client ignores the currency in the table.
  player.Pay(Currency::Gold, Founding()->GetPrice());
  answer.CreatedGuildGUID = guild.Id;
}

// A player can apply to several closed guilds, and joins the first one that accepts.
void Join(ActingPlayer& player, const JoinGuildRequest& request, JoinGuildResponse& answer) {
  const std::int64_t self = player.In.MemberId;
  GuildRegister& guilds = AllGuilds(player);
  if (guilds.FindOf(self)) throw Refusal(NetworkResultCode::INVALID_OBJECT_STATE, "the player is already in a guild");
  Guild& guild = guilds.Get(request.GuildGUID);
  if (guild.IsOpen) {
    guilds.Admit(guild, self);
    answer.JoinedGuildGUID = guild.Id;
  } else if (!guild.HasApplicant(self)) {
    guild.Applicants.push_back(self);
  }
}

void Leave(ActingPlayer& player, const LeaveGuildRequest&, LeaveGuildResponse&) {
  Guild& guild = GuildOfMember(player.In);
  if (guild.Master == player.In.MemberId) {
    throw Refusal(NetworkResultCode::FORBIDDEN, "the master can't leave, but can hand over or dissolve the guild");
  }
  guild.Remove(player.In.MemberId);
}

Guild& GuildWithApplicant(ActingPlayer& master, std::int64_t applicant) {
  Guild& guild = GuildOfMaster(master.In);
  if (!guild.HasApplicant(applicant))
    throw Refusal(NetworkResultCode::NOT_FOUND, "the player hasn't applied to this guild");
  return guild;
}

Guild& GuildWithOtherMember(ActingPlayer& master, std::int64_t member) {
  Guild& guild = GuildOfMaster(master.In);
  if (member == guild.Master) throw Refusal(NetworkResultCode::INVALID_PARAMETER, "the member is the guild's master");
  if (!guild.HasMember(member)) throw Refusal(NetworkResultCode::NOT_FOUND, "the player isn't in this guild");
  return guild;
}

// Free, because the client neither shows nor charges the price in the table.
void LevelUp(ActingPlayer& player, const LevelUpGuildRequest&, LevelUpGuildResponse&) {
  Guild& guild = GuildOfMaster(player.In);
  Require(Actions::CanLevelUpGuild());
  ++guild.Level;
  guild.Exp = 0;
}

}  // namespace

void AddGuildHandlers(PlayerHandlers& handlers) {
  handlers.On<CreateGuildRequest>(Create);
  handlers.On<JoinGuildRequest>(Join);
  handlers.On<LeaveGuildRequest>(Leave);

  // Only for the guild's master.
  handlers.On<LevelUpGuildRequest>(LevelUp);
  handlers.On<DismissGuildRequest>(
      [](ActingPlayer& player, const auto&, auto&) { AllGuilds(player).Dissolve(GuildOfMaster(player.In)); });
  handlers.On<OpenGuildRequest>(
      [](ActingPlayer& player, const auto&, auto&) { GuildOfMaster(player.In).IsOpen = true; });
  handlers.On<CloseGuildRequest>(
      [](ActingPlayer& player, const auto&, auto&) { GuildOfMaster(player.In).IsOpen = false; });
  handlers.On<AcceptGuildMemberRequest>([](ActingPlayer& player, const auto& request, auto& answer) {
    AllGuilds(player).Admit(GuildWithApplicant(player, request.UserID), request.UserID);
    answer.UserID = request.UserID;
  });
  handlers.On<DenyGuildApplicationRequest>([](ActingPlayer& player, const auto& request, auto& answer) {
    std::erase(GuildWithApplicant(player, request.UserID).Applicants, request.UserID);
    answer.UserID = request.UserID;
  });
  handlers.On<ExpelGuildMemberRequest>([](ActingPlayer& player, const auto& request, auto&) {
    GuildWithOtherMember(player, request.UserID).Remove(request.UserID);
  });
  handlers.On<ChangeGuildMasterRequest>([](ActingPlayer& player, const auto& request, auto&) {
    GuildWithOtherMember(player, request.UserID).Master = request.UserID;
  });
  handlers.On<ChangeGuildMessageRequest>([](ActingPlayer& player, const auto& request, auto&) {
    CheckLength(request.Message);
    GuildOfMaster(player.In).Notice = request.Message;
  });
  handlers.On<ChangeGuildDescriptionRequest>([](ActingPlayer& player, const auto& request, auto&) {
    CheckLength(request.Description);
    GuildOfMaster(player.In).Description = request.Description;
  });
}

}  // namespace talvora
