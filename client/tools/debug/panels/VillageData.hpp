#pragma once

#include <string>

namespace talvora::VillageData {

// Returns the player's village in the server's format for model villages: a JSON list with one entry, in UTF-8 with a
// byte order mark.
std::string Write();

}  // namespace talvora::VillageData
