#pragma once

namespace talvora {

// How much was drawn in a frame.
struct DrawStatistics {
  int calls = 0;
  int triangles = 0;

  void add(int indexCount, int instanceCount = 1) {
    ++calls;
    triangles += indexCount / 3 * instanceCount;
  }
};

}  // namespace talvora
