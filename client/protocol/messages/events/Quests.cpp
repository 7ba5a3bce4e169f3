/*
 * Registers the request and response pairs for the version and content of the master events, for
 * buying a quest regeneration and for accepting a quest.
 */
#include "client/protocol/messages/events/Quests.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

using namespace GameEventSystem;

MessageTypes EventQuests() {
  return Register<QueryEventsMasterDataVersionResponse, QueryEventsMasterDataVersionRequest, EventsMasterDataResponse,
                  EventsMasterDataRequest, PurchaseQuestRegenResponse, PurchaseQuestRegenRequest, AcceptQuestResponse,
                  AcceptQuestRequest>();
}

}  // namespace talvora::XDR
