#pragma once

#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

// Creates a flow: a connection that only these players can join. Returns its id.
std::string CreateFlow(const Texts& accounts, std::uint64_t seconds);

}  // namespace localcloud
