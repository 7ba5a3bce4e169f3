#include "client/protocol/messages/community/NewbieQuests.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityNewbieQuests() {
  return Register<GetNewbieQuestCompleteResponse, GetNewbieQuestCompleteRequest, GetNewbieQuestListResponse,
                  GetNewbieQuestListRequest, GetNewbieRewardResponse, GetNewbieRewardRequest>();
}

}  // namespace talvora::XDR
