/*
 * Trims the heap at the start and then every five seconds until the routine is stopped.
 */
#include "client/startup/GarbageCollectManager.hpp"

#include <malloc.h>

namespace talvora {

Routine GarbageCollectManager::Collect() {
  constexpr float GCDuration = 5;  // seconds
  while (true) {
    malloc_trim(0);
    co_await forSeconds(GCDuration);
  }
}

}  // namespace talvora
