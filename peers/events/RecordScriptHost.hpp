/*
 * Connects the script interpreter to a player on the server by implementing the interface through
 * which scripts see the game. Simple questions are passed straight to the player, while events
 * live in a list that the host owns. A caller creates the host, runs scripts or adds events
 * through it, and finally calls Store.
 */
#pragma once

#include "client/scripts/ScriptHost.hpp"
#include "peers/player/ActingPlayer.hpp"

namespace talvora {

// Lets scripts read and change the server's record of a player. Changes to the player's events aren't saved until Store
// is called.
class RecordScriptHost final : public GameEventSystem::ScriptHost {
 public:
  using ActionTypes = GameEventSystem::ActionTypes;
  using ScriptInventory = GameEventSystem::ScriptInventory;

  explicit RecordScriptHost(ActingPlayer& player);

  // Public, because code such as FillInQuestDetails also needs the player for things outside the
  // script interface, such as drawing rewards. It's a reference, so the player must outlive the
  // host.
  ActingPlayer& Player;

  // Writes the events back into the record, except for those that scripts have removed.
  void Store();

  GameEventSystem::EventList& Events() override { return events_; }
  // There is no user interface on the server, so code that runs on both sides must expect null.
  GameEventSystem::ScriptUi* Ui() override { return nullptr; }
  Random& GetRandom() override { return Player.Dice; }

  // The session's time is in seconds, so script time moves in steps of 1000.
  std::int64_t UnixMilliseconds() override { return Player.Session.Now * 1000; }
  std::int64_t Goods(Currency currency) override { return Player.GetGoods(currency); }
  std::int32_t Level() override { return Player.Level(); }
  std::int32_t ChatCount() override { return Player.Record.User.ChatCount; }
  std::int64_t ActionCount(ActionTypes type, std::int32_t key) override;
  std::int32_t CurrentMapId() override { return Player.Record.User.WorldIndex; }
  std::int32_t CurrentCartId() override { return Player.Record.User.CartId; }
  bool IsVisitingFriend() override { return false; }  // unknown, because the client doesn't report when a visit ends
  double DriverSkillCooldown() override;
  std::int64_t HeldCount(ScriptInventory inventory, std::int32_t id) override;
  std::vector<std::int32_t> HeldIds(ScriptInventory inventory) override;
  std::int64_t Capacity(ScriptInventory inventory) override;
  Counts Cargo(std::int16_t cartId, ScriptInventory inventory) override;
  std::int64_t CountGrowingPiggies() override { return std::ssize(Player.Record.Piggies.GrowUpList); }
  std::int32_t BirdLevel(std::int32_t unitId) override;
  std::int32_t BirdSkillLevel(std::int32_t unitId) override;
  std::int32_t PiggyLevel(std::int32_t piggyId) override;
  std::vector<Building> Buildings() override;
  std::vector<std::int32_t> CartRowIds() override;

  void IncreaseGoods(Currency currency, std::int64_t amount) override { Player.IncreaseGoods(currency, amount); }
  void AddItem(std::int32_t itemId, std::int64_t count) override { Player.AddItem(itemId, count, false); }
  void RemoveItem(std::int32_t itemId, std::int64_t count) override;
  void GiveReward(const Rewards::Reward& reward) override;
  void IncreaseActionCount(ActionTypes type, std::int32_t key, std::int64_t amount) override {
    Player.Count(type, key, amount);
  }
  // Any value other than 0 marks the tutorial as completed. AddMissingEvents then stops offering
  // its first step and may start the story.
  void EndTutorial() override { Player.Record.User.EventStart = 1; }

 private:
  // Returns copies, so changing them doesn't affect the record.
  std::vector<Proto_Piggy> AllPiggies() const;

  GameEventSystem::EventList events_;
};

}  // namespace talvora
