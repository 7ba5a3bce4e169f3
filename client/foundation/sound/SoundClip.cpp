/*
 * Turns a clip's name into its enum value, ignoring case, with None for an unknown name.
 */
#include "client/foundation/sound/SoundClip.hpp"

#include <algorithm>
#include <cctype>

namespace talvora {

SoundClip ConvertNameToSoundClip(std::string_view name) {
  const auto same = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
  const auto& names = EnumNames<SoundClip>;
  const auto found =
      std::ranges::find_if(names, [&](std::string_view clip) { return std::ranges::equal(clip, name, same); });
  // The position in the name table becomes the value, so names must follow the enum's order from
  // 0.
  return found == names.end() ? SoundClip::None : static_cast<SoundClip>(found - names.begin());
}

}  // namespace talvora
