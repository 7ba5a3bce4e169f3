#pragma once

#include "engine/visual/text/TextLayout.hpp"

namespace talvora {

// Splits a text into letters and applies its tags. Unknown tags remain as text.
std::vector<TextLayout::Letter> lettersOf(std::string_view text, const TextStyle& style);

std::string removeTags(std::string_view text);

}  // namespace talvora
