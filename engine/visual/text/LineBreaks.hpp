#pragma once

#include <vector>

#include "engine/visual/text/TextLayout.hpp"

namespace talvora {

// For each letter, whether a line may begin with it: after blanks, between Thai words, and between the phrases of
// Chinese and Japanese.
std::vector<bool> lineStarts(const std::vector<TextLayout::Letter>& letters);

}  // namespace talvora
