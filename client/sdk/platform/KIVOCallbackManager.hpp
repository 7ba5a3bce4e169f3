#pragma once

#include <string>

namespace talvora {

namespace KIVOCallbackManager {

// Passes an answer or event from the platform to its callback or listeners. Logs errors, but never the message, because
// it may contain tickets and transfer keys.
void Receive(const std::string& handler, const std::string& message);

}  // namespace KIVOCallbackManager

}  // namespace talvora
