/*
 * Registers the action history types and the request and response pairs for loading, completing
 * and cancelling events.
 */
#include "client/protocol/messages/events/EventData.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

using namespace GameEventSystem;

MessageTypes EventEventData() {
  return Register<ActionRecord, ActionHistory, EventsDataResponse, EventsDataRequest, EventCompleteResponse,
                  EventCompleteRequest, EventCancelResponse, EventCancelRequest>();
}

}  // namespace talvora::XDR
