#pragma once

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Returns freed memory to the system every few seconds. Otherwise, the allocator would keep the memory that loading
// needed.
class GarbageCollectManager : public SceneSingleton<GarbageCollectManager> {
 public:
  void onStart() override { start(*this, Collect()); }

 private:
  static Routine Collect();
};

}  // namespace talvora
