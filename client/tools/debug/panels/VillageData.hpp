#pragma once

#include <string>

namespace talvora::VillageData {

// The player's village as the game server takes it for a model village: a JSON list with one entry, as UTF-8 with a
// byte order mark.
std::string Write();

}  // namespace talvora::VillageData
