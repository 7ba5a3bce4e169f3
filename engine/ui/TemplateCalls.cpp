/*
 * Runs a template's operations, each on the nearest object upwards from the sender that has a
 * component with that operation.
 */
#include "engine/ui/TemplateCalls.hpp"

#include <algorithm>

namespace talvora {

void runCalls(Object& from, const TemplateCalls& calls, const Value& argument) {
  // Loops over a copy, because an operation may change the list it came from.
  for (const std::string& call : TemplateCalls(calls)) {
    // "OnClickTab 2" splits at 10 into "OnClickTab" and the text "2".
    const std::size_t blank = call.find(' ');
    const std::string operation = call.substr(0, blank);
    const auto knows = [&](const std::unique_ptr<Component>& component) {
      return component->type().operation(operation) != nullptr;
    };
    Object* receiver = &from;
    while (receiver && std::none_of(receiver->components().begin(), receiver->components().end(), knows))
      receiver = receiver->parent();
    if (receiver)
      receiver->send(operation, blank == std::string::npos ? argument : Value(call.substr(blank + 1)));
    else
      Log::warning("no receiver above \"", from.name, "\" for ", operation);
  }
}

}  // namespace talvora
