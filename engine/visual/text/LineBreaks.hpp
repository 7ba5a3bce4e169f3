#pragma once

#include <string_view>
#include <vector>

#include "engine/visual/text/TextLayout.hpp"

namespace talvora {

// For each letter, whether a line may begin with it: after blanks, between Thai words, and between the phrases of
// Chinese and Japanese.
std::vector<bool> lineStarts(const std::vector<TextLayout::Letter>& letters);

// Those of them before which a phrase ends: with a sign, or with a blank in Thai, which has none between words.
std::vector<bool> phraseStarts(const std::vector<TextLayout::Letter>& letters, std::vector<bool> starts);

// Whether it stays with the letter before it even where a word is wider than its line, as full stops do.
bool isBoundToTheLeft(std::string_view cluster);

}  // namespace talvora
