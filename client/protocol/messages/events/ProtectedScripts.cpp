/*
 * Registers the request to execute a protected script together with its response.
 */
#include "client/protocol/messages/events/ProtectedScripts.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

using namespace GameEventSystem;

MessageTypes EventProtectedScripts() {
  return Register<ExecuteProtectedScriptResponse, ExecuteProtectedScriptRequest>();
}

}  // namespace talvora::XDR
