#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "client/state/GameData.hpp"
#include "tests/peers/host/GameClient.hpp"

namespace talvora {

inline GameData& Data() { return GameData::Instance(); }
inline void Report(const XDR::IMessage& request) { NetworkManager::Instance().AppendLazyRequest(request); }

// Nothing unless the server says yes. Without an answer only the server knows whether it did what was asked, so that
// the game has to start again.
template <class Request>
std::optional<typename Request::Response> AskOrStop(GameClient& client, Request request) {
  using Response = typename Request::Response;
  std::optional<Response> granted;
  bool isSettled = false;
  const auto read = [&](int code, const Response* answer) {
    EXPECT_LE(code, 0) << Request().GetName() << " was refused";
    if (code == 0) granted = *answer;
  };
  client.Network().Request(std::move(request), Answered<Response>(read), false, true, [&] { isSettled = true; });
  client.StepUntil([&] { return isSettled; });
  if (!granted) client.lastError.first = Error::NoResponse;
  return granted;
}

// Plays the game as its screens do: each action changes the state at once, and is told to the server later.
class ScriptedPlayer {
 public:
  explicit ScriptedPlayer(Random& random) : random_(random) {}

  // One of the things that he can do now, at random. False if that one wasn't possible.
  bool Act(GameClient& client);

  // Everything that the state holds, by name.
  static std::map<std::string, std::int64_t> Describe();

  // Drives to the first map and builds its trees, as the server has them.
  static bool EnterMap(GameClient& client);
  static bool SendPiggy(ResourceState::MapObjectResource& place);
  static bool TakeYield(GameClient& client, ResourceState::MapObjectResource& place);

 private:
  static std::map<std::string, std::int64_t> DescribeMap();

  static bool Gather(GameClient& client);
  static bool TradeAtStand(GameClient& client);
  bool Build();
  bool Upgrade();
  bool FinishBuilding();
  bool MoveBuilding();
  bool StoreBuilding();
  bool PlaceStored();
  bool AddSlot();
  bool MakeItem();
  bool FinishItemForGems();
  bool CollectItems();
  bool SummonBirds();
  bool FinishBirdsForGems();
  bool CollectBirds();
  bool RaiseBird();
  bool GrowPiggy();
  bool FinishPiggy(GameClient& client);
  bool FeedPiggy();
  bool SellPiggy();
  bool BuyInShop(GameClient& client);
  bool Donate(GameClient& client);
  bool DoGuildMission(GameClient& client);
  bool TakeMail(GameClient& client);

  template <class Value>
  std::optional<Value> AnyOf(const std::vector<Value>& list) {
    if (list.empty()) return {};
    return list[static_cast<std::size_t>(random_.range(std::int64_t{0}, std::ssize(list)))];
  }

  Random& random_;
};

}  // namespace talvora
