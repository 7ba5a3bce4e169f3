#include "client/protocol/messages/community/Rankings.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityRankings() {
  return Register<GetDailyRewardResponse, GetDailyRewardRequest, GetEventRankListResponse, GetEventRankListRequest,
                  GetEventRewardResponse, GetEventRewardRequest, GetMasterRankListResponse, GetMasterRankListRequest,
                  GetMasterRewardResponse, GetMasterRewardRequest, GetMyEventRankResponse, GetMyEventRankRequest,
                  GetMyMasterRankResponse, GetMyMasterRankRequest, GetMyWeeklyRankResponse, GetMyWeeklyRankRequest,
                  GetWeeklyRankListResponse, GetWeeklyRankListRequest, GetWeeklyRewardResponse,
                  GetWeeklyRewardRequest>();
}

}  // namespace talvora::XDR
