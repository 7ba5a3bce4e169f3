/*
 * Splits UTF-8 text into the characters a reader perceives, and tells which of them are visible.
 * The decoder consumes at least one byte of any text that isn't empty, so the loops that cut off
 * prefixes end even on broken input. Clusters are built on top of it with character properties
 * from ICU, and counting and the test for blank text walk from cluster to cluster.
 */
#include "engine/visual/text/Clusters.hpp"

#include <unicode/normalizer2.h>
#include <unicode/uchar.h>

namespace talvora {
namespace {

constexpr char32_t Joiner = 0x200d, EmptyBraille = 0x2800;
constexpr std::string_view KeycapMarks = "\uFE0F\u20E3";

bool hasProperty(char32_t c, UProperty property) { return u_hasBinaryProperty(static_cast<UChar32>(c), property); }
bool isFlagLetter(char32_t c) { return hasProperty(c, UCHAR_REGIONAL_INDICATOR); }

// True for characters that belong to the previous letter, such as accents.
bool extendsCluster(char32_t c) {
  const int part = u_getIntPropertyValue(static_cast<UChar32>(c), UCHAR_GRAPHEME_CLUSTER_BREAK);
  return part == U_GCB_EXTEND || part == U_GCB_SPACING_MARK || part == U_GCB_ZWJ;
}

}  // namespace

char32_t firstCodePoint(std::string_view text, std::size_t& length) {
  constexpr char32_t broken = 0xfffd;
  length = text.empty() ? 0 : 1;
  if (text.empty()) return 0;
  const auto lead = static_cast<unsigned char>(text[0]);
  if (lead < 0x80) return lead;
  const std::size_t bytes = lead >= 0xf0 ? 4 : lead >= 0xe0 ? 3 : 2;
  // Bytes from 0x80 to 0xc1 can't start a valid sequence, and those above 0xf4 would exceed
  // Unicode's range. The length is still 1 here, so decoding resumes at the next byte.
  if (lead < 0xc2 || lead > 0xf4 || text.size() < bytes) return broken;
  // Keeps the payload bits of the first byte. For e2 82 ac, that is 2; the next bytes add 6 bits
  // each, which gives 0x82 and then 0x20ac.
  char32_t code = lead & (0xff >> (bytes + 1));
  for (std::size_t i = 1; i < bytes; ++i) {
    const auto next = static_cast<unsigned char>(text[i]);
    if ((next & 0xc0) != 0x80) return broken;
    code = code << 6 | (next & 0x3f);
  }
  length = bytes;
  return code;
}

std::string_view firstCluster(std::string_view text) {
  std::size_t length = 0;
  char32_t before = firstCodePoint(text, length);
  const bool startsFlag = isFlagLetter(before);
  std::size_t end = length;
  // A control character stays alone, even if an accent follows.
  if (before < 0x20) return text.substr(0, end);
  for (int count = 1; end < text.size(); ++count) {
    const char32_t next = firstCodePoint(text.substr(end), length);
    // Two flag letters make one flag, so four in a row are split into two clusters.
    const bool isFlag = startsFlag && count == 1 && isFlagLetter(next);
    const bool isJoined = before == Joiner && hasProperty(next, UCHAR_EXTENDED_PICTOGRAPHIC);
    if (!isFlag && !isJoined && !extendsCluster(next)) break;
    before = next;
    end += length;
  }
  return text.substr(0, end);
}

std::size_t countClusters(std::string_view text) {
  std::size_t count = 0;
  for (; !text.empty(); ++count) text.remove_prefix(firstCluster(text).size());
  return count;
}

bool isVisible(std::string_view cluster) {
  std::size_t length = 0;
  // One blank or ignorable code point makes the whole cluster invisible, unless an emoji came
  // before it: isEmoji stays set, so joiners and variation marks inside an emoji are accepted. A
  // joiner at the very end is not.
  for (bool isEmoji = false; !cluster.empty(); cluster.remove_prefix(length)) {
    const char32_t c = firstCodePoint(cluster, length);
    const std::string_view rest = cluster.substr(length);
    const bool isKeycap =
        hasProperty(c, UCHAR_EMOJI) && rest == KeycapMarks;  // digits are only emojis if these marks follow
    isEmoji = isEmoji || isKeycap || hasProperty(c, UCHAR_EXTENDED_PICTOGRAPHIC);
    const bool isSpace =
        c == EmptyBraille || (U_GET_GC_MASK(static_cast<UChar32>(c)) & (U_GC_Z_MASK | U_GC_CC_MASK)) != 0;
    const bool shapesEmoji = isEmoji && !(c == Joiner && rest.empty());
    if (!shapesEmoji && (isSpace || hasProperty(c, UCHAR_DEFAULT_IGNORABLE_CODE_POINT))) return false;
  }
  return true;
}

bool isBlank(std::string_view text) {
  for (; !text.empty(); text.remove_prefix(firstCluster(text).size()))
    if (isVisible(firstCluster(text))) return false;
  return true;
}

std::string normaliseUnicode(std::string_view text) {
  std::string result;
  icu::StringByteSink<std::string> sink(&result);
  UErrorCode status = U_ZERO_ERROR;
  const icu::Normalizer2* form = icu::Normalizer2::getNFCInstance(status);
  // If ICU reports an error, the text is returned unchanged.
  if (form) form->normalizeUTF8(0, {text.data(), static_cast<std::int32_t>(text.size())}, sink, nullptr, status);
  return U_SUCCESS(status) ? result : std::string(text);
}

}  // namespace talvora
