#include "client/protocol/messages/masterdata/Players.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes MasterPlayers() {
  return Register<Master_PlayerIcon, Master_PlayerIcons, Master_PlayerLevel, Master_PlayerLevels, Master_PlayerSetting,
                  Master_PlayerSettings, Master_Push, Master_Pushs, Master_Ranking, Master_Rankings, Master_Reward,
                  Master_Rewards, Master_RollingTip, Master_RollingTips, MasterPlayerIconResponse,
                  MasterPlayerIconRequest, PlayerLevelMasterDataResponse, PlayerLevelMasterDataRequest,
                  PlayerSettingMasterDataResponse, PlayerSettingMasterDataRequest, PushMasterDataResponse,
                  PushMasterDataRequest, RankingMasterDataResponse, RankingMasterDataRequest, RewardMasterDataResponse,
                  RewardMasterDataRequest, RollingTipResponse, RollingTipRequest>();
}

}  // namespace talvora::XDR
