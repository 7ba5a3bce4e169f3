// For developers: gives the player birds, piggies and items for free. They are added immediately, and reported to the
// server later. Callers must check that there is enough space, and that the tables contain the id.
#pragma once

#include <cstdint>

namespace talvora::Gifts {

void GiveBirds(std::int32_t id, std::int32_t count);
void GivePiggies(std::int32_t id, std::int32_t count);
// `endTime` is when the items expire, in Unix seconds. If it is 0, only one-day items expire.
void GiveItems(std::int32_t id, std::int32_t count, std::int64_t endTime = 0);

}  // namespace talvora::Gifts
