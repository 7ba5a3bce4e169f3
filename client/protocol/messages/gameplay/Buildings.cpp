/*
 * Registers twenty types, the request and response pairs for enabling, moving, buying, removing,
 * setting up and upgrading buildings, for adding slots and for ShootStar. Each response comes
 * before its request, as in the header.
 */
#include "client/protocol/messages/gameplay/Buildings.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayBuildings() {
  return Register<BuildingEnableResponse, BuildingEnableRequest, BuildingMoveResponse, BuildingMoveRequest,
                  BuildingPurchaseResponse, BuildingPurchaseRequest, BuildingRemoveResponse, BuildingRemoveRequest,
                  BuildingSetUpCompleteResponse, BuildingSetUpCompleteRequest, BuildingSetUpResponse,
                  BuildingSetUpRequest, BuildingSlotAddResponse, BuildingSlotAddRequest,
                  BuildingUpgradeCompleteResponse, BuildingUpgradeCompleteRequest, BuildingUpgradeResponse,
                  BuildingUpgradeRequest, ShootStarResponse, ShootStarRequest>();
}

}  // namespace talvora::XDR
