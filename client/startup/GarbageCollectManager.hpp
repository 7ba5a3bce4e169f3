#pragma once

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Returns freed memory to the system every few seconds. The allocator would keep the memory that loading has used.
class GarbageCollectManager : public SceneSingleton<GarbageCollectManager> {
 public:
  void onStart() override { start(*this, Collect()); }

 private:
  static Routine Collect();
};

}  // namespace talvora
