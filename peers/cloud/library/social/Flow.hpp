#pragma once

#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

// Opens a flow that only these accounts may join, and gives its id.
std::string OpenFlow(const Texts& accounts, std::uint64_t seconds);

}  // namespace localcloud
