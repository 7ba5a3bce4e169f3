#include "client/protocol/messages/masterdata/Achievements.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes MasterAchievements() {
  return Register<Master_Achievement, Master_Achievements, Master_BlackListWord, Master_SocialAction,
                  Master_SocialActions, Master_Stand, Master_Stands, Master_Store, Master_Stores,
                  MasterAchievementResponse, MasterAchievementRequest, MasterSocialActionResponse,
                  MasterSocialActionRequest, StandMasterDataResponse, StandMasterDataRequest, StoreMasterDataResponse,
                  StoreMasterDataRequest>();
}

}  // namespace talvora::XDR
