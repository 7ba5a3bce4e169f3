#include "client/protocol/messages/gameplay/Gamble.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayGamble() {
  return Register<ChallengeGambleResponse, ChallengeGambleRequest, EnterGambleResponse, EnterGambleRequest,
                  ProcessGambleByGemResponse, ProcessGambleByGemRequest, ProcessGambleResponse, ProcessGambleRequest>();
}

}  // namespace talvora::XDR
