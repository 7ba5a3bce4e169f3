#include "client/protocol/messages/community/Notices.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityNotices() {
  return Register<AttendanceResponse, AttendanceRequest, InGameNoticeListResponse, InGameNoticeListRequest,
                  RewardAddResponse, RewardAddRequest, RewardListResponse, RewardListRequest>();
}

}  // namespace talvora::XDR
