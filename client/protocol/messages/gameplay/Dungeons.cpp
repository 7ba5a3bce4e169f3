#include "client/protocol/messages/gameplay/Dungeons.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayDungeons() {
  return Register<DeployUnitIntoDungeonBattleResponse, DeployUnitIntoDungeonBattleRequest, DungeonEnterResponse,
                  DungeonEnterRequest, DungeonRegenResponse, DungeonRegenRequest, EndDungeonBattleResponse,
                  EndDungeonBattleRequest, OpenDungeonDropBoxResponse, OpenDungeonDropBoxRequest, RemoveDungeonResponse,
                  RemoveDungeonRequest, StartDungeonBattleResponse, StartDungeonBattleRequest,
                  UpdateDungeonMonsterStatusResponse, UpdateDungeonMonsterStatusRequest,
                  UpdateDungeonUnitStatusResponse, UpdateDungeonUnitStatusRequest>();
}

}  // namespace talvora::XDR
