/*
 * Gathers the nine buff and skill message types into one MessageTypes value through the template
 * arguments of Register.
 */
#include "client/protocol/messages/masterdata/Buffs.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes MasterBuffs() {
  return Register<Master_Buff, Master_Buffs, BuffMasterDataResponse, BuffMasterDataRequest, Master_SkillBase,
                  Master_SkillBases, Master_SkillBuffDebuff, SkillBaseDataResponse, SkillBaseDataRequest>();
}

}  // namespace talvora::XDR
