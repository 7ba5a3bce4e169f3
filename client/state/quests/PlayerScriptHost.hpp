#pragma once

#include <optional>

#include "client/scripts/Interpreter.hpp"
#include "engine/base/Math.hpp"

namespace talvora {

// Lets scripts read and change the player's state. The destructor credits the experience and rewards that the scripts
// have granted. Keep the host until the request that reports the event is queued, because the server must receive the
// event before a level-up.
class PlayerScriptHost final : public GameEventSystem::ScriptHost {
 public:
  using ActionTypes = GameEventSystem::ActionTypes;
  using BehaviorStatus = GameEventSystem::BehaviorStatus;
  using LiveEvent = GameEventSystem::LiveEvent;
  using ScriptInventory = GameEventSystem::ScriptInventory;

  // Rewards fly from `startPosition` on the screen, or from its middle if `startPosition` is empty.
  explicit PlayerScriptHost(std::optional<Vec3> startPosition = {}) : startPosition_(startPosition) {}
  ~PlayerScriptHost() override;
  PlayerScriptHost(const PlayerScriptHost&) = delete;

  // Calls `work` with an interpreter for the event's scripts. `event` may be null. Returns false if a script has failed
  // with an error. Only the first error of each event is logged.
  bool Run(LiveEvent* event, const std::function<void(GameEventSystem::Interpreter&)>& work);
  // Run a script for one tick, and return true if it has succeeded. Execute continues a private script of the event.
  // ExecuteLibraryScript always starts from the beginning.
  bool Execute(LiveEvent& event, const std::string& name);
  bool ExecuteLibraryScript(LiveEvent* event, const std::string& name);
  // Returns the progress towards a mission's target, or 0 if it can't be counted.
  std::int64_t Progress(LiveEvent* event, std::int32_t targetType, std::int32_t targetId);

  GameEventSystem::EventList& Events() override;
  GameEventSystem::ScriptUi* Ui() override;
  Random& GetRandom() override;

  std::int64_t UnixMilliseconds() override;
  std::int64_t Goods(Currency currency) override;
  std::int32_t Level() override;
  std::int32_t ChatCount() override;
  std::int64_t ActionCount(ActionTypes type, std::int32_t key) override;
  std::int32_t CurrentMapId() override;
  std::int32_t CurrentCartId() override;
  bool IsVisitingFriend() override;
  double DriverSkillCooldown() override;
  std::int64_t HeldCount(ScriptInventory inventory, std::int32_t id) override;
  std::vector<std::int32_t> HeldIds(ScriptInventory inventory) override;
  std::int64_t Capacity(ScriptInventory inventory) override;
  Counts Cargo(std::int16_t cartId, ScriptInventory inventory) override;
  std::int64_t CountGrowingPiggies() override;
  std::int32_t BirdLevel(std::int32_t unitId) override;
  std::int32_t BirdSkillLevel(std::int32_t unitId) override;
  std::int32_t PiggyLevel(std::int32_t piggyId) override;
  std::vector<Building> Buildings() override;
  std::vector<std::int32_t> CartRowIds() override;

  void IncreaseGoods(Currency currency, std::int64_t amount) override;
  void AddItem(std::int32_t itemId, std::int64_t count) override;
  void RemoveItem(std::int32_t itemId, std::int64_t count) override;
  void GiveReward(const Rewards::Reward& reward) override { rewards_.push_back(reward); }
  void IncreaseActionCount(ActionTypes type, std::int32_t key, std::int64_t amount) override;
  void EndTutorial() override;
  void OnEventAdded(const GameEventSystem::LiveEventPtr& event) override;
  void RequestProtectedScript(const GameEventSystem::GameEvent* caller, std::int32_t eventId,
                              const std::string& name) override;

 private:
  std::optional<Vec3> startPosition_;
  std::vector<std::int64_t> experience_;
  std::vector<Rewards::Reward> rewards_;
};

}  // namespace talvora
