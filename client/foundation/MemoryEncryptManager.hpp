#pragma once

#include "engine/base/Masked.hpp"

namespace talvora {

// Masks numbers in memory to protect them from cheating tools. Don't call it directly: declare fields as Masked<T>.
class MemoryEncryptManager {
 public:
  // Sets random masks. Called at program start, before any value is masked. A restart of the game keeps the masks,
  // because values masked earlier are still in use.
  static void Init();

  // Masks a plain value, or unmasks a masked value.
  template <std::integral T>
  static T Crypt(T value) {
    return applyMask(value);
  }
};

}  // namespace talvora
