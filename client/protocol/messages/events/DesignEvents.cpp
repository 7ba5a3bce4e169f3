/*
 * Registers the master form of events, of their variables and of the event list.
 */
#include "client/protocol/messages/events/DesignEvents.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

using namespace GameEventSystem;

MessageTypes EventDesignEvents() { return Register<Master_Variables, Master_GameEvent, Master_GameEvents>(); }

}  // namespace talvora::XDR
