#include "client/protocol/messages/community/FriendDiscovery.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityFriendDiscovery() {
  return Register<GetFriendRankingInfoResponse, GetFriendRankingInfoRequest, QueryFriendKeywordSearchResponse,
                  QueryFriendKeywordSearchRequest, QueryIDPRecommendFriendListResponse,
                  QueryIDPRecommendFriendListRequest, QueryRecommendFriendListResponse, QueryRecommendFriendListRequest,
                  QueryThanksFriendListResponse, QueryThanksFriendListRequest>();
}

}  // namespace talvora::XDR
