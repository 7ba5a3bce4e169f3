#include "client/foundation/text/Nickname.hpp"

#include <hb.h>

#include "engine/visual/text/Font.hpp"

namespace talvora {
namespace {

constexpr int LengthMin = 2, LengthMax = 8;

bool IsLetterOrNumber(char32_t codePoint) {
  switch (hb_unicode_general_category(hb_unicode_funcs_get_default(), codePoint)) {
    case HB_UNICODE_GENERAL_CATEGORY_LOWERCASE_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_MODIFIER_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_OTHER_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_TITLECASE_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_UPPERCASE_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_DECIMAL_NUMBER:
    case HB_UNICODE_GENERAL_CATEGORY_LETTER_NUMBER:
    case HB_UNICODE_GENERAL_CATEGORY_OTHER_NUMBER:
      return true;
    default:
      return false;
  }
}

}  // namespace

bool MayBeInNickname(std::string_view letter) {
  std::size_t length = 0;
  return IsLetterOrNumber(firstCodePoint(letter, length));
}

bool IsNickname(std::string_view name) {
  int units = 0;
  while (!name.empty()) {
    std::size_t length = 0;
    const char32_t codePoint = firstCodePoint(name, length);
    if (!IsLetterOrNumber(codePoint)) return false;
    units += codePoint > 0xffff ? 2 : 1;
    name.remove_prefix(length);
  }
  return units >= LengthMin && units <= LengthMax;
}

}  // namespace talvora
