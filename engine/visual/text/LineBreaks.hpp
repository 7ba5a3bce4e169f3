#pragma once

#include <vector>

#include "engine/visual/text/TextLayout.hpp"

namespace talvora {

// For each letter, whether a line may begin with it: after blanks, between most Chinese and Japanese letters, between
// Thai words.
std::vector<bool> lineStarts(const std::vector<TextLayout::Letter>& letters);

}  // namespace talvora
