/*
 * Connects event scripts to the player's state by forwarding what a script reads or changes to the
 * object that owns the data. Run gives the work an interpreter and turns an exception into a false
 * result; Execute and ExecuteLibraryScript build on it and report whether the script ended with
 * BH_SUCCESS. Changes to items, action counts and goods other than experience take effect at once.
 * Experience and rewards are collected in the host and paid out by its destructor, so the host's
 * lifetime decides when the player gets them.
 */
#include "client/state/quests/PlayerScriptHost.hpp"

#include "client/protocol/messages/events/ProtectedScripts.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/scripts/ScriptUi.hpp"
#include "client/scripts/values/Quantities.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"
#include "engine/app/App.hpp"

namespace talvora {

using GameEventSystem::Interpreter;

PlayerScriptHost::~PlayerScriptHost() {
  // An exception that leaves a destructor ends the program, so the payout runs inside runGuarded.
  runGuarded("script rewards", [this] {
    // Calls the player's state directly, because this class's own IncreaseGoods would only append
    // the amount to `experience_` again. Grants aren't summed: 50 and 30 make two calls.
    for (const std::int64_t amount : experience_) Self().IncreaseGoods(Currency::Exp, amount, true);
    for (const Rewards::Reward& reward : rewards_) Game().FlyRewardOnScreen(reward, startPosition_);
  });
}

// True means only that nothing was thrown; the script itself may still have ended without success.
// Changes made before an error are kept.
bool PlayerScriptHost::Run(LiveEvent* event, const std::function<void(Interpreter&)>& work) {
  try {
    // Created inside the try block, so an error while setting up the interpreter is handled like
    // one in the script.
    Interpreter interpreter(*this, event);
    work(interpreter);
    return true;
  } catch (const std::exception& error) {
    // std::exchange returns the old flag while setting it, so the first failure sees false and is
    // logged, and later ones see true. Without an event there is nowhere to keep the flag, so each
    // failure is logged, under the library's id.
    if (!event || !std::exchange(event->HasFailed, true))
      Log::error("script of event ", event ? event->ID : EventIds::Library, ": ", error.what());
    return false;
  }
}

bool PlayerScriptHost::Execute(LiveEvent& event, const std::string& name) {
  BehaviorStatus status{};
  Run(&event, [&](Interpreter& interpreter) { status = interpreter.Execute(name); });
  return status == BehaviorStatus::BH_SUCCESS;
}

bool PlayerScriptHost::ExecuteLibraryScript(LiveEvent* event, const std::string& name) {
  BehaviorStatus status{};
  Run(event, [&](Interpreter& interpreter) {
    // The script is looked up under the library's id even if an event is given. The event only
    // provides the context in which it runs.
    const auto script = GameEventSystem::GetDesignScript(EventIds::Library, name, GameEventSystem::ScriptSet::Any);
    // This state lasts for one call, so a script that needs more than one tick isn't resumed and
    // doesn't count as succeeded.
    GameEventSystem::RunState state;
    status = interpreter.Tick(*interpreter.InstantiateScript(script), state);
  });
  return status == BehaviorStatus::BH_SUCCESS;
}

// Doesn't go through Run, so a ScriptError is neither logged nor marks the event as failed. Other
// exceptions reach the caller.
std::int64_t PlayerScriptHost::Progress(LiveEvent* event, std::int32_t targetType, std::int32_t targetId) {
  try {
    GameEventSystem::Evaluator evaluator(*this, event);
    return GameEventSystem::ReadProgress(evaluator, targetType, targetId);
  } catch (const GameEventSystem::ScriptError&) {
    return 0;
  }
}

// Scripts work on the live list itself, so their changes affect the events from which the quests
// are built.
GameEventSystem::EventList& PlayerScriptHost::Events() { return Quests().GetGameEvents(); }
GameEventSystem::ScriptUi* PlayerScriptHost::Ui() { return &Game().Ui(); }
Random& PlayerScriptHost::GetRandom() { return App::current().random(); }

std::int64_t PlayerScriptHost::UnixMilliseconds() {
  return static_cast<std::int64_t>(Timer::GetUnixMillisecondsTime());
}
std::int64_t PlayerScriptHost::Goods(Currency currency) { return Self().GetGoods(currency); }
std::int32_t PlayerScriptHost::Level() { return Self().Level(); }
std::int32_t PlayerScriptHost::ChatCount() { return Self().ChatCount; }
std::int64_t PlayerScriptHost::ActionCount(ActionTypes type, std::int32_t key) {
  return History().GetActionCount(type, key);
}
std::int32_t PlayerScriptHost::CurrentMapId() { return Maps().GetCurrentMapId(); }
std::int32_t PlayerScriptHost::CurrentCartId() { return Maps().GetCurrentCartId(); }
bool PlayerScriptHost::IsVisitingFriend() { return !Game().IsMyVillage(); }
double PlayerScriptHost::DriverSkillCooldown() { return Self().GetDriverUnitRemainSkillCooltime(); }
std::int64_t PlayerScriptHost::CountGrowingPiggies() { return Piggies().GetGrowPiggyCount(); }

std::int64_t PlayerScriptHost::HeldCount(ScriptInventory inventory, std::int32_t id) {
  if (inventory == ScriptInventory::Piggies) return Piggies().GetPiggyCount(id);
  if (inventory == ScriptInventory::Birds) return Units().GetUnitCount(id);
  // Materials, products and other items are all counted by item id in the same store.
  return Items().GetItemCount(id);
}

std::vector<std::int32_t> PlayerScriptHost::HeldIds(ScriptInventory inventory) {
  if (inventory == ScriptInventory::Materials) return Items().GetMaterialItemList();
  if (inventory == ScriptInventory::Products) return Items().GetProductItemList();
  if (inventory == ScriptInventory::Items) return Items().GetDisposableItemList();
  if (inventory == ScriptInventory::Birds) return Units().GetUnitUniqueIdList();
  std::vector<std::int32_t> ids;
  for (const auto& [id, count] : Piggies().GetPiggyCounts()) ids.push_back(id);
  return ids;
}

std::int64_t PlayerScriptHost::Capacity(ScriptInventory inventory) {
  if (inventory == ScriptInventory::Materials) return Items().GetMaterialItemInventorySize();
  if (inventory == ScriptInventory::Products) return Items().GetProductItemInventorySize();
  if (inventory == ScriptInventory::Piggies) return Piggies().GetPiggyTotalInventorySize();
  return Units().GetUnitInventorySize();
}

PlayerScriptHost::Counts PlayerScriptHost::Cargo(std::int16_t cartId, ScriptInventory inventory) {
  const auto* cart = Carts().GetCart(cartId);
  if (!cart) return {};
  // Any inventory other than piggies and birds gives everything in the cart's item load. Asking
  // for materials doesn't filter out products.
  const auto loaded = inventory == ScriptInventory::Piggies ? cart->GetLoadedPiggys()
                      : inventory == ScriptInventory::Birds ? cart->GetLoadedUnits()
                                                            : cart->GetLoadedItems();
  return {loaded.begin(), loaded.end()};
}

std::int32_t PlayerScriptHost::BirdLevel(std::int32_t unitId) {
  const auto* unit = Units().GetUnit(unitId);
  // A bird that isn't found reads as level 1, so scripts needn't check for it first. The two
  // methods below follow the same rule.
  return unit ? unit->GetLevel() : 1;
}

std::int32_t PlayerScriptHost::BirdSkillLevel(std::int32_t unitId) {
  const auto* unit = Units().GetUnit(unitId);
  return unit ? unit->GetDriverSkillLevel() : 1;
}

std::int32_t PlayerScriptHost::PiggyLevel(std::int32_t piggyId) {
  const auto* piggy = Piggies().GetPiggy(piggyId);
  return piggy ? piggy->GetLevel() : 1;
}

std::vector<PlayerScriptHost::Building> PlayerScriptHost::Buildings() {
  using State = BuildingState::Building::State;
  std::vector<Building> buildings;
  // The qualifier is needed because a plain Buildings() would call this method again. Buildings in
  // other states are listed too, but with false as their last field.
  for (const auto& each : talvora::Buildings().GetOwnBuildings())
    buildings.push_back(
        {each->BuildingId, each->Level, each->Status == State::Normal || each->Status == State::Inventory});
  return buildings;
}

std::vector<std::int32_t> PlayerScriptHost::CartRowIds() {
  std::vector<std::int32_t> models;
  // Gives one entry per cart, so two carts of the same model yield the same id twice.
  for (const auto* cart : Carts().GetCartArray()) models.push_back(cart->CartMasterId);
  return models;
}

void PlayerScriptHost::IncreaseGoods(Currency currency, std::int64_t amount) {
  // Queued experience isn't visible to Goods until the host is destroyed.
  if (currency == Currency::Exp)
    experience_.push_back(amount);
  else
    Self().IncreaseGoods(currency, amount, true);
}

void PlayerScriptHost::AddItem(std::int32_t itemId, std::int64_t count) { Items().AddItem(itemId, count, 0, false); }

void PlayerScriptHost::RemoveItem(std::int32_t itemId, std::int64_t count) { Items().RemoveItem(itemId, count); }

void PlayerScriptHost::IncreaseActionCount(ActionTypes type, std::int32_t key, std::int64_t amount) {
  History().IncreaseActionCount(type, key, amount);
}

void PlayerScriptHost::EndTutorial() {
  Self().IsEventStart = true;
  Game().Reporter().NotifyTutorialEnd();
  PlayerRecords().OnMailArrived();  // the mailbox only shows its count after the tutorial
  // The steps above apply wherever the player is. Those below concern the village and are skipped
  // elsewhere.
  if (!Game().IsVillage) return;
  Game().IsTutorialEnd = true;
  Game().Ui().OnTutorialEnd();
}

void PlayerScriptHost::OnEventAdded(const GameEventSystem::LiveEventPtr& event) {
  // Only the achievements learn of the event here. The quest list changes when
  // QuestState::RefreshGameEvents runs after the script.
  Achievements().AddAchievement(event);
}

void PlayerScriptHost::RequestProtectedScript(const GameEventSystem::GameEvent* caller, std::int32_t eventId,
                                              const std::string& name) {
  GameEventSystem::ExecuteProtectedScriptRequest request;
  // The serial tells which event is asking, while the id and name select the script. Without a
  // caller the serial is 0.
  request.EventSerial = caller ? caller->Serial : 0;
  request.EventID = eventId;
  request.ScriptName = name;
  request.Time = caller ? caller->ID : 0;
  NetworkManager::Instance().Request(std::move(request), {}, true);
}

}  // namespace talvora
