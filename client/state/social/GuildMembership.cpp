#include "client/state/social/GuildMembership.hpp"

#include "client/state/GameData.hpp"

namespace talvora {

void GuildMembership::Enter(std::string guid, bool isMaster) {
  GameData::Player& player = GameData::Instance().PlayerData();
  player.HasJoinedGuild = true;
  player.IsGuildMaster = isMaster;
  player.GuildGUID = std::move(guid);
  Changed();
}

void GuildMembership::Leave() {
  GameData::Player& player = GameData::Instance().PlayerData();
  player.HasJoinedGuild = player.IsGuildMaster = false;
  Changed();
}

void GuildMembership::Changed() {
  GameData& data = GameData::Instance();
  data.PlayerData().HasRequestedGuildJoin = false;
  data.PlayerData().LastGuildJoinCheckTime = 0;
  data.GetGuildManager() = {};
  OnChangeGuild();
}

}  // namespace talvora
