#pragma once

namespace talvora {

// How often this thread has taken memory from the heap.
long countOfAllocations();

}  // namespace talvora
