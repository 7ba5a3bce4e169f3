// What developers give themselves: without a price, at once here, and with a deferred request on the server. Check the
// room before, and that the tables have the id.
#pragma once

#include <cstdint>

namespace talvora::Gifts {

void GiveBirds(std::int32_t id, std::int32_t count);
void GivePiggies(std::int32_t id, std::int32_t count);
// `endTime` is for disposable items, in Unix seconds; 0 for those that stay.
void GiveItems(std::int32_t id, std::int32_t count, std::int64_t endTime = 0);

}  // namespace talvora::Gifts
