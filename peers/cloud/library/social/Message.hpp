#pragma once

#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

// The message as the cloud keeps it: with its own id and cursor, its time, and the true sender.
Message Posted(Message message, const std::string& sender);

}  // namespace localcloud
