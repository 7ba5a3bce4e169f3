#pragma once

#include <gtest/gtest.h>

#include "client/state/GameDataManager.hpp"
#include "client/state/StartUpLoad.hpp"
#include "peers/player/PlayerRecord.hpp"
#include "tests/peers/host/GameClient.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/world/SampleTables.hpp"

namespace talvora {

// Returns a request with the given fields: `With(&BuyCartRequest::MasterCartId, 102)`.
template <class Request, class Field, class... More>
Request With(Field Request::* field, std::type_identity_t<Field> value, More... more) {
  Request request;
  if constexpr (sizeof...(more) > 0) request = With(more...);
  request.*field = std::move(value);
  return request;
}

// Sends all requests of a start, and returns the ones that are refused.
inline std::string RefusedAtStart(GameClient& client) {
  std::string refused;
  for (const StartUpRow& row : StartUpRows()) {
    const MessagePtr request = row.MakeRequest();
    std::optional<int> result;
    client.Network().Request(request->Clone(),
                             NetworkManager::RequestCallback([&](std::int32_t code, XDR::IMessage*) { result = code; }),
                             false);
    client.StepUntil([&] { return result.has_value(); });
    if (*result != 0) refused += std::string(request->GetName()) + " ";
  }
  return refused;
}

// A new player on a local server with the sample world.
class PlayerServerTest : public ::testing::Test {
 public:
  static PeerSettings Settings() {
    PeerSettings settings;
    settings.World = TestPaths::World().string();
    return settings;
  }

 protected:
  static constexpr std::int64_t Member = 42;

  explicit PlayerServerTest(const PeerSettings& settings = Settings()) : peers(settings) {}

  void SetUp() override { ASSERT_EQ(client.LogIn(), 0); }

  // Reads or changes the server's record of the player.
  void Change(const std::function<void(PlayerRecord&)>& change) {
    peers.Game().RunAs(Member, [&](Session& session) { change(session.State<PlayerRecord>()); });
  }

  // Loads the tables and the player's state, as the client does at its start.
  void EnterGame() {
    loadSampleTables();
    bool isReady = false;
    GameDataManager::Instance().Init([&] { isReady = true; });
    client.StepUntil([&] { return isReady; });
  }

  Peers peers;
  GameClient client{peers, Member};
};

}  // namespace talvora
