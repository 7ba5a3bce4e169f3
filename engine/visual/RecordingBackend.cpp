/*
 * Each draw() replaces the kept frame and raises the count.
 */
#include "engine/visual/RecordingBackend.hpp"

namespace talvora {

void RecordingBackend::draw(const Frame& frame) {
  last_ = frame;
  ++frames_;
}

}  // namespace talvora
