/*
 * Sends the operations of an event to their targets and converts such calls to and from lists of
 * values.
 */
#include "engine/ui/UiCall.hpp"

namespace talvora {

void runCalls(const std::vector<UiCall>& calls, const Value& argument) {
  // An operation may change the list that is being run, so a copy is used.
  const std::vector<UiCall> snapshot = calls;
  for (const UiCall& call : snapshot) {
    if (call.target) call.target->send(call.operation, call.argument.empty() ? argument : call.argument);
  }
}

Value ValueTraits<UiCall>::to(const UiCall& call) {
  Value::List list{Value(call.target), Value(call.operation)};
  if (!call.argument.empty()) list.push_back(call.argument);
  return Value(std::move(list));
}

UiCall ValueTraits<UiCall>::from(const Value& value) {
  UiCall call;
  const auto* list = std::get_if<Value::List>(&value.data);
  // Too short a list gives a call without a target, which runCalls skips.
  if (!list || list->size() < 2) return call;
  call.target = ValueTraits<Ref<Object>>::from((*list)[0]);
  call.operation = (*list)[1].asText();
  if (list->size() > 2) call.argument = (*list)[2];
  return call;
}

}  // namespace talvora
