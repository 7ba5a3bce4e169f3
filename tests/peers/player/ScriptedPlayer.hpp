#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "client/actions/village/Buildings.hpp"
#include "tests/peers/host/GameClient.hpp"

namespace talvora {

// Waits for an action's reply. What its check has let pass, the server must grant. Without an answer only the server
// knows whether it did what was asked, so that the game has to start again.
template <class T>
bool IsGranted(GameClient& client, const Reply<T>& reply) {
  if (!reply.running()) return bool(reply.value());
  const Outcome<T> outcome = client.Await(reply);
  EXPECT_LE(outcome.Code, 0) << "the server has refused what the client allows";
  if (!outcome) client.lastError.first = Error::NoResponse;
  return bool(outcome);
}

// Plays the game through the actions that its screens call. He tries anything: what to turn down is up to their checks.
class ScriptedPlayer {
 public:
  explicit ScriptedPlayer(Random& random) : random_(random) {}

  // One of the things that he can do now, at random. False if that one wasn't possible.
  bool Act(GameClient& client);

  // Drives to the first map and builds its trees, as the server has them.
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
  // An empty value where there is none.
  template <class Value>
  Value AnyOf(const std::vector<Value>& list) {
    return list.empty() ? Value() : list[static_cast<std::size_t>(Below(std::ssize(list)))];
  }

  Random& random_;
};

}  // namespace talvora
