#pragma once

#include "engine/base/Masked.hpp"

namespace talvora {

// The masks under which numbers lie in memory. Fields are declared as Masked<T>, which does the rest.
class MemoryEncryptManager {
 public:
  // Draws the masks. The root component calls it before anything is masked; a restart of the game keeps them, because
  // values that were masked before live on.
  static void Init();

  // Masks a plain value, and unmasks a masked one.
  template <std::integral T>
  static T Crypt(T value) {
    return applyMask(value);
  }
};

}  // namespace talvora
