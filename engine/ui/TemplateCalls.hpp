#pragma once

#include <string>
#include <vector>

#include "engine/scene/World.hpp"

namespace talvora {

// Operations that a template assigns to an event, such as a button's click. Examples: "OnClickClose" or, with an
// argument, "OnClickTab 2". Without an argument, the operation receives the event's value, such as a slider's value.
using TemplateCalls = std::vector<std::string>;

// Calls each operation on `from` or, if `from` doesn't have it, on the nearest ancestor that does.
void runCalls(Object& from, const TemplateCalls& calls, const Value& argument = {});

}  // namespace talvora
