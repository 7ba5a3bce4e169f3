#pragma once

#include <string>

namespace talvora::VillageData {

// Returns the player's village as JSON, in the format of the server's sample villages: a list with one entry, in UTF-8
// with a byte order mark.
std::string Write();

}  // namespace talvora::VillageData
