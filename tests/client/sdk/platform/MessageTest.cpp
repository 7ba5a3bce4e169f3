/*
 * Checks the text format in which values cross between the game and the platform, by writing a
 * message, reading it back and feeding the reader broken input. Each value ends with a dollar
 * sign, a string has its length in front, and a list or dictionary its count.
 */
#include <gtest/gtest.h>

#include "client/sdk/platform/bridge/NativePluginUtil.hpp"

namespace talvora::NativePluginUtil {
namespace {

TEST(MessageTest, ValuesAreReadAsTheyWereWritten) {
  const std::vector<std::string> list{"x", "y$z"};
  const std::string message =
      MakeMessage(42, "abc", true, 2.5, std::int64_t{1234567890123}, list, Dictionary{{"k", "v"}}, "", "돼지🐷", -7);
  // Lengths count UTF-16 units: the two Korean letters take one each and the pig two, which makes
  // 4. Because of the length, the dollar sign within "y$z" doesn't end the string.
  EXPECT_EQ(message, "42$3$abc$true$2.5$1234567890123$2$1$x$3$y$z$1$1$k$1$v$0$$4$돼지🐷$-7$");

  MessageReader reader(message);
  EXPECT_EQ(reader.GetIntValue(), 42);
  EXPECT_EQ(reader.GetStringValue(), "abc");
  EXPECT_TRUE(reader.GetBoolValue());
  EXPECT_EQ(reader.GetDoubleValue(), 2.5);
  EXPECT_EQ(reader.GetLongValue(), 1234567890123);
  EXPECT_EQ(reader.Get<std::vector<std::string>>(), list);
  EXPECT_EQ(reader.Get<Dictionary>(), (Dictionary{{"k", "v"}}));
  EXPECT_EQ(reader.GetStringValue(), "");
  EXPECT_EQ(reader.GetStringValue(), "돼지🐷");
  EXPECT_EQ(reader.GetIntValue(), -7);
  EXPECT_TRUE(reader.IsEmpty());
  // A reader at its end returns defaults instead of throwing: -1, false and an empty string.
  EXPECT_EQ(reader.GetIntValue(), -1);
  EXPECT_FALSE(reader.GetBoolValue());
  EXPECT_EQ(reader.GetStringValue(), "");
}

TEST(MessageTest, InvalidValuesThrow) {
  for (const char* number : {"$", "x$", "1x$", "99999999999$"}) {
    EXPECT_THROW(MessageReader(number).GetIntValue(), std::invalid_argument) << number;
  }
  // The length is too big, ends within a character, or isn't a number.
  for (const char* text : {"9$abc$", "4$abc$", "2$abc$", "1$🐷$", "-1$abc$", "18446744073709551615$abc$", "a$b$"}) {
    // The longest number is the largest 64-bit one, so adding it to a position would wrap around.
    EXPECT_THROW(MessageReader(text).GetStringValue(), std::invalid_argument) << text;
  }
  // The counts promise more elements than follow. A count of -2 is refused, while -1 means an
  // empty list.
  for (const char* list : {"1000000000$1$x$", "2$1$x$", "-2$"}) {
    EXPECT_THROW(MessageReader(list).Get<std::vector<std::string>>(), std::invalid_argument) << list;
  }
  EXPECT_THROW(ConvertValue<bool>("yes"), std::invalid_argument);
  EXPECT_TRUE(ConvertValue<bool>(" TRUE "));
  EXPECT_EQ(ConvertValue<std::int32_t>(""), 0);
  // The dates are too short, in month 13, at hour 24, and end with a letter.
  for (const char* date : {"2016", "20161301000000", "20160131245959", "2016013123595x"}) {
    EXPECT_THROW(ConvertValue<DateTime>(date), std::invalid_argument) << date;
  }
}

TEST(MessageTest, ShortListsRepeatedKeysAndDatesAreRead) {
  using Numbers = std::vector<std::int32_t>;
  EXPECT_EQ(ConvertValue<Numbers>("2$0$3$"), (Numbers{0, 3}));
  EXPECT_EQ(ConvertValue<Numbers>("-1$"), Numbers());
  EXPECT_EQ(ConvertValue<Numbers>(""), Numbers());
  // Both entries have the key "k", and the later value replaces the earlier one.
  EXPECT_EQ(ConvertValue<Dictionary>("2$1$k$1$a$1$k$1$b$"), (Dictionary{{"k", "b"}}));
  EXPECT_EQ(ConvertValue<DateTime>("20160131235959"), DateTime(std::chrono::seconds(1'454'284'799)));
  EXPECT_EQ(ConvertValue<DateTime>(""), MinimumDate);
}

}  // namespace
}  // namespace talvora::NativePluginUtil
