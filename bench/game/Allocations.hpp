#pragma once

namespace talvora {

// Returns how often this thread has allocated memory.
long countOfAllocations();

}  // namespace talvora
