/*
 * Checks the popups that ask for a ticket or a price before a function is used, and the one that
 * lists what a whistle brought in. Each price popup receives the same two callbacks, which write
 * to one string, so a test can read which answers were given and in which order. The popups come
 * from a pool and may be opened several times within a test.
 */
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/time/TimeSpan.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/PooledPopups.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/world/popups/FunctionPricePopups.hpp"
#include "client/ui/home/world/popups/UIMinimapWhistleRewardPopup.hpp"
#include "tests/client/ui/home/world/OnMapFixture.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora {
namespace {

class FunctionPopupsTest : public GameFixture {
 protected:
  FunctionPopupsTest() {
    Servers().PrepareNextPlayer("like settled\nneighbours quiet\nitem Tail_Wind 2\n");
    Enter();
  }

  template <class Popup>
  static Popup& Open() {
    return *PooledPopups::Open<Popup>(SoundClip::Default);
  }
  static void SetClock(int hour, int minute, int second) {
    Timer::SyncWithServer(Timer::GetDayStartUnixTime() + hour * 3600 + minute * 60 + second + 1);
  }
  bool Reads(const std::string& text) { return IsShown(text); }

  std::string heard;
  // Confirming adds the number of the chosen price and cancelling adds a dash: "1-" means that the
  // first price was accepted, then the next popup was cancelled.
  const FunctionPricePopup::Confirm confirm{NoOwner,
                                            [this](FunctionPrice price) { heard += std::to_string(int(price)); }};
  const Action<> cancel{NoOwner, [this] { heard += "-"; }};
};

TEST_F(FunctionPopupsTest, TicketsExpireAtMidnightAndLosingThemCancels) {
  // Just before 23:00, slightly more than an hour remains until the tickets expire at midnight.
  // The wait of 4 s passes the full hour, so the text changes to 59 min.
  SetClock(22, 59, 58);
  const std::int32_t tailWind = FunctionRows().GetFunction(3)->ItemId;
  Items().SetDisposableItem(tailWind, 2, static_cast<std::int64_t>(Timer::GetDayStartUnixTime()) + TimeSpan::Day);
  Open<UIMainCartBoostPopup>().Init(FunctionPrice::Item, confirm, cancel);
  Wait(0.5);
  EXPECT_TRUE(Reads("You have 2."));
  EXPECT_TRUE(Reads("It will be gone in 1 h 0 min."));
  Wait(4);
  EXPECT_TRUE(Reads("It will be gone in 59 min."));

  // Takes the tickets away while the popup is open. It has to close by itself and report this as a
  // cancellation.
  Items().SetDisposableItem(tailWind, 0, 0);
  Wait(1);
  EXPECT_EQ(heard, "-");
  EXPECT_FALSE(IsShown("UIMainCartBoostPopup"));
}

TEST_F(FunctionPopupsTest, PriceUsesTheCurrencyInTheTable) {
  // The first entry and the zeros get no place in the strip: 3, 1 and 2 remain, so three texts are
  // expected.
  const std::int32_t counts[]{9, 3, 0, 0, 1, 0, 0, 2};
  auto& sendAll = Open<UIMainSpawnAllPiggiesPopup>();
  sendAll.Init(FunctionPrice::First, counts, confirm, cancel);
  const std::int32_t price = FunctionRows().GetFunction(1)->PriceValue01;
  EXPECT_TRUE(Reads("Send them all to work? It costs " + std::to_string(price) + " Gold."));
  EXPECT_EQ(sendAll.object().descendant("Strip")->getAllInChildren<Text>().size(), 3u);
  EXPECT_FALSE(IsShown("Expiry"));
  Tap("UIMainSpawnAllPiggiesPopup/ButtonConfirm");
  Wait(1);

  Rewards yield;
  yield.Add(RewardType::Item, sample::Timber, 4);
  Open<UIMinimapWhistlePopup>().Init(FunctionPrice::Second, 2, yield, confirm, cancel);
  EXPECT_TRUE(Reads("Whistle for them? It costs 2 Gems."));
  Tap("UIMinimapWhistlePopup/ButtonCancel");
  Wait(1);
  EXPECT_EQ(heard, "1-");

  yield.Add(RewardType::Gold, 0, 30);
  yield.Add(RewardType::Piggy, 1, 1);
  Popups::ShowMinimapWhistleRewardPopup(yield);
  const Object& popups = UIManager::Instance().LayerRect(Layer::Popup).object();
  // The piggy is counted among the items, 4 + 1 = 5, while gold has a line of its own.
  EXPECT_EQ(popups.descendant("Result", false)->get<Text>()->text(), "Items × 5\r\nGold × 30");

  // Only 9 and 3 are passed now, and the 9 is left out again. One text proves that the strip was
  // cleared, and sendAll still refers to this popup because the pool hands out the same instance.
  Open<UIMainSpawnAllPiggiesPopup>().Init(FunctionPrice::First, std::span(counts, 2), confirm, cancel);
  EXPECT_EQ(sendAll.object().descendant("Strip")->getAllInChildren<Text>().size(), 1u);
}

}  // namespace
}  // namespace talvora
