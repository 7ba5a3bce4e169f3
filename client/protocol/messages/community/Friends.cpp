#include "client/protocol/messages/community/Friends.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityFriends() {
  return Register<AddFriendResponse, AddFriendRequest, EachOtherFriendAcceptResponse, EachOtherFriendAcceptRequest,
                  EachOtherFriendCancelResponse, EachOtherFriendCancelRequest, EachOtherFriendDenyResponse,
                  EachOtherFriendDenyRequest, EachOtherFriendResponse, EachOtherFriendRequest, GetFriendPointResponse,
                  GetFriendPointRequest, QueryFriendListResponse, QueryFriendListRequest, RemoveFriendResponse,
                  RemoveFriendRequest>();
}

}  // namespace talvora::XDR
