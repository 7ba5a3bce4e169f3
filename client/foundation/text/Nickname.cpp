/*
 * Checks nicknames by grapheme cluster, so that a letter and its marks count as one.
 * IsNicknamePrefix checks the maximum length and the content, and IsNickname adds the minimum.
 */
#include "client/foundation/text/Nickname.hpp"

#include <unicode/uchar.h>
#include <unicode/uscript.h>

#include "engine/visual/text/Clusters.hpp"

namespace talvora {
namespace {

constexpr std::size_t MinLetters = 2, MaxLetters = 8, MarksPerLetter = 3;

bool HasCategory(std::uint32_t categories, char32_t codePoint) {
  // The macro turns the category into a single bit, so one test covers several categories.
  return (U_GET_GC_MASK(static_cast<UChar32>(codePoint)) & categories) != 0;
}

UScriptCode ScriptOf(char32_t codePoint) {
  UErrorCode status = U_ZERO_ERROR;
  return uscript_getScript(static_cast<UChar32>(codePoint), &status);
}

// True for a vowel or tone mark that belongs to the letter, as in Thai. The mark must be from the same script as the
// letter.
bool IsMarkOf(char32_t letter, char32_t codePoint) {
  // The combining accent U+0301 has the script "inherited", not Latin, so "e" followed by it
  // fails, while the single code point "é" passes as a letter.
  return HasCategory(U_GC_MN_MASK | U_GC_MC_MASK, codePoint) && ScriptOf(codePoint) == ScriptOf(letter);
}

bool IsLetterOrNumber(std::string_view cluster) {
  if (!isVisible(cluster)) return false;
  std::size_t count = 0;
  for (char32_t before = 0; !cluster.empty(); ++count) {
    std::size_t length = 0;
    const char32_t codePoint = firstCodePoint(cluster, length);
    if (!HasCategory(U_GC_L_MASK | U_GC_N_MASK, codePoint) && !IsMarkOf(before, codePoint)) return false;
    before = codePoint;
    cluster.remove_prefix(length);
  }
  // A cluster may have 1 + 3 = 4 code points; a fifth makes it invalid.
  return count <= 1 + MarksPerLetter;
}

}  // namespace

bool IsNicknamePrefix(std::string_view text) {
  if (text.empty() || countClusters(text) > MaxLetters) return false;
  for (; !text.empty(); text.remove_prefix(firstCluster(text).size()))
    if (!IsLetterOrNumber(firstCluster(text))) return false;
  return true;
}

bool IsNickname(std::string_view name) { return IsNicknamePrefix(name) && countClusters(name) >= MinLetters; }

}  // namespace talvora
