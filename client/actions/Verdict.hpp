#pragma once

#include <source_location>

#include "client/state/Reply.hpp"
#include "client/state/rules/Verdict.hpp"

namespace talvora::Actions {

void NoteRefusal(const Verdict& verdict, const std::source_location& action);

// What an action answers that is over at once. If it is a no, the log says why.
template <class Answer>
Answer Noted(Answer answer, const std::source_location& action = std::source_location::current()) {
  if (!answer) NoteRefusal(answer, action);
  return answer;
}

// The reply of an action whose check has failed: nothing was sent, and nothing shown. The log says why.
template <class T = void>
Reply<T> NotAllowed(const Verdict& verdict = {}, const std::source_location& action = std::source_location::current()) {
  NoteRefusal(verdict, action);
  return Refused<T>(NetworkResultCode::METHOD_NOT_ALLOWED);
}

}  // namespace talvora::Actions
