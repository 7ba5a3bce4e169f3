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

// As Thai writes its vowels and tones. Marks of no script of their own are left out: some can't even be seen.
bool IsMarkOn(char32_t letter, char32_t codePoint) {
  hb_unicode_funcs_t* unicode = hb_unicode_funcs_get_default();
  const auto category = hb_unicode_general_category(unicode, codePoint);
  return (category == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
          category == HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK) &&
         hb_unicode_script(unicode, codePoint) == hb_unicode_script(unicode, letter);
}

// As UTF-16 counts it; 0 if there is anything in it that no name may have.
int LengthOf(std::string_view name) {
  int units = 0;
  char32_t before = 0;
  while (!name.empty()) {
    std::size_t length = 0;
    const char32_t codePoint = firstCodePoint(name, length);
    if (!IsLetterOrNumber(codePoint) && !IsMarkOn(before, codePoint)) return 0;
    units += codePoint > 0xffff ? 2 : 1;
    before = codePoint;
    name.remove_prefix(length);
  }
  return units;
}

}  // namespace

bool MayBeginNickname(std::string_view text) { return LengthOf(text) > 0; }

bool IsNickname(std::string_view name) {
  const int length = LengthOf(name);
  return length >= LengthMin && length <= LengthMax;
}

}  // namespace talvora
