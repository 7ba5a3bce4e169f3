/*
 * Registers the types that make up live events: the variables, one event and the list.
 */
#include "client/protocol/messages/events/LiveEvents.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

using namespace GameEventSystem;

MessageTypes EventLiveEvents() { return Register<Variables, GameEvent, GameEvents>(); }

}  // namespace talvora::XDR
