/*
 * Turns texts into colours: read() fills the table of names, and colour() looks up a name and
 * applies its changes from left to right. read() also resolves its values with colour(), so a
 * colour can build on those defined before it, but not on later ones.
 */
#include "pipeline/packer/Palette.hpp"

#include <algorithm>
#include <stdexcept>

#include "engine/base/ParseNumber.hpp"
#include "pipeline/packer/Sources.hpp"

namespace talvora::pipeline {

void Palette::read(const Outline& source) {
  for (const Outline& line : source.children)
    addLocationToErrors(line, [&] { colours_[line.key()] = colour(line.word(1)); });
}

Colour Palette::colour(const std::string& text) const {
  if (text.starts_with('#')) {
    if (const auto colour = parseColour(text)) return *colour;
    throw std::invalid_argument("\"" + text + "\" isn't a colour such as #FFAA00");
  }
  // Without a change, this is the length of the text, so the whole text is the name and the loop
  // below doesn't run.
  const std::size_t change = std::min(text.find_first_of("+-/"), text.size());
  const auto found = colours_.find(text.substr(0, change));
  if (found == colours_.end()) throw std::invalid_argument("there is no colour \"" + text + "\"");
  Colour colour = found->second;
  // For "brown+20/50", the first round reads "20" and goes 0.2 of the way to white. The second
  // reads "50" and sets alpha to 0.5.
  for (std::size_t at = change; at < text.size();) {
    const std::size_t next = std::min(text.find_first_of("+-/", at + 1), text.size());
    const auto percent = parseNumber<int>(std::string_view(text).substr(at + 1, next - at - 1));
    if (!percent) throw std::invalid_argument("\"" + text + "\" isn't a colour such as brown+20");
    const float amount = float(*percent) / 100;
    if (text[at] == '+') colour = lerp(colour, {1, 1, 1, colour.a}, amount);
    // Darkens towards a dark brown, not black. Like lightening, this keeps the alpha.
    if (text[at] == '-') colour = lerp(colour, {0.16f, 0.07f, 0.05f, colour.a}, amount);
    if (text[at] == '/') colour.a = amount;
    at = next;
  }
  return colour;
}

}  // namespace talvora::pipeline
