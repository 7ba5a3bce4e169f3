#include "client/protocol/messages/gameplay/Piggies.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayPiggies() {
  return Register<PiggyGrowUpCompleteResponse, PiggyGrowUpCompleteRequest, PiggyGrowUpResponse, PiggyGrowUpRequest,
                  PiggyLevelUpResponse, PiggyLevelUpRequest, PiggySellResponse, PiggySellRequest>();
}

}  // namespace talvora::XDR
