/*
 * Moves the player into or out of a guild on the client. A join or a loss first writes the flags
 * in Self(), then wipes the guild data and raises OnChangeGuild, so handlers find the new
 * membership together with an empty Guilds().
 */
#include "client/state/social/GuildMembership.hpp"

#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildState.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

// The member id in the key keeps the names of several accounts on one device apart.
std::string LostGuildNameKey() { return "GuildNameOf" + std::to_string(Self().MemberId); }

}  // namespace

void GuildMembership::Join(std::string guid, bool isMaster) {
  PlayerState::Player& player = Self();
  player.HasJoinedGuild = true;
  player.IsGuildMaster = isMaster;
  player.GuildGUID = std::move(guid);
  ClearDataAndNotify();
}

void GuildMembership::Leave() {
  // A player who leaves by choice must not get the message about a lost guild later; ClearGuild
  // alone keeps the name.
  PopLostGuildName();
  ClearGuild();
}

void GuildMembership::ClearGuild() {
  PlayerState::Player& player = Self();
  player.HasJoinedGuild = player.IsGuildMaster = false;
  ClearDataAndNotify();
}

void GuildMembership::RememberGuildName(const std::string& guild) {
  App::current().preferences().setTextAndSave(LostGuildNameKey(), guild);
}

std::string GuildMembership::PopLostGuildName() {
  Preferences& preferences = App::current().preferences();
  const auto name = preferences.getText(LostGuildNameKey());
  if (!name) return "";
  preferences.remove(LostGuildNameKey());
  preferences.save();
  return *name;
}

void GuildMembership::ClearDataAndNotify() {
  Self().HasRequestedGuildJoin = false;
  Self().LastGuildJoinCheckTime = 0;
  Guilds() = {};
  OnChangeGuild();
}

}  // namespace talvora
