#pragma once

#include "client/protocol/Message.hpp"

namespace talvora::GameEventSystem {

struct ExecuteProtectedScriptResponse final : XDR::Message<ExecuteProtectedScriptResponse, 71> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t EventSerial{};
  std::int32_t EventID{};
  std::string ScriptName;
  XDR_FIELDS(ResultCode, ErrorMessage, EventSerial, EventID, ScriptName)
};

struct ExecuteProtectedScriptRequest final : XDR::Message<ExecuteProtectedScriptRequest, 70> {
  using Response = ExecuteProtectedScriptResponse;
  std::int32_t EventSerial{};  // 0 if there is no event
  std::int32_t EventID{};
  std::string ScriptName;
  std::int64_t Time{};  // not a time, but the id of an event or achievement, or 0
  XDR_FIELDS(EventSerial, EventID, ScriptName, Time)
};

}  // namespace talvora::GameEventSystem
