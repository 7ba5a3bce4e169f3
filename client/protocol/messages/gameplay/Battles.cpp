/*
 * Registers the battle messages. BattleFieldInfo, VerifySkill and VerifyBattle are neither
 * requests nor responses but elements of lists inside other messages, yet they are message types
 * of their own and so have their own entries here.
 */
#include "client/protocol/messages/gameplay/Battles.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayBattles() {
  return Register<BattleFieldInfo, DeployUnitIntoBattleResponse, DeployUnitIntoBattleRequest, EndBattleResponse,
                  EndBattleRequest, QueryBattleStatusDataResponse, QueryBattleStatusDataRequest, VerifySkill,
                  VerifyBattle, RegisterBattleEndTimeResponse, RegisterBattleEndTimeRequest, RemoveBattleResponse,
                  RemoveBattleRequest, StartBattleResponse, StartBattleRequest, UpdateBattleFieldResponse,
                  UpdateBattleFieldRequest, UpdateMonsterStatusResponse, UpdateMonsterStatusRequest,
                  UpdateUnitStatusResponse, UpdateUnitStatusRequest, UseDriverSkillResponse, UseDriverSkillRequest>();
}

}  // namespace talvora::XDR
