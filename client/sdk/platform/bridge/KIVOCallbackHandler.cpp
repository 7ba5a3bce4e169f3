#include "client/sdk/platform/bridge/KIVOCallbackHandler.hpp"

namespace talvora {

int KIVOCallbackHandler::Add(Waiting waiting) {
  callbacks_.emplace(handle_, std::move(waiting));
  return handle_++;
}

const std::any* KIVOCallbackHandler::Find(std::string_view kind, int handle) const {
  const auto found = callbacks_.find(handle);
  return found != callbacks_.end() && found->second.kind == kind ? &found->second.callback : nullptr;
}

void KIVOCallbackHandler::UnregisterCallback(int handle) { callbacks_.erase(handle); }

void KIVOCallbackHandler::HandleAnswer(std::string_view handler, NativePluginUtil::MessageReader& message) const {
  const int handle = message.GetIntValue();
  const auto found = callbacks_.find(handle);
  if (found == callbacks_.end() || found->second.reader.Handler != handler) return;
  const auto read = found->second.reader.Read;  // copied, because Read unregisters the callback
  read(handle, message);
}

void KIVOCallbackHandler::Fail(int handle) {
  const auto found = callbacks_.find(handle);
  if (found == callbacks_.end()) return;
  NativePluginUtil::MessageReader nothing("");
  if (const auto read = found->second.reader.Read) read(handle, nothing);  // an empty answer is read as a failure
  UnregisterCallback(handle);
}

}  // namespace talvora
