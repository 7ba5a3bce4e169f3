/*
 * Collects the message types for friends, short user profiles and rankings into one list by a
 * Register call.
 */
#include "client/protocol/messages/records/Players.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes RecordPlayers() {
  return Register<Proto_Friend, Proto_FriendBase, Proto_FriendBuilding, Proto_FriendCart, Proto_RankRewardInfo,
                  Proto_ThanksFriend, Proto_UserBrief, Proto_UserBriefEx, Proto_UserRankInfo>();
}

}  // namespace talvora::XDR
