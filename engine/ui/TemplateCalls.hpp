#pragma once

#include <string>
#include <vector>

#include "engine/scene/World.hpp"

namespace talvora {

// Operations that a template names to be called, for example by a button's click: "OnClickClose" or, with a text as
// its argument, "OnClickTab 2". Without one the operation gets what the event carries, such as a slider's value.
using TemplateCalls = std::vector<std::string>;

// Each goes to the nearest object, from this one upwards, that has a component with such an operation.
void runCalls(Object& from, const TemplateCalls& calls, const Value& argument = {});

}  // namespace talvora
