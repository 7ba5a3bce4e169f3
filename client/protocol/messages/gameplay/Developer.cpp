#include "client/protocol/messages/gameplay/Developer.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayDeveloper() {
  return Register<CheatCommandResponse, CheatCommandRequest, GetUserDataResponse, GetUserDataRequest, ItemAddResponse,
                  ItemAddRequest, PiggyAddResponse, PiggyAddRequest, UnitAddResponse, UnitAddRequest>();
}

}  // namespace talvora::XDR
