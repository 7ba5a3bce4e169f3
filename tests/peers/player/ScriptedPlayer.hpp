#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "tests/peers/GameClient.hpp"

namespace talvora {

// Plays the game as its screens do: each action changes the state at once, and is told to the server later.
class ScriptedPlayer {
 public:
  explicit ScriptedPlayer(Random& random) : random_(random) {}

  // One of the things that he can do now, at random. False if that one wasn't possible.
  bool Act(GameClient& client);

  // Everything that the state holds, by name.
  static std::map<std::string, std::int64_t> Describe();

 private:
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
