/*
 * Registers the request and response types for friend villages and gems with the codec. A new pair
 * in the header needs its two entries here.
 */
#include "client/protocol/messages/community/VillageVisits.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityVillageVisits() {
  return Register<FriendTownDecoDataResponse, FriendTownDecoDataRequest, QueryTownRecvGemListResponse,
                  QueryTownRecvGemListRequest, TownPiggyCaptureResponse, TownPiggyCaptureRequest, TownRecvGemResponse,
                  TownRecvGemRequest, TownSendGemResponse, TownSendGemRequest>();
}

}  // namespace talvora::XDR
