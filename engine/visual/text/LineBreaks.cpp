#include "engine/visual/text/LineBreaks.hpp"

#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/utext.h>

#include <algorithm>
#include <cctype>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Log.hpp"
#include "engine/visual/text/Clusters.hpp"

namespace talvora {
namespace {

// The ICU locale that breaks Japanese and Chinese between phrases, and Korean between words. Other languages aren't
// affected.
constexpr const char* WholePhrases = "ja@lw=phrase";

// Thai words that ICU would split: loanwords, names, and words that contain shorter ones.
constexpr std::string_view ThaiWords[] = {
    "กิลด์",   "มอนสเตอร์",  "ดันเจี้ยน",  "เบอร์รี",    "ไอเทม",   "อัปเกรด", "กัปตัน",   "กริฟฟอน", "เทราต์",  "โรบิน",    "โทเท็ม",
    "แร็กคูน", "เมียร์แคต",   "การ์กอยล์", "แค็ตตาล็อก", "ป๊อปคอร์น", "เลเวล",  "แชต",    "ไอเดีย",  "เทียร่า",  "ป๊อปอัป",   "กรุ๊งกริ๊ง",
    "นิรันดร์", "เฮเซล",     "ลินเดน",   "มาริโกลด์",  "แซฟฟรอน", "จูนิเปอร์", "มอส",    "หนึ่ง",    "หนี",     "กลับ",     "สร้าง",
    "อาคาร", "ประสบการณ์", "เหรอ",    "ตรงนี้",     "โรงงาน",  "หมูน้อย",  "การต่อสู้", "ไม่นาน",  "พงหนาม", "อรุณสวัสดิ์",
    "ขี้อาย",   "พวกเรา",    "หีบสมบัติ",
};

// Returns for each byte of the text whether a line break there would split a word from ThaiWords.
std::vector<bool> findBreaksInsideThaiWords(std::string_view text) {
  constexpr std::size_t ThaiLetter = 3;  // bytes; ICU sometimes wrongly breaks one letter before the word
  std::vector<bool> inside(text.size());
  for (const std::string_view word : ThaiWords) {
    for (std::size_t at = text.find(word); at != text.npos; at = text.find(word, at + word.size())) {
      std::fill_n(inside.begin() + std::ptrdiff_t(at) + 1, word.size() - 1, true);
      if (at >= ThaiLetter) inside[at - ThaiLetter] = true;
    }
  }
  return inside;
}

bool isHiragana(char32_t c) { return (c >= U'ぁ' && c <= U'ゖ') || c == U'ー'; }
bool isNonHiraganaLetter(char32_t c) {  // katakana, kanji, Latin letters and digits
  return (c >= U'ァ' && c <= U'ヿ') || (c >= U'一' && c <= U'鿿') || c == U'々' || (c < 128 && std::isalnum(int(c)));
}

// True if a Japanese phrase can end before `next`. ICU also breaks lines inside hiragana words. Therefore, a break
// between two hiragana is only allowed after a particle such as は, or if the phrase is very long.
bool endsPhrase(std::u32string_view phrase, char32_t next) {
  constexpr std::size_t Longest = 12;
  constexpr std::u32string_view Particles[] = {U"は",   U"が",   U"に",   U"で",   U"と",   U"へ",
                                               U"の",   U"も",   U"や",   U"には", U"では", U"にも",
                                               U"でも", U"から", U"まで", U"より", U"だけ"};
  const char32_t last = phrase.back();
  if (!isHiragana(next) && (last == U'お' || last == U'ご')) return false;  // polite prefixes
  if (phrase.size() > Longest) return true;
  if (!isHiragana(last)) return !isNonHiraganaLetter(last) && !(last == U'」' && isHiragana(next));
  if (!isHiragana(next)) return true;
  const auto word = std::find_if_not(phrase.rbegin(), phrase.rend(), isHiragana);
  return word != phrase.rend() && std::ranges::count(Particles, phrase.substr(std::size_t(phrase.rend() - word))) > 0;
}

void adjustJapaneseBreaks(const std::u32string& text, std::vector<bool>& starts) {
  for (std::size_t first = 0, i = 1; i < text.size(); ++i) {
    const bool isBehindObject = text[i - 1] == U'を' && i > 1 && (isHiragana(text[i]) || isNonHiraganaLetter(text[i]));
    starts[i] =
        isBehindObject || (starts[i] && endsPhrase(std::u32string_view(text).substr(first, i - first), text[i]));
    if (starts[i]) first = i;
  }
}

// Keeps Chinese particles with the previous word, and units with their number: 我的, 每種, 14 金幣. Also keeps words
// together that ICU would split.
void adjustChineseBreaks(const std::u32string& text, std::vector<bool>& starts) {
  constexpr std::u32string_view TakenApart[] = {
      U"市集", U"工坊", U"寶寶", U"獅鷲",   U"大鵝",   U"星塵",   U"莓果",   U"榛果",   U"盤子",   U"林登",
      U"撲撲", U"撿寶", U"集露", U"苔蘚谷", U"陽光谷", U"公會戰", U"經驗值", U"生命值", U"星星瓶", U"石拱門",
  };
  constexpr std::u32string_view Particles = U"的了嗎吧呢著裡們", Numbers = U"一兩三這那每哪";
  for (const std::u32string_view word : TakenApart) {
    for (std::size_t at = text.find(word); at != text.npos; at = text.find(word, at + word.size()))
      std::fill_n(starts.begin() + std::ptrdiff_t(at) + 1, word.size() - 1, false);
  }
  const auto isChinese = [](char32_t c) { return c >= U'一' && c <= U'鿿'; };
  for (std::size_t i = 1; i < text.size(); ++i) {
    if (!isChinese(text[i])) continue;
    const bool isWord = i + 1 == text.size() || starts[i + 1] || !isChinese(text[i + 1]);
    const bool isBehindDigit = i > 1 && text[i - 1] == U' ' && text[i - 2] >= U'0' && text[i - 2] <= U'9';
    const bool isBehindNumber = starts[i - 1] && Numbers.find(text[i - 1]) != Numbers.npos;
    if (isBehindDigit || isBehindNumber || (isWord && Particles.find(text[i]) != Particles.npos)) starts[i] = false;
  }
}

}  // namespace

std::vector<bool> findLineStarts(const std::vector<TextLayout::Letter>& letters) {
  std::string text;
  for (const TextLayout::Letter& letter : letters) text += letter.cluster;

  UErrorCode status = U_ZERO_ERROR;
  UText source = UTEXT_INITIALIZER;
  utext_openUTF8(&source, text.data(), std::int64_t(text.size()), &status);
  const std::unique_ptr<UBreakIterator, decltype(&ubrk_close)> breaks(
      ubrk_open(UBRK_LINE, WholePhrases, nullptr, 0, &status), ubrk_close);
  if (breaks) ubrk_setUText(breaks.get(), &source, &status);
  std::vector<bool> starts(letters.size());
  if (U_FAILURE(status)) {
    Log::warning("Can't find line breaks: ", u_errorName(status));
    utext_close(&source);
    return starts;
  }

  const std::vector<bool> inside = findBreaksInsideThaiWords(text);
  std::u32string signs;
  std::size_t offset = 0;
  for (std::size_t i = 0; i < letters.size(); ++i) {
    starts[i] = !inside[offset] && ubrk_isBoundary(breaks.get(), std::int32_t(offset));
    offset += letters[i].cluster.size();
    std::size_t length = 0;
    signs += firstCodePoint(letters[i].cluster, length);
  }
  utext_close(&source);
  std::ranges::any_of(signs, isHiragana) ? adjustJapaneseBreaks(signs, starts) : adjustChineseBreaks(signs, starts);
  return starts;
}

std::vector<bool> findPhraseStarts(const std::vector<TextLayout::Letter>& letters, std::vector<bool> starts) {
  const auto sign = [&](std::size_t i) {
    std::size_t length = 0;
    return firstCodePoint(letters[i].cluster, length);
  };
  // In Thai, a space ends a phrase, except after the repetition sign ๆ.
  const auto isThai = [](char32_t c) { return c >= U'ก' && c <= U'๛' && c != U'ๆ'; };
  for (std::size_t i = 1; i < letters.size(); ++i) {
    std::size_t last = i - 1;
    while (last > 0 && sign(last) == U' ') --last;
    const bool endsThai = last + 1 < i && isThai(sign(last)) && isThai(sign(i));
    starts[i] = starts[i] && (endsThai || u_hasBinaryProperty(UChar32(sign(last)), UCHAR_TERMINAL_PUNCTUATION));
  }
  return starts;
}

bool mustNotStartLine(std::string_view cluster) {
  constexpr int Kinds[] = {
      U_LB_CLOSE_PUNCTUATION, U_LB_CLOSE_PARENTHESIS,           U_LB_EXCLAMATION, U_LB_INFIX_NUMERIC, U_LB_NONSTARTER,
      U_LB_INSEPARABLE,       U_LB_CONDITIONAL_JAPANESE_STARTER};
  std::size_t length = 0;
  const auto sign = UChar32(firstCodePoint(cluster, length));
  return std::ranges::count(Kinds, u_getIntPropertyValue(sign, UCHAR_LINE_BREAK)) > 0;
}

}  // namespace talvora
