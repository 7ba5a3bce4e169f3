#pragma once

#include <string_view>
#include <vector>

#include "engine/visual/text/TextLayout.hpp"

namespace talvora {

// For each letter, whether a line may begin with it: after blanks, between Thai words, and between the phrases of
// Chinese and Japanese.
std::vector<bool> lineStarts(const std::vector<TextLayout::Letter>& letters);

// Whether it stays with the letter before it even where a word is wider than its line, as full stops do.
bool isBoundToTheLeft(std::string_view cluster);

}  // namespace talvora
