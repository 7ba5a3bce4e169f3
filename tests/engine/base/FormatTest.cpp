/*
 * Checks number formatting and placeholder filling against tables of expected texts. The formats
 * follow the style of .NET, with patterns such as "#,0" and letters such as "D2" or "P2". Formats
 * that don't fit the value fall back to its plain form, and malformed placeholders stay in the
 * text as they are.
 */
#include <gtest/gtest.h>

#include <limits>

#include "engine/base/Format.hpp"
#include "engine/base/Masked.hpp"

namespace talvora {
namespace {

TEST(Format, WritesNumbersInEveryFormat) {
  // Halves are rounded away from zero and by the decimal digits: 0.15 gives 0.2 although the
  // stored double is slightly smaller. A result that rounds to zero loses its minus sign.
  const struct {
    FormatValue value;
    const char* format;
    const char* text;
  } cases[] = {
      {0, "", "0"},
      {std::numeric_limits<std::int64_t>::min(), "", "-9223372036854775808"},
      {std::numeric_limits<std::uint64_t>::max(), "#,0", "18,446,744,073,709,551,615"},
      {0, "#,0", "0"},
      {999, "#,0", "999"},
      {-1234567, "#,0", "-1,234,567"},
      {1234.5, "#,0", "1,235"},
      {0, "#####", ""},
      {0.4f, "#####", ""},
      {1234567.0f, "#####", "1234567"},
      {7, "00", "07"},
      {123, "00", "123"},
      {7, "0", "7"},
      {2.5, "0.0#", "2.5"},
      {2.0, "0.##", "2"},
      {0.256, "0.0%", "25.6%"},
      {5, "D2", "05"},
      {-5, "D2", "-05"},
      {1234567, "N0", "1,234,567"},
      {0.15, "F1", "0.2"},
      {-0.04, "F1", "0.0"},
      {9.96f, "F1", "10.0"},
      {3, "F2", "3.00"},
      {0.1234, "P2", "12.34 %"},
      {1.0f, "P", "100.00 %"},
      {0.0f, "P2", "0.00 %"},
      {std::int32_t{-1}, "x", "ffffffff"},
      {255, "X4", "00FF"},
      {0.1f, "", "0.1"},
      {123456.789, "", "123456.789"},
      {1e-5, "", "1E-05"},
      {1.5e20, "", "1.5E+20"},
      {0.5, "D2", "0.5"},  // invalid for fractions: the plain form
      {12, "Q7", "12"},
      {"text", "D2", "text"},
  };
  for (const auto& [value, format, text] : cases) EXPECT_EQ(formatNumber(value, format), text) << format;
}

TEST(Format, FillsPlaceholdersAndKeepsMalformedOnes) {
  EXPECT_EQ(formatText("Download Resources({0}/{1}, {2,6:P2})", 1, 12, 0.05f), "Download Resources(1/12, 5.00 %)");
  // The width counts characters, not bytes: the two Korean letters take 6 bytes in UTF-8, but get
  // 3 spaces to fill 5. A negative width puts the spaces behind.
  EXPECT_EQ(formatText("[{0,5}|{0,-5}]", "새집"), "[   새집|새집   ]");
  // The doubled brackets become single ones, and the {0} between them becomes 5.
  EXPECT_EQ(formatText("{{{0}}}", 5), "{5}");
  EXPECT_EQ(formatText("{0} {1}", "{1}", "{0}"), "{1} {0}");  // placeholders in values are ignored
  // Includes indexes without an argument and numbers too large for an int; none may throw or be
  // filled in part.
  for (const char* pattern : {"{", "}", "{}", "{x}", "{0", "{1}", "{-1}", "{0:Q7}", "{0,99999999}", "{0,-2147483648}",
                              "{99999999999999999999}", "{0,}", "%s %n {5}"}) {
    EXPECT_EQ(formatText(pattern, 1), pattern);
  }
}

TEST(Format, AcceptsMaskedNumbers) { EXPECT_EQ(formatText("{0:#,0}", Masked<std::int32_t>(1500)), "1,500"); }

}  // namespace
}  // namespace talvora
