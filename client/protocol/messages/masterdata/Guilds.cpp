#include "client/protocol/messages/masterdata/Guilds.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes MasterGuilds() {
  return Register<Master_GuildCreationRequirement, Master_GuildCreationRequirements, GuildCreationMasterDataResponse,
                  GuildCreationMasterDataRequest, Master_GuildLevel, Master_GuildLevels, GuildLevelMasterDataResponse,
                  GuildLevelMasterDataRequest, Master_GuildQuest, Master_GuildQuests, GuildQuestMasterDataResponse,
                  GuildQuestMasterDataRequest, Master_GuildWarMap, Master_GuildWarMaps, GuildWarMapMasterDataResponse,
                  GuildWarMapMasterDataRequest, Master_GuildWar, Master_GuildWars, GuildWarMasterDataResponse,
                  GuildWarMasterDataRequest, Master_ChatServer, Master_ChatServers>();
}

}  // namespace talvora::XDR
