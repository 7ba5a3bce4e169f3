#include "client/protocol/messages/masterdata/Skills.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes MasterSkills() {
  return Register<Master_SkillBuffDebuffs, Master_SkillBullet, Master_SkillBullets, Master_SkillHit, Master_SkillHits,
                  Master_SkillRate, Master_SkillRates, Master_SkillTargetting, Master_SkillTargettings,
                  SkillBuffDeBuffResponse, SkillBuffDeBuffRequest, SkillBulletDataResponse, SkillBulletDataRequest,
                  SkillHitDataResponse, SkillHitDataRequest, SkillRateDataResponse, SkillRateDataRequest,
                  SkillTargettingResponse, SkillTargettingRequest>();
}

}  // namespace talvora::XDR
