// Gives things to the player for free, for developers. They are added immediately, and reported to the server later.
// Callers must check the free space and that the tables contain the id.
#pragma once

#include <cstdint>

namespace talvora::Gifts {

void GiveBirds(std::int32_t id, std::int32_t count);
void GivePiggies(std::int32_t id, std::int32_t count);
// `endTime` is the expiry time of disposable items in Unix seconds, 0 for all others.
void GiveItems(std::int32_t id, std::int32_t count, std::int64_t endTime = 0);

}  // namespace talvora::Gifts
