/*
 * Declares the messages for loading, completing and cancelling events. All three responses bring
 * GlobalVariables and Events, so one routine can take the state from each of them. Within a pair
 * the response's number is one above the request's, such as 50 and 51 for completion. Complete and
 * cancel name the event by its serial, because several live events may share an ID.
 */
#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/events/LiveEvents.hpp"

namespace talvora::GameEventSystem {

struct ActionRecord final : XDR::Message<ActionRecord, 30> {
  std::int32_t ActionType{};
  // The {} default is 0, so -1 has to be written explicitly for a type without a parameter.
  std::int32_t Param1{};  // -1 if this type has no parameter
  std::int64_t Param2{};
  XDR_FIELDS(ActionType, Param1, Param2)
};

struct ActionHistory final : XDR::Message<ActionHistory, 31> {
  std::vector<ActionRecord> Actions;
  XDR_FIELDS(Actions)
};

struct EventsDataResponse final : XDR::Message<EventsDataResponse, 41> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Variables GlobalVariables;
  GameEvents Events;
  // The type needs its namespace here because the member has the same name and would hide it
  // inside the struct.
  GameEventSystem::ActionHistory ActionHistory;
  XDR_FIELDS(ResultCode, ErrorMessage, GlobalVariables, Events, ActionHistory)
};

struct EventsDataRequest final : XDR::Message<EventsDataRequest, 40> {
  using Response = EventsDataResponse;
  XDR_FIELDS()
};

struct EventCompleteResponse final : XDR::Message<EventCompleteResponse, 51> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t EventSerial{};
  Variables GlobalVariables;
  GameEvents Events;
  XDR_FIELDS(ResultCode, ErrorMessage, EventSerial, GlobalVariables, Events)
};

struct EventCompleteRequest final : XDR::Message<EventCompleteRequest, 50> {
  using Response = EventCompleteResponse;
  std::int32_t EventSerial{};
  std::int64_t Time{};  // not a time, but the id of the event or achievement
  XDR_FIELDS(EventSerial, Time)
};

struct EventCancelResponse final : XDR::Message<EventCancelResponse, 53> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t EventSerial{};
  Variables GlobalVariables;
  GameEvents Events;
  XDR_FIELDS(ResultCode, ErrorMessage, EventSerial, GlobalVariables, Events)
};

// Has the same two fields as EventCompleteRequest, so only the message type tells a cancellation
// from a completion.
struct EventCancelRequest final : XDR::Message<EventCancelRequest, 52> {
  using Response = EventCancelResponse;
  std::int32_t EventSerial{};
  std::int64_t Time{};  // always 0
  XDR_FIELDS(EventSerial, Time)
};

}  // namespace talvora::GameEventSystem
