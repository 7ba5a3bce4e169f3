/*
 * Declares two groups of messages. The first deals with the master data of events: one pair
 * carries the version alone, while the response of the other also brings the whole
 * Master_GameEvents list. The second acts on quests: both requests send an EventSerial, and both
 * responses return the global variables and the event list in the same layout as the complete and
 * cancel responses.
 */
#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/events/DesignEvents.hpp"
#include "client/protocol/messages/events/LiveEvents.hpp"

namespace talvora::GameEventSystem {

struct QueryEventsMasterDataVersionResponse final : XDR::Message<QueryEventsMasterDataVersionResponse, 21> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  // Text and not a number, so compare it for equality only: as strings, 10 sorts before 9.
  std::string Version;
  XDR_FIELDS(ResultCode, ErrorMessage, Version)
};

struct QueryEventsMasterDataVersionRequest final : XDR::Message<QueryEventsMasterDataVersionRequest, 20> {
  using Response = QueryEventsMasterDataVersionResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct EventsMasterDataResponse final : XDR::Message<EventsMasterDataResponse, 23> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Version;
  Master_GameEvents Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Version, Data)
};

struct EventsMasterDataRequest final : XDR::Message<EventsMasterDataRequest, 22> {
  using Response = EventsMasterDataResponse;
  std::string Version;
  XDR_FIELDS(Version)
};

struct PurchaseQuestRegenResponse final : XDR::Message<PurchaseQuestRegenResponse, 61> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t EventSerial{};
  Variables GlobalVariables;
  GameEvents Events;
  XDR_FIELDS(ResultCode, ErrorMessage, EventSerial, GlobalVariables, Events)
};

struct PurchaseQuestRegenRequest final : XDR::Message<PurchaseQuestRegenRequest, 60> {
  using Response = PurchaseQuestRegenResponse;
  std::int32_t EventSerial{};
  std::int64_t Time{};
  XDR_FIELDS(EventSerial, Time)
};

// Field for field the same as PurchaseQuestRegenResponse, so both can be handled alike.
struct AcceptQuestResponse final : XDR::Message<AcceptQuestResponse, 63> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t EventSerial{};
  Variables GlobalVariables;
  GameEvents Events;
  XDR_FIELDS(ResultCode, ErrorMessage, EventSerial, GlobalVariables, Events)
};

struct AcceptQuestRequest final : XDR::Message<AcceptQuestRequest, 62> {
  using Response = AcceptQuestResponse;
  std::int32_t EventSerial{};
  std::int64_t Time{};
  // The one field that PurchaseQuestRegenRequest doesn't have.
  std::int32_t Slot{};
  XDR_FIELDS(EventSerial, Time, Slot)
};

}  // namespace talvora::GameEventSystem
