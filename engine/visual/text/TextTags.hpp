#pragma once

#include "engine/visual/text/TextLayout.hpp"

namespace talvora {

// Splits a text into letters and applies its tags. What isn't a known tag stays text.
std::vector<TextLayout::Letter> lettersOf(std::string_view text, const TextStyle& style);

std::string withoutTags(std::string_view text);

}  // namespace talvora
