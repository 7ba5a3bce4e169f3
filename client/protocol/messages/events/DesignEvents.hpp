/*
 * Describes events in their master form: Master_GameEvents holds a list of Master_GameEvent, and
 * each of those has its local variables and three groups of scripts. There is no Serial as in
 * GameEvent, so ID is the only number that names an event.
 */
#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/ScriptFields.hpp"
#include "client/protocol/messages/events/EventTypes.hpp"

namespace talvora::GameEventSystem {

struct Master_Variables final : XDR::Message<Master_Variables, 13> {
  // A plain list, while the live Variables type holds a VariableMap.
  std::vector<Variable> values;
  XDR_FIELDS(values)
};

struct Master_GameEvent final : XDR::Message<Master_GameEvent, 10> {
  static constexpr const char* kName = "Event";
  std::int32_t ID{};
  EventTypes Type{};
  bool ServerOnly{};  // never runs on the client
  Master_Variables LocalVariables;
  ScriptTrees PublicScripts;
  ScriptTrees ProtectedScripts;
  ScriptTrees PrivateScripts;
  XDR_FIELDS(ID, Type, ServerOnly, LocalVariables, PublicScripts, ProtectedScripts, PrivateScripts)
};

struct Master_GameEvents final : XDR::Message<Master_GameEvents, 11> {
  static constexpr const char* kName = "Events";
  std::vector<Master_GameEvent> Data;
  XDR_FIELDS(Data)
};

}  // namespace talvora::GameEventSystem
