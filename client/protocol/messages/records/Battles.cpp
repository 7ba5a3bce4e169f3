/*
 * Lists the battle records of Battles.hpp for registration, including those nested in
 * Proto_BattleField.
 */
#include "client/protocol/messages/records/Battles.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes RecordBattles() {
  return Register<Proto_DeployedUnit, Proto_DeployedMonster, Proto_BattleField, Proto_Buff, Proto_DriverSkillInfo,
                  Proto_Dungeon>();
}

}  // namespace talvora::XDR
