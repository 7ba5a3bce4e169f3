#pragma once

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Hands freed memory back to the system every few seconds; the allocator would keep what loading has left behind.
class GarbageCollectManager : public SceneSingleton<GarbageCollectManager> {
 public:
  void onStart() override { start(*this, Collect()); }

 private:
  static Routine Collect();
};

}  // namespace talvora
