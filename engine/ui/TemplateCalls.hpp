#pragma once

#include <string>
#include <vector>

#include "engine/scene/World.hpp"

namespace talvora {

// Operations that a template assigns to an event, for example to a button's click: "OnClickClose" or, with a text as
// argument, "OnClickTab 2". Without an argument, the operation receives the event's value, such as that of a slider.
using TemplateCalls = std::vector<std::string>;

// Runs each call on the nearest object that has such an operation: `from` or one of its ancestors.
void runCalls(Object& from, const TemplateCalls& calls, const Value& argument = {});

}  // namespace talvora
