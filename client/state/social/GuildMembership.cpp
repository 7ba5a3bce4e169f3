#include "client/state/social/GuildMembership.hpp"

#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildState.hpp"

namespace talvora {

void GuildMembership::Enter(std::string guid, bool isMaster) {
  PlayerState::Player& player = Self();
  player.HasJoinedGuild = true;
  player.IsGuildMaster = isMaster;
  player.GuildGUID = std::move(guid);
  Changed();
}

void GuildMembership::Leave() {
  PlayerState::Player& player = Self();
  player.HasJoinedGuild = player.IsGuildMaster = false;
  Changed();
}

void GuildMembership::Changed() {
  Self().HasRequestedGuildJoin = false;
  Self().LastGuildJoinCheckTime = 0;
  Guilds() = {};
  OnChangeGuild();
}

}  // namespace talvora
