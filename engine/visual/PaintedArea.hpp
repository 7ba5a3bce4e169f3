#pragma once

#include "engine/visual/Frame.hpp"

namespace talvora {

// The part of the screen, in whole pixels, that a view can change. A small model in the UI then costs little.
Rect paintedArea(const View& view);

}  // namespace talvora
