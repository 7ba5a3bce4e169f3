/*
 * Checks texts in several languages, the game's clock and calendar, and the helpers that format
 * times, numbers, names and lists. The fixture writes small text tables, sets the stopped clock to
 * MondayMorning and loads the English texts, which the time formats need as well. Tests move the
 * clock by hand, so each expected time can be worked out exactly. The checks of nicknames need no
 * game, and RunningClockTest replaces the clock with one that moves whenever it is read.
 */
#include "client/foundation/CryptInt.hpp"
#include "client/foundation/MemoryEncryptManager.hpp"
#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/helpers/Utils.hpp"
#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/foundation/text/Nickname.hpp"
#include "client/foundation/text/TextImageManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "engine/ui/widgets/Text.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

using namespace std::chrono;

constexpr std::uint64_t Hour = 3600, Day = 24 * Hour;
// Monday, 2 February 2026, 00:30 in the game's time zone.
constexpr auto MondayMorning = sys_days(2026y / 2 / 2) - 9h + 30min;

class TextsAndTimesTest : public TestGame {
 protected:
  void SetUp() override {
    // Keys and texts are in separate files and belong together by position. BEYOND is the tenth
    // key, but the language files below have nine texts, so it has none.
    addResource(AssetKind::Text, "DefaultText/DefaultText.json",
                R"(["GREETING", "REMAIN_TIME_DAYS", "REMAIN_TIME_HOURS", "REMAIN_TIME_MINUTES", "LAST_LOGIN_DAYS",
                    "LAST_LOGIN_HOURS", "LAST_LOGIN_MINUTES", "LAST_LOGIN_RESTING", "JUST_NOW", "BEYOND"])");
    const auto add = [this](const std::string& language, const std::string& greeting) {
      // The blanks and the line break around the greeting have to be trimmed. The last row has no
      // IsFormat, which must be accepted too.
      addResource(AssetKind::Text, "DefaultText/DefaultText" + language + ".json",
                  R"([{"Text": "  )" + greeting + R"( \n", "IsFormat": true}, {"Text": "{0}d {1}h", "IsFormat": true},
                      {"Text": "{0}h {1}m", "IsFormat": true}, {"Text": "{0}m", "IsFormat": true},
                      {"Text": "{0} days ago", "IsFormat": true}, {"Text": "{0}h {1}m ago", "IsFormat": true},
                      {"Text": "{0}m ago", "IsFormat": true}, {"Text": "resting", "IsFormat": false}, {"Text": "now"}])");
    };
    add("Eng", "Hello {0}");
    add("Jpn", "{0}, ohayo");
    addResource(AssetKind::Text, "Data/Text.json", R"(["LATER", ""])");
    // The second text meets an empty key, and the third row has no key and isn't even an object.
    addResource(AssetKind::Text, "Data/TextJpn.json", R"([{"Text": "ato", "IsFormat": false}, {"Text": "extra"}, 7])");
    addResource(AssetKind::Text, "Data/TextImage.json", R"(["TITLE", "LOGO"])");
    // Shorter than the list of keys, so LOGO has no English image.
    addResource(AssetKind::Text, "Data/TextImageEng.json", R"(["title_eng"])");
    addResource(AssetKind::Text, "Data/TextImageJpn.json", R"(["title_jpn", "logo_jpn", "extra"])");
    // Midnight in the game's time zone is 15:00 UTC of the day before, so by UTC it is still
    // Sunday. Code that mixes up the two gets another day and another week.
    clock->time = MondayMorning;
    app();
    texts().Init(TextManager::Language::Eng);
    texts().LoadText("DefaultText/DefaultText");
  }
  static TextManager& texts() { return TextManager::Instance(); }
  static std::uint64_t now() { return Timer::GetUnixTime(); }
};

TEST_F(TextsAndTimesTest, TextsFollowTheLanguage) {
  EXPECT_EQ(texts().GetText(""), "");
  // An unknown key is returned as its own text.
  EXPECT_EQ(texts().GetText("UNKNOWN"), "UNKNOWN");
  EXPECT_EQ(texts().GetText("GREETING"), "Hello {0}");
  EXPECT_TRUE(texts().IsFormatText("GREETING"));
  EXPECT_FALSE(texts().IsTextExist("BEYOND"));
  TextImageManager& images = TextImageManager::Instance();
  images.Init();
  EXPECT_EQ(images.GetTextImage("TITLE"), "title_eng");
  EXPECT_EQ(images.GetTextImage("LOGO"), "");

  std::string nation;
  texts().OnRequestSetNation.Add([&nation](const std::string& chosen) { nation = chosen; });
  Object& label = world().create("label");
  const Text& widget = label.add<Text>();
  auto& text = label.add<MultiLanguageText>();
  // An argument that looks like a placeholder is inserted as it is.
  text.Change("GREETING", {"{0}"});
  EXPECT_EQ(widget.text(), "Hello {0}");
  text.Change("GREETING", {"Mina"});
  // An unknown key leaves both the shown text and the remembered greeting as they are, which the
  // change of language below relies on.
  text.Change("UNKNOWN");
  EXPECT_EQ(widget.text(), "Hello Mina");

  // Unknown and empty nations are ignored, and no listener is called.
  texts().ChangeNation("XXX");
  texts().ChangeNation("");
  EXPECT_EQ(nation, "");
  texts().ChangeNation("JPN");
  EXPECT_EQ(nation, "JPN");
  // The label formats itself again with its old arguments, although their place in the sentence
  // differs.
  EXPECT_EQ(widget.text(), "Mina, ohayo");
  EXPECT_EQ(texts().GetText("LATER"), "ato");
  EXPECT_EQ(texts().GetText(""), "");  // even if a row without a key has a text
  EXPECT_EQ(images.GetTextImage("TITLE"), "title_jpn");
  EXPECT_EQ(images.GetTextImage("LOGO"), "logo_jpn");
  EXPECT_EQ(app().preferences().getInteger("Language"), 2);
}

TEST_F(TextsAndTimesTest, DaysAndWeeksBeginInTheGamesTimeZone) {
  const std::uint64_t monday = now() - Hour / 2;
  EXPECT_EQ(Timer::GetLocalSecTimeOfDay(), Hour / 2);
  EXPECT_EQ(Timer::GetDayStartUnixTime(), monday);
  // This one returns local time written as if it were UTC, 9 hours more than the true Unix time of
  // the same midnight.
  EXPECT_EQ(Timer::GetLocalDayStartUnixTime(), monday + 9 * Hour);
  EXPECT_EQ(Timer::GetLocalDayStartOfWeekUnixTime(Monday), monday);
  // Looks back to the latest such weekday: on a Monday, the last Tuesday was 6 days ago.
  EXPECT_EQ(Timer::GetLocalDayStartOfWeekUnixTime(Tuesday), monday - 6 * Day);
  EXPECT_EQ(Timer::GetDayStartOfWeek(Sunday), sys_days(2026y / 2 / 1));
  // Goes back to Sunday, 23:59:59, the last second of the previous day and week.
  clock->time -= 30min + 1s;
  EXPECT_EQ(Timer::GetLocalSecTimeOfDay(), Day - 1);
  EXPECT_EQ(Timer::GetLocalDayStartOfWeekUnixTime(Monday), monday - 7 * Day);
}

// A clock that advances by a second with each reading.
class RunningClockTest : public TestGame {
  struct Clock : WallClock {
    Time now() const override { return MondayMorning; }
    // Time passes even between two readings within one function.
    std::chrono::nanoseconds elapsed() const override { return time += 1s; }
    mutable std::chrono::nanoseconds time{};
  };
  void configure(AppSettings& settings) override { settings.clock = std::make_shared<Clock>(); }
};

TEST_F(RunningClockTest, TheStartOfTheDayDoesNotDriftWithTheClock) {
  app();
  // Subtracting the time of day from a second, later reading would give a start that is a second
  // or more too late.
  EXPECT_EQ(Timer::ConvertUnixTimeToDateTime(Timer::GetDayStartUnixTime()), MondayMorning - 30min);
}

TEST_F(TextsAndTimesTest, TheClockIsASecondBehindTheServer) {
  const std::uint64_t device = now();
  clock->time += 300ms;
  Timer::SyncWithServer(device + 11);  // 10.7 s ahead of the device
  // The difference of 10.7 s is cut to 10 and reduced by one, so the clock runs 9 s ahead of the
  // device.
  EXPECT_EQ(now(), device + 9);
  Timer::SyncWithServer(device - 10);  // 10.3 s behind the device
  // Cutting goes towards zero: -10.3 becomes -10, and one less is -11. The 0.3 s of the device
  // remain visible in the milliseconds.
  EXPECT_EQ(now(), device - 11);
  EXPECT_EQ(Timer::GetUnixMillisecondsTime(), (device - 11) * 1000 + 300);

  clock->ahead = 1h;  // the device's clock was changed
  clock->time += 5s;
  // Time continues from the last synchronisation by elapsed time: -11 + 5 is -6, and the hour
  // added to the wall clock has no effect.
  EXPECT_EQ(now(), device - 6);
  Timer::SyncWithServer(device);
  // The device is now 5.3 s past the start, so the offset is -5 - 1 = -6. That gives -0.7, which
  // lies in second -1.
  EXPECT_EQ(now(), device - 1);
}

TEST_F(TextsAndTimesTest, FormatsRemainingTimes) {
  struct Case {
    std::uint64_t seconds;
    const char *remaining, *withoutDays, *lastLogin;
  };
  // The remaining time rounds minutes up, so 59 minutes and a second are 60m. The second form
  // rounds down, drops whole days and shows at least 1m: 14 days leave nothing and become 1m. The
  // last login counts less than a minute as now and 14 days as resting.
  const Case cases[] = {
      {0, "0m", "1m", "now"},
      {30, "1m", "1m", "now"},
      {30 * 60, "30m", "30m", "30m ago"},
      {59 * 60 + 1, "60m", "59m", "59m ago"},
      {Hour + 5 * 60, "1h 5m", "1h 5m", "1h 5m ago"},
      {Day + 2 * Hour + 180, "1d 2h", "2h 3m", "1 days ago"},
      {14 * Day, "14d 0h", "1m", "resting"},
  };
  for (const Case& time : cases) {
    SCOPED_TRACE(time.seconds);
    EXPECT_EQ(Timer::GetRemainTimeString(now() + time.seconds), time.remaining);
    EXPECT_EQ(ExpandMethods::GetRemainTimeString({static_cast<std::int64_t>(time.seconds)}), time.withoutDays);
    EXPECT_EQ(ExpandMethods::GetLastLogin(now() - time.seconds), time.lastLogin);
  }
  // Past times and times in the distant future never return negative durations.
  EXPECT_EQ(Timer::GetRemainTimeSpan(now() - 5), TimeSpan{});
  // Read as a signed number, the largest value would be -1 and lie in the past.
  EXPECT_GT(Timer::GetRemainTimeSpan(~0ull).TotalSeconds, std::int64_t{1} << 40);
  const auto dayLeft = [](std::uint64_t start) {
    return ExpandMethods::GetRemainTimeOneDay(static_cast<std::int32_t>(start));
  };
  // A full day is shown as 23h 59m, and a day that is long over as the minimum of 1m.
  EXPECT_EQ(dayLeft(now()), "23h 59m");
  EXPECT_EQ(dayLeft(now() - 23 * Hour), "1h 0m");
  EXPECT_EQ(dayLeft(now() - 2 * Day), "1m");
}

TEST_F(TextsAndTimesTest, FormatsClocksAndNumbers) {
  EXPECT_EQ(Timer::GetTimeString(59, false), "00:00:59");
  EXPECT_EQ(Timer::GetTimeString(3725, true), "01:02:05");
  EXPECT_EQ(Timer::GetTimeString(90061, false), "25:01:01");
  // 90061 s are 1 day, 1 hour, 1 minute and 1 second. The days appear if true is passed and there
  // is at least one; otherwise they are part of the hours.
  EXPECT_EQ(Timer::GetTimeString(90061, true), "01:01:01:01");
  EXPECT_EQ(ExpandMethods::ToMoneyString(1234567), "1,234,567");
  EXPECT_EQ(ExpandMethods::ToMoneyString(0), "0");
  EXPECT_EQ(ExpandMethods::SerializeVector3({1.5f, 0, -2}), "1.5 0 -2");
  EXPECT_EQ(ExpandMethods::DeserializeVector3("1.5 0 -2"), Vec3(1.5f, 0, -2));
  EXPECT_EQ(ExpandMethods::DeserializeVector3(""), std::nullopt);
  EXPECT_EQ(Utils::ToVector3("1,2,3"), Vec3(1, 2, 3));
  // Empty text is a zero vector here, while DeserializeVector3 returns nothing for it.
  EXPECT_EQ(Utils::ToVector3(""), Vec3(0));
  EXPECT_EQ(Utils::ToVector3("1,2"), std::nullopt);
  EXPECT_EQ(Utils::ToVector3("1,x,3"), std::nullopt);
}

TEST_F(TextsAndTimesTest, ShortensNamesByWidth) {
  // The limit applies to the name alone, and the added dots come on top.
  EXPECT_EQ(ExpandMethods::GetShortString("abcdef", 3, ".."), "abc..");
  EXPECT_EQ(ExpandMethods::GetShortString("abc", 3, ".."), "abc");
  // Hangul syllables are two columns wide, so two of them fill a width of 4. An accented letter
  // counts as one, however many bytes it takes.
  EXPECT_EQ(ExpandMethods::GetShortString("가나다", 4, ".."), "가나..");
  EXPECT_EQ(ExpandMethods::GetShortString("ééé", 2, ".."), "éé..");
  EXPECT_EQ(ExpandMethods::GetShortString("", 3, ".."), "");
}

TEST(NicknameTest, AcceptsLettersAndDigitsOfAnyScript) {
  // Names have 2 to 8 letters or digits. Combining marks don't count: the last name repeats a Thai
  // letter with two marks and has far more than 8 code points.
  for (const char* name : {"Al", "12345678", "도토리", "さくら", "豬豬", "หมู", "พี่น้องหมู", "ที่ที่ที่ที่ที่ที่ที่ที่"})
    EXPECT_TRUE(IsNickname(name)) << name;
  // Marks need a fitting letter before them: they fail alone, after a Latin letter or when too
  // many are stacked. A single Thai letter with marks is too short. The last two names contain
  // Hangul fillers, which Unicode classes as letters although they are invisible.
  for (const char* name :
       {"", "A", "123456789", "A b", "a_b", "🐷🐷", "ู่", "Al\uFE0F", "Alู", "ผู้", "หมู่่่่", "A\u3164", "가\u115F"})
    EXPECT_FALSE(IsNickname(name)) << name;
}

TEST_F(TextsAndTimesTest, SplitsAndJoinsLists) {
  using List = std::vector<std::string>;
  EXPECT_EQ(Utils::ArrayToString({"a", "b"}), "a|b");
  // An empty last item leaves no separator, so it is lost when the text is split again, while
  // empty items before others are kept.
  EXPECT_EQ(Utils::ArrayToString({"a", ""}), "a");
  EXPECT_EQ(Utils::ArrayToString({"", "b"}), "|b");
  EXPECT_EQ(Utils::StringToArray("a||b"), (List{"a", "", "b"}));
}

TEST_F(TextsAndTimesTest, CalculatesThePriceOfFinishingATimer) {
  struct Case {
    int price, total;
    float remaining;
    bool tutorialOver;
    int expected;
  };
  // The price falls with the remaining time: 100 * 1800 / 3600 is 50. While time remains it is at
  // least 1, except for a price of 0 during the tutorial. A total of 0 gives the full price
  // instead of dividing by zero. In the last case 45 * 32 / 60 is exactly 24, which an inexact
  // quotient 32 / 60 must not push to 25.
  const Case cases[] = {{100, 3600, 1800, true, 50}, {100, 3600, 1, true, 1}, {0, 3600, 100, true, 1},
                        {0, 3600, 100, false, 0},    {100, 3600, 0, true, 0}, {100, 0, 5, true, 100},
                        {45, 60, 32, true, 24}};
  for (const auto& [price, total, remaining, tutorialOver, expected] : cases) {
    EXPECT_EQ(ExpandMethods::GetCompletePrice(price, total, remaining, tutorialOver), expected) << price;
  }
}

TEST_F(TextsAndTimesTest, CopiesOfACryptIntShareTheirValue) {
  MemoryEncryptManager::Init();
  CryptInt five(5);
  // Copying the object shares the value, so same follows the increment of five below. The sum
  // holds a value of its own, as does the result of Copy().
  const CryptInt same = five, sum = five + 3;
  CryptInt copy = five.Copy();
  ++five;
  EXPECT_EQ(same, 6);
  EXPECT_EQ(sum, 8);
  EXPECT_EQ(copy, 5);
  EXPECT_LT(2, copy);
  EXPECT_EQ(10 - copy, copy);
  copy.SetValue(2147483647);
  // The increment wraps around to the smallest int. It is written as a difference because
  // 2147483648 doesn't fit in an int.
  EXPECT_EQ((++copy).Value(), -2147483647 - 1);
}

}  // namespace
}  // namespace talvora
