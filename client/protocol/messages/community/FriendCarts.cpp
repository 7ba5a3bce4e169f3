#include "client/protocol/messages/community/FriendCarts.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityFriendCarts() {
  return Register<RandomFriendCreateResponse, RandomFriendCreateRequest, RandomFriendGetFriendPointResponse,
                  RandomFriendGetFriendPointRequest>();
}

}  // namespace talvora::XDR
