/*
 * Keeps a byte offset into the line and moves it by one visible character per step, jumping over
 * colour tags on the way. Shown returns the text before the offset.
 */
#include "client/ui/home/quests/Typewriter.hpp"

#include <algorithm>
#include <string_view>

#include "engine/base/Utf8.hpp"

namespace talvora {
namespace {

constexpr std::string_view ColourStart = "<color", ColourEnd = "</color>";

}  // namespace

void Typewriter::AdvanceOneCharacter() {
  const auto standsAt = [this](std::string_view tag) {
    return std::string_view(line_).substr(position_).starts_with(tag);
  };
  if (standsAt(ColourStart)) {
    // If the tag has no '>', find returns npos and the minimum moves the position to the end of
    // the line.
    position_ = std::min(line_.find('>', position_), line_.size() - 1) + 1;
    isInColour_ = true;
  }
  if (!IsAtEnd() && !standsAt(ColourEnd)) ++position_;
  while (!IsAtEnd() && isContinuationByte(line_[position_])) ++position_;
  // The closing tag is passed together with the last coloured character: in
  // "<color=red>A</color>B", the first step goes from 0 to 20, and the second reveals B.
  if (standsAt(ColourEnd)) {
    position_ += ColourEnd.size();
    isInColour_ = false;
  }
}

void Typewriter::SkipToEnd() { position_ = line_.size(); }

std::string Typewriter::Shown() const {
  std::string shown = line_.substr(0, position_);
  if (isInColour_ && !IsAtEnd()) shown += ColourEnd;
  return shown;
}

}  // namespace talvora
