/*
 * Describes live events. GameEvents holds a list of GameEvent, and each of those has its own
 * Variables and three groups of scripts; the same Variables type also carries the global variables
 * in the responses. Apart from Serial and the type of its variables, GameEvent has the fields of
 * Master_GameEvent.
 */
#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/ScriptFields.hpp"
#include "client/protocol/messages/events/EventTypes.hpp"

namespace talvora::GameEventSystem {

struct Variables final : XDR::Message<Variables, 35> {
  VariableMap values;
  XDR_FIELDS(values)
};

// Not final, unlike its neighbours, so another type may derive from it.
struct GameEvent : XDR::Message<GameEvent, 32> {
  static constexpr const char* kName = "Event";
  std::int32_t Serial{};  // unique, while several events may have the same ID
  std::int32_t ID{};
  EventTypes Type{};
  bool ServerOnly{};  // never runs on the client
  Variables LocalVariables;
  ScriptTrees PublicScripts;
  ScriptTrees ProtectedScripts;
  ScriptTrees PrivateScripts;
  XDR_FIELDS(Serial, ID, Type, ServerOnly, LocalVariables, PublicScripts, ProtectedScripts, PrivateScripts)
};

struct GameEvents final : XDR::Message<GameEvents, 33> {
  static constexpr const char* kName = "Events";
  std::vector<GameEvent> GameEventData;
  XDR_FIELDS(GameEventData)
};

}  // namespace talvora::GameEventSystem
