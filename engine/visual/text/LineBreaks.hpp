#pragma once

#include <string_view>
#include <vector>

#include "engine/visual/text/TextLayout.hpp"

namespace talvora {

// Returns for each letter whether a line may start with it: after spaces, between Thai words, and between the phrases
// of Chinese and Japanese.
std::vector<bool> findLineStarts(const std::vector<TextLayout::Letter>& letters);

// Takes the result of findLineStarts, and keeps only the starts of phrases: those after a punctuation mark or, in Thai,
// after a space.
std::vector<bool> findPhraseStarts(const std::vector<TextLayout::Letter>& letters, std::vector<bool> starts);

// True for characters that must never start a line, such as full stops.
bool mustNotStartLine(std::string_view cluster);

}  // namespace talvora
