/*
 * Registers the event messages in a single call: the same 24 types that EventDesignEvents,
 * EventEventData, EventLiveEvents, EventProtectedScripts and EventQuests register in groups of 3,
 * 8, 3, 2 and 8. The list is kept by hand, so a type added to one of those groups has to be added
 * here too, or the two no longer agree.
 */
#include "client/protocol/Registration.hpp"
#include "client/protocol/messages/events/DesignEvents.hpp"
#include "client/protocol/messages/events/EventData.hpp"
#include "client/protocol/messages/events/LiveEvents.hpp"
#include "client/protocol/messages/events/ProtectedScripts.hpp"
#include "client/protocol/messages/events/Quests.hpp"

namespace talvora::XDR {

using namespace GameEventSystem;

MessageTypes EventMessages() {
  return Register<Master_Variables, Master_GameEvent, Master_GameEvents, ActionRecord, ActionHistory,
                  EventsDataResponse, EventsDataRequest, EventCompleteResponse, EventCompleteRequest,
                  EventCancelResponse, EventCancelRequest, Variables, GameEvent, GameEvents,
                  ExecuteProtectedScriptResponse, ExecuteProtectedScriptRequest, QueryEventsMasterDataVersionResponse,
                  QueryEventsMasterDataVersionRequest, EventsMasterDataResponse, EventsMasterDataRequest,
                  PurchaseQuestRegenResponse, PurchaseQuestRegenRequest, AcceptQuestResponse, AcceptQuestRequest>();
}

}  // namespace talvora::XDR
