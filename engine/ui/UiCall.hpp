#pragma once

#include <string>
#include <vector>

#include "engine/scene/World.hpp"

namespace talvora {

// An operation that a template names to be called, for example by a button's click. Without an argument of its own
// the operation gets what the event carries: a toggle's state, a slider's value.
struct UiCall {
  Ref<Object> target;
  std::string operation;
  Value argument;
};

void runCalls(const std::vector<UiCall>& calls, const Value& argument = {});

inline void remapRefs(UiCall& call, const CloneMap& map) { remapRefs(call.target, map); }

// As a list of target, operation and, if there is one, the argument.
template <>
struct ValueTraits<UiCall> {
  static constexpr bool converts = true;
  static Value to(const UiCall& call);
  static UiCall from(const Value& value);
};

}  // namespace talvora
