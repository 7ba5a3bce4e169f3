#include "client/foundation/text/TextManager.hpp"
#include "client/state/GameState.hpp"
#include "client/state/StartUpLoad.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "peers/player/ActingPlayer.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {
namespace {

using enum NetworkResultCode;

// Tests the requests that the player's state sends by itself, and how it handles refusals.
class StateRequestTest : public PlayerServerTest {
 protected:
  struct Host : StateHost {
    std::vector<std::string> Alerts;
    int Waiting = 0;
    void ShowAlert(const std::string& text) override { Alerts.push_back(text); }
    void ShowWaiting(bool waiting) override { Waiting += waiting ? 1 : -1; }
  };

  void SetUp() override {
    PlayerServerTest::SetUp();
    EnterGame();
    Game().Connect(host);
  }
  void Refuse(std::string_view request, NetworkResultCode code) {
    peers.Game().Faults.Add(
        {.What = Fault::Kind::Result, .Value = static_cast<int>(code), .Request = std::string(request)});
  }
  // Waits in frames of no length, so that no timer expires meanwhile.
  void Settle() {
    client.StepUntil([&] { return client.Network().IsIdle(); }, 0);
  }
  GameDataManager& Manager() { return GameDataManager::Instance(); }

  std::shared_ptr<Host> host = std::make_shared<Host>();
};

TEST_F(StateRequestTest, TheGameIsReadyOnlyIfEveryStartUpRequestSucceeds) {
  int completions = 0, before = 0;
  for (const StartUpRow& row : StartUpRows()) {
    const std::string name(row.MakeRequest()->GetName());
    Refuse(name, SYSTEM_ERROR);
    client.lastError = {};
    Manager().Init([&] { ++completions; });
    Settle();
    EXPECT_FALSE(Manager().isReady()) << name;
    EXPECT_EQ(Manager().ReceivedGameData(), before++) << name;
    EXPECT_EQ(client.lastError.second, static_cast<int>(SYSTEM_ERROR)) << "the player must see the error of " << name;
  }
  EXPECT_EQ(completions, 0);

  Manager().Init([&] { completions += 10; });
  Manager().Init([&] { ++completions; });
  Settle();
  EXPECT_TRUE(Manager().isReady());
  EXPECT_EQ(completions, 1) << "a load that was restarted doesn't complete";
}

TEST_F(StateRequestTest, ARefusedLevelRewardIsClaimedAgainAndGrantedOnce) {
  constexpr std::int32_t OfLevel2 = 1102, OfLevel3 = 1103;
  Change([](PlayerRecord& record) { record.User.Level = 3; });
  auto& player = Self();
  Refuse("RewardAddRequest", SYSTEM_ERROR);
  player.IncreaseExp(player.GetExpCapacity(1) + player.GetExpCapacity(2));
  Settle();
  ASSERT_EQ(host->Alerts.size(), 1u);
  EXPECT_TRUE(host->Alerts[0].ends_with(" (code:" + std::to_string(static_cast<int>(SYSTEM_ERROR)) + ") "));
  EXPECT_TRUE(PlayerRecords().GetRewardData(OfLevel2));
  EXPECT_TRUE(PlayerRecords().GetRewardData(OfLevel3));
  EXPECT_EQ(player.Gold(), client.Ask(UserDataRequest()).Gold);

  player.RewardLevelUp();
  Settle();
  EXPECT_EQ(host->Alerts.size(), 1u) << "a reward that the player already has isn't claimed again";
}

TEST_F(StateRequestTest, ARefusedVisitShowsAMessageOnlyIfTheFriendHasLeft) {
  const std::vector<std::string> none, withdrawn{TextManager::Instance().GetText("ACCOUNT_MESSAGE_WITHDRAW")};
  for (const auto& [code, alerts] : {std::pair(SYSTEM_ERROR, none), {OBJECT_LOCKED, withdrawn}}) {
    Refuse("FriendTownDecoDataRequest", code);
    const auto visit = Manager().RequestFriendTownDecoData(7);
    EXPECT_EQ(host->Waiting, 1);
    Settle();
    EXPECT_TRUE(visit.value().Is(code));
    EXPECT_EQ(host->Waiting, 0);
    EXPECT_EQ(host->Alerts, alerts);
    EXPECT_TRUE(Game().IsMyVillage());
  }
}

TEST_F(StateRequestTest, SendingACartHomeReportsSuccessOrFailure) {
  std::vector<bool> told;
  const auto comeHome = [&] {
    Manager().RequestMapPiggyResourceData(false);
    told.push_back(bool(client.Await(Manager().RequestCartAtHome(1, true))));
    Settle();
  };
  comeHome();
  Refuse("QueryMapInformationRequest", SYSTEM_ERROR);
  comeHome();
  EXPECT_EQ(told, (std::vector{true, false}));
}

TEST_F(StateRequestTest, ClientAndServerAddNoDecorationsBeyondTheLimit) {
  constexpr std::int32_t AppleTree = 13001;  // level 1 allows ten
  for (const std::int32_t count : {6, 6, 1}) {
    peers.Game().RunAs(Member, [&](Session& session) {
      Random dice(1);
      ActingPlayer player(session, session.State<PlayerRecord>(), dice);
      Self().Reward(std::vector{player.Reward({RewardType::Deco, AppleTree, count})}, true);
    });
  }
  const std::int32_t held = Buildings().GetBuildingCount(AppleTree), nextId = Buildings().MakeBuildingUniqueId();
  EXPECT_GE(held, 7);
  EnterGame();
  EXPECT_EQ(Buildings().GetBuildingCount(AppleTree), held);
  EXPECT_EQ(Buildings().MakeBuildingUniqueId(), nextId);
}

}  // namespace
}  // namespace talvora
