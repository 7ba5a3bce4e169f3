/*
 * Checks how text is cut into clusters, drawn as glyphs and laid out in lines. Most layout tests
 * build a TextLayout and look at its letters, each of which holds a cluster, a pen position, a
 * size and a colour. Expected line breaks are written as a slash, which is removed before the text
 * is laid out.
 */
#include <gtest/gtest.h>

#include "engine/visual/text/Font.hpp"
#include "engine/visual/text/LineBreaks.hpp"
#include "engine/visual/text/TextLayout.hpp"

namespace talvora {
namespace {

// Joins the clusters of one line, counted from 0. A new line begins wherever the height of the pen
// changes. The layout needs at least one letter, and a line beyond the last gives an empty string.
std::string lineOf(const TextLayout& layout, int wanted) {
  std::string line;
  int number = 0;
  float y = layout.letters().front().pen.y;
  for (const TextLayout::Letter& letter : layout.letters()) {
    if (letter.pen.y != y) ++number;
    y = letter.pen.y;
    if (number == wanted) line += letter.cluster;
  }
  return line;
}

TEST(Clusters, KeepAccentsAndEmojisTogether) {
  // A byte that starts no valid sequence is a cluster of its own, and so is the first byte of an
  // incomplete one. The string with \xff is split because the escape would otherwise take the a as
  // another hex digit.
  const std::pair<std::string_view, std::string_view> cases[] = {
      {"abc", "a"},
      {"한국", "한"},
      {"e\xcc\x81x", "e\xcc\x81"},
      {"\xe0\xb8\x97\xe0\xb8\xb5\xe0\xb9\x88\xe0\xb8\x99", "\xe0\xb8\x97\xe0\xb8\xb5\xe0\xb9\x88"},  // Thai, two marks
      {"👩‍🌾!", "👩‍🌾"},
      {"🇰🇷🇯🇵", "🇰🇷"},
      {"\xff"
       "a",
       "\xff"},
      {"\xed\x95", "\xed"},  // incomplete
      {"", ""},
  };
  for (const auto& [text, first] : cases) EXPECT_EQ(firstCluster(text), first);
}

TEST(Font, AlignsLettersWithHighMarksToTheBaseline) {
  for (const int size : {18, 24, 30, 41}) {
    EXPECT_EQ(Font::standard().glyph("ที่", true, size).offset.y, Font::standard().glyph("ท", true, size).offset.y)
        << size;
  }
}

TEST(Font, PositionsLettersWhoseMarksOverhang) {
  // The glyph's offset plus its width is where its picture ends. A mark above the letter must not
  // move that edge.
  const auto rightEdge = [](std::string_view letter) {
    const Glyph glyph = Font::standard().glyph(letter, true, 40);
    return glyph.offset.x + glyph.sprite.size().x;
  };
  for (const std::string_view marked : {"ปี", "ปิ", "ป็"}) EXPECT_EQ(rightEdge(marked), rightEdge("ป")) << marked;
}

TEST(Font, GivesAllDigitsTheSameWidth) {
  constexpr int Size = 60;
  const float width = Font::standard().advance("0", true);
  for (const std::string_view digit : {"1", "2", "3", "4", "5", "6", "7", "8", "9"}) {
    EXPECT_EQ(Font::standard().advance(digit, true), width) << digit;
    const Glyph glyph = Font::standard().glyph(digit, true, Size);
    // The advance is given for size 1, so it is multiplied by the size. The middle of each digit's
    // picture may be up to 3 pixels from the middle of that width.
    EXPECT_NEAR(glyph.offset.x + glyph.sprite.size().x / 2, width * Size / 2, 3) << digit;
  }
}

TEST(TextLayout, BreaksLinesBetweenWordsOfEachLanguage) {
  const std::tuple<std::string, std::string, std::string> cases[] = {
      {"send a cart", "send a ", "cart"},   {"수레를 보내요", "수레를 ", "보내요"},
      {"荷車を出す。", "荷車を", "出す。"}, {"這裡還沒有東西。", "這裡還沒有", "東西。"},
      {"เกวียนวิ่ง", "เกวียน", "วิ่ง"},           {"おまつりなのに。", "おまつりなの", "に。"},
  };
  for (const auto& [text, first, second] : cases) {
    const TextStyle style{.size = 20};
    // The box has room for the first part and 8 units more, so the next word has to move to the
    // second line.
    const TextLayout layout(text, style, {TextLayout::measure(first, style).x + 8, 0});
    EXPECT_EQ(layout.lineCount(), 2) << text;
    EXPECT_EQ(lineOf(layout, 0), first);
    EXPECT_EQ(lineOf(layout, 1), second);
  }
}

TEST(LineBreaks, KeepWordsThatTheDictionarySplits) {
  for (const std::string expected :
       {"このしごとを/ください。", "お昼寝中の/ピギー", "「お茶」と、/言いました", "每種/鳥兒/都有/自己的/市集",
        "14 金幣，/馬上/就到。", "จากกิลด์/ของ/ฉัน", "ปราบ/มอนสเตอร์", "หมูน้อยหนี/ไป/แล้ว"}) {
    std::string text = expected, found;
    std::erase(text, '/');
    const TextLayout layout(text, {});
    const std::vector<bool> starts = findLineStarts(layout.letters());
    // The first letter gets no slash even if it counts as a line start, because there is nothing
    // to break before it.
    for (std::size_t i = 0; i < starts.size(); ++i)
      found += (i > 0 && starts[i] ? "/" : "") + layout.letters()[i].cluster;
    EXPECT_EQ(found, expected);
  }
}

TEST(TextLayout, AppliesTagsAndShowsUnknownOnes) {
  // The alpha of 80 in hex is 128 of 255, about 0.5. The letters are a, b, c, a space and then <,
  // so letters()[4] shows that the closed size tag no longer applies.
  const TextLayout layout("a<color=#FF000080>b</color><size=40>c</size> <3 <int>", {.size = 20});
  std::string shown;
  for (const TextLayout::Letter& letter : layout.letters()) shown += letter.cluster;
  EXPECT_EQ(shown, "abc <3 <int>");
  EXPECT_EQ(layout.letters()[1].colour.r, 1);
  EXPECT_NEAR(layout.letters()[1].colour.a, 0.5f, 0.01f);
  EXPECT_EQ(layout.letters()[2].size, 40);
  EXPECT_EQ(layout.letters()[4].size, 20);
}

TEST(TextLayout, ShrinksToItsBoxButNotBelowTheLimit) {
  const TextStyle style{.size = 40, .bestFitFrom = 10};
  const TextLayout fitted("A long name for a small piggy", style, {200, 40});
  EXPECT_LT(fitted.fontSize(), 40);
  EXPECT_LE(fitted.size().y, 40.5f);
  EXPECT_LE(fitted.size().x, 200.5f);
  // No size from 10 up fits this box, so the text stays at 10 and overflows. The next text fits at
  // 40 and is not enlarged.
  EXPECT_NEAR(TextLayout("far too long for this", style, {10, 10}).fontSize(), 10, 0.01f);
  EXPECT_EQ(TextLayout("ok", style, {200, 60}).fontSize(), 40);
}

TEST(TextLayout, CentresATextWhoseSizeComesFromTags) {
  EXPECT_EQ(TextLayout("<size=20>one two three</size>", {.size = 0, .align = TextAlign::Centre}, {80, 0}).lineCount(),
            2);
}

TEST(TextLayout, EndsCentredLinesWithPhrases) {
  for (const std::string expected :
       {"We light the way. /Daily missions, please.", "거위는 앞에서 싸워요. /울새는 뒤에서.",
        "น้ำยาเงาดวงดาว 2 ขวด /เพื่อเกวียนแวววาว", "2 瓶星光亮漆，/讓篷車閃閃發亮。",
        "Oh! The others /are all asleep"}) {  // here, a phrase would leave a very short line
    std::string text = expected;
    std::erase(text, '/');
    const TextStyle style{.size = 20, .align = TextAlign::Centre};
    // At 70% of its full width the text needs two lines, and the break should fall at the end of a
    // phrase instead of where the line is full.
    const TextLayout layout(text, style, {TextLayout::measure(text, style).x * 0.7f, 0});
    EXPECT_EQ(lineOf(layout, 0) + "/" + lineOf(layout, 1), expected);
  }
}

TEST(TextLayout, FindsTheCaretAndTheLetterUnderATouch) {
  const TextLayout layout("돼지\nab", {.size = 20, .tags = false});
  // Indices count bytes: each Korean syllable takes three, so the line break is at 6, a at 7, b at
  // 8 and the end at 9.
  for (const std::size_t index : {0, 3, 6, 7, 8, 9}) {
    EXPECT_EQ(layout.indexAt(layout.caretPosition(index) + Vec2(1, 5)), index);
  }
  EXPECT_EQ(TextLayout("", {}).indexAt({50, 50}), 0u);
}

}  // namespace
}  // namespace talvora
