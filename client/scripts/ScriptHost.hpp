#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/scripts/EventList.hpp"
#include "engine/base/Random.hpp"

namespace talvora::GameEventSystem {

class ScriptUi;

// The inventories, numbered as in scripts.
enum class ScriptInventory : std::int32_t {
  Materials = 0,
  Products = 1,
  Items = 2,
  AllItems = 3,
  Piggies = 4,
  Birds = 5,
  GrowPiggies = 6,
};

// Gives scripts access to the player's state on the client, or to the player's record on the server.
class ScriptHost {
 public:
  struct Building {
    std::int32_t BuildingId, Level;
    bool IsSettled;  // idle, or stored in the inventory
  };
  using Counts = std::map<std::int32_t, std::int64_t>;  // by id

  virtual ~ScriptHost() = default;

  virtual EventList& Events() = 0;
  // Null on the server. Nodes that only the client can check succeed immediately there: actions, delays, checks of
  // screens, and conditions marked as client-side.
  virtual ScriptUi* Ui() = 0;
  virtual Random& GetRandom() = 0;

  virtual std::int64_t UnixMilliseconds() = 0;
  virtual std::int64_t Goods(Currency currency) = 0;
  virtual std::int32_t Level() = 0;
  virtual std::int32_t ChatCount() = 0;
  virtual std::int64_t ActionCount(ActionTypes type, std::int32_t key) = 0;
  virtual std::int32_t CurrentMapId() = 0;
  virtual std::int32_t CurrentCartId() = 0;
  virtual bool IsVisitingFriend() = 0;
  virtual double DriverSkillCooldown() = 0;  // seconds

  // For HeldCount and Cargo, Materials, Products and Items mean the same: items of any kind.
  virtual std::int64_t HeldCount(ScriptInventory inventory, std::int32_t id) = 0;
  virtual std::vector<std::int32_t> HeldIds(ScriptInventory inventory) = 0;
  virtual std::int64_t Capacity(ScriptInventory inventory) = 0;
  virtual Counts Cargo(std::int16_t cartId, ScriptInventory inventory) = 0;  // empty if the player has no such cart
  virtual std::int64_t CountGrowingPiggies() = 0;
  // Return 1 for a bird or piggy that the player doesn't have.
  virtual std::int32_t BirdLevel(std::int32_t unitId) = 0;
  virtual std::int32_t BirdSkillLevel(std::int32_t unitId) = 0;
  virtual std::int32_t PiggyLevel(std::int32_t piggyId) = 0;
  virtual std::vector<Building> Buildings() = 0;
  virtual std::vector<std::int32_t> CartRowIds() = 0;

  virtual void IncreaseGoods(Currency currency, std::int64_t amount) = 0;
  virtual void AddItem(std::int32_t itemId, std::int64_t count) = 0;     // ignores the capacity
  virtual void RemoveItem(std::int32_t itemId, std::int64_t count) = 0;  // at most what the player has
  virtual void GiveReward(const Rewards::Reward& reward) = 0;
  virtual void IncreaseActionCount(ActionTypes type, std::int32_t key, std::int64_t amount) = 0;
  virtual void EndTutorial() = 0;

  virtual void OnEventAdded(const LiveEventPtr& /*event*/) {}
  // Called when the client runs a protected script: the server must run it, too. `caller` may be null.
  virtual void RequestProtectedScript(const GameEvent* /*caller*/, std::int32_t /*eventId*/,
                                      const std::string& /*name*/) {}
};

}  // namespace talvora::GameEventSystem
