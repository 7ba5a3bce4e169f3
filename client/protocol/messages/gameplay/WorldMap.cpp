#include "client/protocol/messages/gameplay/WorldMap.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayWorldMap() {
  return Register<BushItemBoxRemoveResponse, BushItemBoxRemoveRequest, BushUnlockResponse, BushUnlockRequest,
                  CollectGatheredRareResourceResponse, CollectGatheredRareResourceRequest,
                  CollectGatheredResourceResponse, CollectGatheredResourceRequest, ModMapCoordinateResponse,
                  ModMapCoordinateRequest, QueryMapResourceDataResponse, QueryMapResourceDataRequest,
                  StartGatheringResourceResponse, StartGatheringResourceRequest>();
}

}  // namespace talvora::XDR
