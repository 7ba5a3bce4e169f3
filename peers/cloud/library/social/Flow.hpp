#pragma once

#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

// Creates a flow that only these accounts can join, and returns its id.
std::string CreateFlow(const Texts& accounts, std::uint64_t seconds);

}  // namespace localcloud
