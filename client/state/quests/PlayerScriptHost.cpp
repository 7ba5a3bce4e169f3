#include "client/state/quests/PlayerScriptHost.hpp"

#include "client/protocol/messages/events/ProtectedScripts.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/scripts/ScriptStage.hpp"
#include "client/scripts/values/Quantities.hpp"
#include "client/state/GameData.hpp"
#include "engine/app/App.hpp"

namespace talvora {

using GameEventSystem::Interpreter;

PlayerScriptHost::PlayerScriptHost(std::optional<Vec3> startPosition)
    : data_(GameData::Instance()), startPosition_(startPosition) {}

PlayerScriptHost::~PlayerScriptHost() {
  guarded("rewards of a script", [this] {
    for (const std::int64_t amount : experience_) data_.PlayerData().IncreaseGoods(Currency::Exp, amount, true);
    for (const Rewards::Reward& reward : rewards_) data_.FlyRewardOnScreen(reward, startPosition_);
  });
}

bool PlayerScriptHost::Run(LiveEvent* event, const std::function<void(Interpreter&)>& work) {
  try {
    Interpreter interpreter(*this, event);
    work(interpreter);
    return true;
  } catch (const std::exception& error) {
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

bool PlayerScriptHost::ExecuteShared(LiveEvent* event, const std::string& name) {
  BehaviorStatus status{};
  Run(event, [&](Interpreter& interpreter) {
    const auto script = GameEventSystem::DesignScript(EventIds::Library, name, GameEventSystem::ScriptSet::Any);
    GameEventSystem::RunState state;
    status = interpreter.Tick(*interpreter.InstantiateScript(script), state);
  });
  return status == BehaviorStatus::BH_SUCCESS;
}

std::int64_t PlayerScriptHost::Progress(LiveEvent* event, std::int32_t targetType, std::int32_t targetId) {
  try {
    GameEventSystem::Evaluator evaluator(*this, event);
    return GameEventSystem::ReadProgress(evaluator, targetType, targetId);
  } catch (const GameEventSystem::ScriptError&) {
    return 0;
  }
}

GameEventSystem::EventList& PlayerScriptHost::Events() { return data_.GetGameEvents(); }
GameEventSystem::ScriptStage* PlayerScriptHost::Stage() { return &data_.Stage(); }
Random& PlayerScriptHost::Dice() { return App::current().random(); }

std::int64_t PlayerScriptHost::UnixMilliseconds() {
  return static_cast<std::int64_t>(Timer::GetUnixMillisecondsTime());
}
std::int64_t PlayerScriptHost::Goods(Currency currency) { return data_.PlayerData().GetGoods(currency); }
std::int32_t PlayerScriptHost::Level() { return data_.PlayerData().Level(); }
std::int32_t PlayerScriptHost::ChatCount() { return data_.PlayerData().ChatCount; }
std::int64_t PlayerScriptHost::ActionCount(ActionTypes type, std::int32_t key) {
  return data_.GetActionCount(type, key);
}
std::int32_t PlayerScriptHost::CurrentMapId() { return data_.GetMapInfoManager().GetCurrentMapId(); }
std::int32_t PlayerScriptHost::CurrentCartId() { return data_.GetMapInfoManager().GetCurrentCartId(); }
bool PlayerScriptHost::IsVisitingFriend() { return !data_.IsMyVillage(); }
double PlayerScriptHost::DriverSkillCooldown() { return data_.PlayerData().GetDriverUnitRemainSkillCooltime(); }
std::int64_t PlayerScriptHost::GrowingPiggies() { return data_.GetPiggyManager().GetGrowPiggyCount(); }

std::int64_t PlayerScriptHost::Held(ScriptInventory inventory, std::int32_t id) {
  if (inventory == ScriptInventory::Piggies) return data_.GetPiggyManager().GetPiggyCount(id);
  if (inventory == ScriptInventory::Birds) return data_.GetUnitManager().GetUnitCount(id);
  return data_.GetItemManager().GetItemCount(id);
}

std::vector<std::int32_t> PlayerScriptHost::HeldIds(ScriptInventory inventory) {
  if (inventory == ScriptInventory::Materials) return data_.GetItemManager().GetMaterialItemList();
  if (inventory == ScriptInventory::Products) return data_.GetItemManager().GetProductItemList();
  if (inventory == ScriptInventory::Items) return data_.GetItemManager().GetDisposableItemList();
  if (inventory == ScriptInventory::Birds) return data_.GetUnitManager().GetUnitUniqueIdList();
  std::vector<std::int32_t> ids;
  for (const auto& [id, count] : data_.GetPiggyManager().GetPiggyCounts()) ids.push_back(id);
  return ids;
}

std::int64_t PlayerScriptHost::Capacity(ScriptInventory inventory) {
  if (inventory == ScriptInventory::Materials) return data_.GetItemManager().GetMaterialItemInventorySize();
  if (inventory == ScriptInventory::Products) return data_.GetItemManager().GetProductItemInventorySize();
  if (inventory == ScriptInventory::Piggies) return data_.GetPiggyManager().GetPiggyTotalInventorySize();
  return data_.GetUnitManager().GetUnitInventorySize();
}

PlayerScriptHost::Counts PlayerScriptHost::Cargo(std::int16_t cartId, ScriptInventory inventory) {
  const auto* cart = data_.GetCart(cartId);
  if (!cart) return {};
  const auto loaded = inventory == ScriptInventory::Piggies ? cart->GetLoadedPiggys()
                      : inventory == ScriptInventory::Birds ? cart->GetLoadedUnits()
                                                            : cart->GetLoadedItems();
  return {loaded.begin(), loaded.end()};
}

std::int32_t PlayerScriptHost::BirdLevel(std::int32_t unitId) {
  const auto* unit = data_.GetUnitManager().GetUnit(unitId);
  return unit ? unit->GetLevel() : 1;
}

std::int32_t PlayerScriptHost::BirdSkillLevel(std::int32_t unitId) {
  const auto* unit = data_.GetUnitManager().GetUnit(unitId);
  return unit ? unit->GetDriverSkillLevel() : 1;
}

std::int32_t PlayerScriptHost::PiggyLevel(std::int32_t piggyId) {
  const auto* piggy = data_.GetPiggyManager().GetPiggy(piggyId);
  return piggy ? piggy->GetLevel() : 1;
}

std::vector<PlayerScriptHost::Building> PlayerScriptHost::Buildings() {
  using State = GameData::Building::State;
  std::vector<Building> buildings;
  for (const auto& each : data_.GetOwnBuildings())
    buildings.push_back(
        {each->BuildingId, each->Level, each->Status == State::Normal || each->Status == State::Inventory});
  return buildings;
}

std::vector<std::int32_t> PlayerScriptHost::CartModels() {
  std::vector<std::int32_t> models;
  for (const auto* cart : data_.GetCartArray()) models.push_back(cart->CartMasterId);
  return models;
}

void PlayerScriptHost::IncreaseGoods(Currency currency, std::int64_t amount) {
  if (currency == Currency::Exp)
    experience_.push_back(amount);
  else
    data_.PlayerData().IncreaseGoods(currency, amount, true);
}

void PlayerScriptHost::AddItem(std::int32_t itemId, std::int64_t count) {
  data_.GetItemManager().AddItem(itemId, count, 0, false);
}

void PlayerScriptHost::RemoveItem(std::int32_t itemId, std::int64_t count) {
  data_.GetItemManager().RemoveItem(itemId, count);
}

void PlayerScriptHost::IncreaseActionCount(ActionTypes type, std::int32_t key, std::int64_t amount) {
  data_.IncreaseActionCount(type, key, amount);
}

void PlayerScriptHost::EndTutorial() {
  data_.PlayerData().IsEventStart = true;
  data_.Reporter().ReportTutorialEnd();
  data_.OnMailArrived();  // from now on the mail box shows what it holds
  data_.IsTutorialEnd |= data_.IsVillage;
  data_.Stage().ShowTutorialEnd(data_.IsVillage);
}

void PlayerScriptHost::OnEventAdded(const GameEventSystem::LiveEventPtr& event) { data_.AddAchievement(event); }

void PlayerScriptHost::RequestProtected(const GameEventSystem::GameEvent* caller, std::int32_t eventId,
                                        const std::string& name) {
  GameEventSystem::ExecuteProtectedScriptRequest request;
  request.EventSerial = caller ? caller->Serial : 0;
  request.EventID = eventId;
  request.ScriptName = name;
  request.Time = caller ? caller->ID : 0;
  NetworkManager::Instance().Request(std::move(request), {}, true);
}

}  // namespace talvora
