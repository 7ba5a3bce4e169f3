#include "client/protocol/messages/masterdata/Monsters.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes MasterMonsters() {
  return Register<Master_Monster, Master_MonsterGroup, Master_MonsterGroupDrop, Master_MonsterGroupDrops,
                  Master_MonsterGroups, Master_Monsters, MasterMonsterGroupDropResponse, MasterMonsterGroupDropRequest,
                  MonsterGroupMasterDataResponse, MonsterGroupMasterDataRequest, MonsterMasterDataResponse,
                  MonsterMasterDataRequest>();
}

}  // namespace talvora::XDR
