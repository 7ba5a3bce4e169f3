#pragma once

#include <gtest/gtest.h>

#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {

// Several players with a high level. The server's clock starts on a Wednesday at noon, and only moves when a test moves
// it.
class CommunityServerTest : public ::testing::Test {
 protected:
  static constexpr std::int64_t Ann = 1, Bob = 2, Cat = 3, Dan = 4;
  static constexpr std::int64_t Wednesday = 1'767'754'800, StartGold = 50'000;
  static constexpr std::int32_t Timber = 10000;
  using Code = NetworkResultCode;

  static PeerSettings Settings() {
    PeerSettings settings = PlayerServerTest::Settings();
    settings.Clock = std::make_shared<SetClock>(WallClock::Time(std::chrono::seconds(Wednesday)));
    return settings;
  }

  void SetUp() override {
    for (const auto& [member, name] : {std::pair(Ann, "Ann"), {Bob, "Bob"}, {Cat, "Cat"}, {Dan, "Dan"}}) {
      Do(member, With(&NicknameSetUpRequest::Nickname, name));
      Change(member, [](PlayerRecord& player) {
        player.User.Level = 10;
        player.User.Gold = StartGold;
      });
    }
  }

  // Returns the player's game. Ends the previous player's game, since only one can run at a time.
  GameClient& GameOf(std::int64_t member) {
    if (std::exchange(playing_, member) == member) return *game_;
    game_.reset();
    game_ = std::make_unique<GameClient>(peers, member);
    EXPECT_EQ(game_->LogIn(), 0);
    return *game_;
  }
  template <class Request>
  Code CodeOf(std::int64_t member, Request request) {
    return Code{GameOf(member).Ask(std::move(request)).ResultCode};
  }
  // Sends a request, which must succeed.
  template <class Request>
  typename Request::Response Do(std::int64_t member, Request request) {
    auto answer = GameOf(member).Ask(request);
    EXPECT_EQ(answer.ResultCode, 0) << request.GetName() << ": " << answer.ErrorMessage;
    return answer;
  }
  UserDataResponse User(std::int64_t member) { return Do(member, UserDataRequest()); }

  template <class State = PlayerRecord>
  void Change(std::int64_t owner, const std::type_identity_t<std::function<void(State&)>>& change) {
    peers.Game().RunAs(owner, [&](Session& session) { change(session.State<State>()); });
  }
  void SetMaterial(std::int64_t member, std::int32_t id, std::int32_t amount) {
    Change(member, [&](PlayerRecord& player) {
      player.Inventory.MaterialList = {
          With(&Proto_UserInventoryItem::Id, id, &Proto_UserInventoryItem::Amount, amount)};
    });
  }
  void SkipDays(int days) { peers.Game().SkipTime(std::chrono::days(days)); }

  // Loads the tables, the clock and the player's state, as the client does at its start.
  void EnterGame(std::int64_t member) {
    GameClient& game = GameOf(member);
    loadSampleTables();
    Timer::SyncWithServer(static_cast<std::uint64_t>(peers.Game().Now()));
    bool isReady = false;
    GameDataManager::Instance().Init([&] { isReady = true; });
    game.StepUntil([&] { return isReady; });
  }

  Peers peers{Settings()};

 private:
  std::int64_t playing_ = 0;
  std::unique_ptr<GameClient> game_;
};

}  // namespace talvora
