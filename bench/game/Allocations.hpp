#pragma once

namespace talvora {

// Returns how often this thread has allocated memory.
long allocationCount();

}  // namespace talvora
