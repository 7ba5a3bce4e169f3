#pragma once

#include <string>

namespace talvora {

namespace KIVOCallbackManager {

// Takes an answer or event of the platform to whoever waits for it. Whatever fails ends here, in the log, which never
// shows the message: tickets and transfer keys travel in it.
void Receive(const std::string& handler, const std::string& message);

}  // namespace KIVOCallbackManager

}  // namespace talvora
