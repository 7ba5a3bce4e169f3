/*
 * Changes the notification switches, then pauses or quits the game and checks which notifications
 * the phone was given and with what delay. EnterIn() sets the language before the login, because
 * the switches a player starts with depend on it. Change() listens while it flips a switch, so the
 * tests also see the other switches that move with it. Schedules are read from the shared
 * CallRecorder while the game is away, since coming back clears them.
 */
#include "client/actions/village/Birds.hpp"
#include "client/actions/village/Factories.hpp"
#include "client/actions/village/Piggies.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/startup/GameSystem.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/DungeonState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/telemetry/notifications/NotificationManager.hpp"
#include "peers/host/Peers.hpp"
#include "peers/platform/recorder/CallRecorder.hpp"
#include "tests/support/SampleIds.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

constexpr int Goods = 1, Piggies = 2, Birds = 3, Stand = 4, Carts = 5, Gifts = 7, Dungeons = 8, Day = 888, Night = 999;
using Ids = std::vector<int>;

class NotificationsTest : public GameFixture {
 protected:
  void EnterIn(const char* language) {
    simulation.CurrentDevice().Language = language;
    Servers().PrepareNextPlayer("like settled");
    Enter();
  }
  static NotificationManager& Manager() { return NotificationManager::Instance(); }
  static Ids SwitchedOn() {
    Ids ids;
    // The result follows this order, so expected lists are ascending with Day and Night at the
    // end.
    for (const int id : {1, 2, 3, 4, 5, 7, 8, Day, Night}) {
      if (Manager().GetNotificationSetting(id)) ids.push_back(id);
    }
    return ids;
  }
  // Changes a switch and returns the ids of all switches that changed, negative if they were switched off.
  static Ids Change(int id, bool isOn) {
    Ids heard;
    const Connection hearing =
        Manager().OnChangeNotificationSetting.connect([&](int id, bool isOn) { heard.push_back(isOn ? id : -id); });
    Manager().ChangeNotificationSetting(id, isOn);
    return heard;
  }
  std::map<int, LocalNotifications::Notification> ScheduledInAPause() {
    App& app = simulation.StartedDevice().Game();
    app.pause();
    // Copied before resume(), because the return to the game must empty the schedule, as the check
    // below demands.
    const auto scheduled = CallRecorder::Instance().Scheduled;
    app.resume();
    EXPECT_TRUE(CallRecorder::Instance().Scheduled.empty());
    return scheduled;
  }
};

// Agree() checks that the server and the platform stored the same settings.
TEST_F(NotificationsTest, InKoreaSwitchesAndConsentsDependOnEachOther) {
  EnterIn("ko-KR");
  EXPECT_EQ(SwitchedOn(), Ids{}) << "the player hasn't ticked the box in the terms";
  // The general consent comes first: an ordinary switch can't be on without Day, so Day is
  // reported before Stand.
  EXPECT_EQ(Change(Stand, true), (Ids{Day, Stand}));
  Agree();
  EXPECT_EQ(SwitchedOn(), (Ids{Stand, Day}));

  // Day brings along Night and all the ordinary switches and is itself reported last. Stand and
  // Day were on already and are reported again.
  EXPECT_EQ(Change(Day, true), (Ids{Night, 1, 2, 3, 4, 5, 7, 8, Day}));
  EXPECT_EQ(Change(Night, false), Ids{-Night});
  EXPECT_EQ(Change(Stand, false), Ids{-Stand});
  // An unknown id changes nothing and is not reported.
  EXPECT_EQ(Change(77, true), Ids{});
  Agree();
  EXPECT_EQ(SwitchedOn(), (Ids{1, 2, 3, 5, Gifts, 8, Day}));

  // Withdrawing Day takes everything with it, including Night and Stand, which were off already.
  EXPECT_EQ(Change(Day, false), (Ids{-Night, -1, -2, -3, -4, -5, -7, -8, -Day}));
  // Night needs Day, but turning it on this way leaves the ordinary switches off.
  EXPECT_EQ(Change(Night, true), (Ids{Day, Night}));
  Agree();
  EXPECT_EQ(SwitchedOn(), (Ids{Day, Night}));
}

TEST_F(NotificationsTest, APauseSchedulesTheTimersThatThePlayerWants) {
  EnterIn("en");
  // In English everything but Birds starts switched on, without a tick in the terms.
  EXPECT_EQ(SwitchedOn(), (Ids{1, 2, 4, 5, 7, 8, Day, Night}));
  EXPECT_TRUE(ScheduledInAPause().empty());

  // With the clock stopped, no time passes between setting a timer and the pause, so the delays
  // can be compared exactly.
  simulation.IsClockStopped = true;
  constexpr int WoodenSpoon = 20001;
  // any_of stops at the first building that accepts the order, so one spoon is made.
  ASSERT_TRUE(std::ranges::any_of(Buildings().GetOwnBuildings(),
                                  [](const auto& one) { return bool(Actions::Make(*one, WoodenSpoon)); }));
  ASSERT_TRUE(Actions::GrowPiggy(PiggyType::COLLECT));
  ASSERT_TRUE(Actions::OrderBirds(sample::Goose));
  int seconds = 400;
  // The namespace is spelled out because the constant Carts above hides the function of that name.
  // The first cart gets 400 seconds and any others 100; the notification is expected at 400, when
  // the last one is done.
  for (const auto& cart : talvora::Carts().GetCartArray()) {
    cart->SetStatus(CartState::Cart::CartStatus::AutoPlay);
    cart->AutoPlayCompleteTime = Timer::Now() + std::exchange(seconds, 100);
  }
  talvora::Dungeons().GetDungeon(sample::GriffinCellar)->Clear(Timer::GetUnixTime() + 900);

  auto scheduled = ScheduledInAPause();
  // The birds were ordered, but their switch is off. Once the switches are swapped below, the same
  // timers give the opposite result.
  EXPECT_FALSE(scheduled.contains(Birds));
  EXPECT_EQ(scheduled[Goods].Title, "Talvora");
  EXPECT_EQ(scheduled[Goods].Message, "Your goods are ready and still warm.");
  EXPECT_EQ(scheduled[Goods].DelaySeconds, Items().GetLastMakeItemCompleteTime());
  EXPECT_GT(scheduled[Piggies].DelaySeconds, 0);
  EXPECT_EQ(scheduled[Carts].DelaySeconds, 400);
  EXPECT_EQ(scheduled[Dungeons].DelaySeconds, 900);

  Change(Piggies, false);
  Change(Birds, true);
  scheduled = ScheduledInAPause();
  EXPECT_FALSE(scheduled.contains(Piggies));
  EXPECT_GT(scheduled[Birds].DelaySeconds, 0);

  GameSystem::GameStop();
  // The timers still exist, but a stopped game schedules nothing.
  EXPECT_TRUE(ScheduledInAPause().empty());
}

TEST_F(NotificationsTest, LeavingTheGameSchedulesThemToo) {
  EnterIn("en");
  ASSERT_TRUE(Actions::GrowPiggy(PiggyType::COLLECT));
  simulation.StartedDevice().Game().quit();
  // Read directly, since ScheduledInAPause() would pause and resume a game that has already quit.
  EXPECT_TRUE(CallRecorder::Instance().Scheduled.contains(Piggies));
}

}  // namespace
}  // namespace talvora
