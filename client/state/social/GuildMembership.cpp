#include "client/state/social/GuildMembership.hpp"

#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildState.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

std::string NameKey() { return "GuildNameOf" + std::to_string(Self().MemberId); }

}  // namespace

void GuildMembership::Enter(std::string guid, bool isMaster) {
  PlayerState::Player& player = Self();
  player.HasJoinedGuild = true;
  player.IsGuildMaster = isMaster;
  player.GuildGUID = std::move(guid);
  Changed();
}

void GuildMembership::Leave() {
  TakeName();
  Lose();
}

void GuildMembership::Lose() {
  PlayerState::Player& player = Self();
  player.HasJoinedGuild = player.IsGuildMaster = false;
  Changed();
}

void GuildMembership::KeepName(const std::string& guild) { App::current().preferences().storeText(NameKey(), guild); }

std::string GuildMembership::TakeName() {
  Preferences& preferences = App::current().preferences();
  const auto name = preferences.getText(NameKey());
  if (!name) return "";
  preferences.remove(NameKey());
  preferences.save();
  return *name;
}

void GuildMembership::Changed() {
  Self().HasRequestedGuildJoin = false;
  Self().LastGuildJoinCheckTime = 0;
  Guilds() = {};
  OnChangeGuild();
}

}  // namespace talvora
