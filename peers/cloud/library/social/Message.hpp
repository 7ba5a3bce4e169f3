#pragma once

#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

// Returns the message as the cloud stores it, with a new id, cursor and time and the real sender.
Message ToStored(Message message, const std::string& sender);

}  // namespace localcloud
