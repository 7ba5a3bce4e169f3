#pragma once

#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

// Completes a message before it's stored: sets its id, cursor, time and sender.
Message MakeStoredMessage(Message message, const std::string& sender);

}  // namespace localcloud
