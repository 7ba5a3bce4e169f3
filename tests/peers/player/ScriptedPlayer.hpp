#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "client/actions/village/Buildings.hpp"
#include "tests/peers/host/GameClient.hpp"

namespace talvora {

// Waits for the reply to an action. The server must grant what the client's check has allowed. If there is no answer,
// the game must be restarted, because only the server knows whether the action was carried out.
template <class T>
bool IsGranted(GameClient& client, const Reply<T>& reply) {
  if (!reply.running()) return bool(reply.value());
  const Outcome<T> outcome = client.Await(reply);
  EXPECT_LE(outcome.Code, 0) << "the server has refused what the client allows";
  if (!outcome) client.lastError.first = Error::NoResponse;
  return bool(outcome);
}

// Plays the game with the actions that its screens use. Tries anything, and relies on the actions' checks to refuse it.
class ScriptedPlayer {
 public:
  explicit ScriptedPlayer(Random& random) : random_(random) {}

  // Tries a random action. Returns false if it wasn't possible.
  bool Act(GameClient& client);

  // Drives to the first map, and creates its trees in the state that the server returns.
  static bool EnterMap(GameClient& client);

 private:
  static bool Gather(GameClient& client);
  static bool TradeAtStand(GameClient& client);
  bool Build();
  bool Move(Actions::Building& building);
  bool MakeAnything(const Actions::Building& factory);
  static bool ClearLand(GameClient& client);
  bool ServeGuild(GameClient& client);

  std::int32_t Below(std::int64_t count) { return static_cast<std::int32_t>(random_.range(std::int64_t{0}, count)); }
  Actions::Spot AnySpot();
  // Returns a default value if the list is empty.
  template <class Value>
  Value AnyOf(const std::vector<Value>& list) {
    return list.empty() ? Value() : list[static_cast<std::size_t>(Below(std::ssize(list)))];
  }

  Random& random_;
};

}  // namespace talvora
