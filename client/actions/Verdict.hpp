#pragma once

#include <source_location>

#include "client/state/Reply.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

void LogRefusal(const Verdict& verdict, const std::source_location& action);

// Returns `answer`, and logs the reason if it is a refusal. Use this for actions that don't wait for a response.
template <class Answer>
Answer LogIfRefused(Answer answer, const std::source_location& action = std::source_location::current()) {
  if (!answer) LogRefusal(answer, action);
  return answer;
}

// Logs why an action's check has failed, and returns a failed reply. Nothing is sent or shown.
template <class T = void>
Reply<T> LogAndRefuse(const Verdict& verdict = {},
                      const std::source_location& action = std::source_location::current()) {
  LogRefusal(verdict, action);
  return Refused<T>(NetworkResultCode::METHOD_NOT_ALLOWED);
}

}  // namespace talvora::Actions
