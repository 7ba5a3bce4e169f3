/*
 * Checks how settings text is read, and that the test login and the server choice depend on the
 * development flag even when the text configures them.
 */
#include "client/sdk/device/GameSettings.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

using GameSettingsTest = TestGame;

TEST_F(GameSettingsTest, SettingsCannotEnableTheTestLoginForPlayers) {
  app();
  GameSettings& settings = GameSettings::Instance();
  settings.Read("test-member 7\ntest-ticket TEST\nserver-QA http://qa\nlog-level Warning");
  EXPECT_EQ(settings.LowestLogLevel, LogLevel::Warning);
  // The text is read once, before the loop, so the flag alone makes the difference.
  for (const bool isDevelopment : {false, true}) {
    settings.IsDevelopment = isDevelopment;
    EXPECT_EQ(settings.UsesTestLogin(), isDevelopment);
    EXPECT_EQ(settings.OffersServerChoice(), isDevelopment);
  }
}

TEST_F(GameSettingsTest, ANameWithoutAValueClearsOnlyThatSetting) {
  app();
  GameSettings& settings = GameSettings::Instance();
  // The first name has no value and gives an empty string, without taking the next line as its
  // value.
  settings.Read("cloud-library\nportal http://portal\n");
  EXPECT_EQ(settings.CloudLibrary, "");
  EXPECT_EQ(settings.PortalUrl, "http://portal");
}

}  // namespace
}  // namespace talvora
