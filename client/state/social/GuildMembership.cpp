#include "client/state/social/GuildMembership.hpp"

#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildState.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

std::string LostGuildNameKey() { return "GuildNameOf" + std::to_string(Self().MemberId); }

}  // namespace

void GuildMembership::Join(std::string guid, bool isMaster) {
  PlayerState::Player& player = Self();
  player.HasJoinedGuild = true;
  player.IsGuildMaster = isMaster;
  player.GuildGUID = std::move(guid);
  NotifyChanged();
}

void GuildMembership::Leave() {
  TakeLostGuildName();
  Lose();
}

void GuildMembership::Lose() {
  PlayerState::Player& player = Self();
  player.HasJoinedGuild = player.IsGuildMaster = false;
  NotifyChanged();
}

void GuildMembership::StoreLostGuildName(const std::string& guild) {
  App::current().preferences().storeText(LostGuildNameKey(), guild);
}

std::string GuildMembership::TakeLostGuildName() {
  Preferences& preferences = App::current().preferences();
  const auto name = preferences.getText(LostGuildNameKey());
  if (!name) return "";
  preferences.remove(LostGuildNameKey());
  preferences.save();
  return *name;
}

void GuildMembership::NotifyChanged() {
  Self().HasRequestedGuildJoin = false;
  Self().LastGuildJoinCheckTime = 0;
  Guilds() = {};
  OnChangeGuild();
}

}  // namespace talvora
