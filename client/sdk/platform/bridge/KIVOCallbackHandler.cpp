#include "client/sdk/platform/bridge/KIVOCallbackHandler.hpp"

namespace talvora {

int KIVOCallbackHandler::Add(std::string_view kind, std::any callback) {
  callbacks_.emplace(handle_, Waiting{kind, std::move(callback)});
  return handle_++;
}

const std::any* KIVOCallbackHandler::Find(std::string_view kind, int handle) const {
  const auto found = callbacks_.find(handle);
  return found != callbacks_.end() && found->second.kind == kind ? &found->second.callback : nullptr;
}

void KIVOCallbackHandler::UnregisterCallback(int handle) { callbacks_.erase(handle); }

}  // namespace talvora
