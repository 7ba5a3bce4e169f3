/*
 * Shows finished items or birds above their building and collects them on a tap. InitMyVillage
 * displays what is already finished, and the slot listener appends what is finished later. A tap
 * on the building or on a product ends in OnClickItem, which calls the subclass's Collect and
 * either removes the gained products or tells the player why it failed. The factory asks for
 * products by its unique id, while the bird camp uses one list without an id.
 */
#include "client/village/kinds/BuildingProducer.hpp"

#include "client/actions/village/Birds.hpp"
#include "client/actions/village/Factories.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/state/GameState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/telemetry/logs/Skelda.hpp"
#include "client/ui/home/items/UIMapItemBase.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/village/map/Overlays.hpp"
#include "engine/base/EnumNames.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

template <>
inline constexpr std::size_t NamedValues<BuildingState::Building::State> = 103;

void BuildingProducer::InitMyVillage() {
  BuildingWithScreen::InitMyVillage();
  // The callback ignores which product was tapped, because Collect works on the building and not
  // on a single product.
  MapItemBase().Init(GetFinishedProducts(), {this, [this](UIMapItem&) { OnClickItem(); }}, true);
}

// Listens for finished products only after the building has been placed, because its unique id may change until then.
void BuildingProducer::OnChangeState(Building::State state) {
  BuildingWithScreen::OnChangeState(state);
  // The exchange comes last, so the flag changes only if the other conditions hold. In the Prepare
  // state it stays false, and the first later state registers the listener exactly once.
  if (state != Building::State::Prepare && Game().IsMyVillage() && !std::exchange(hasSlotListener_, true))
    SetSlotListener({this, &BuildingProducer::OnSlotProgressComplete});
}

void BuildingProducer::onDisabled() {
  if (std::exchange(hasSlotListener_, false)) SetSlotListener({});
  VillageBuilding::onDisabled();
}

void BuildingProducer::OnSlotProgressComplete(std::int32_t amount, std::int32_t id) {
  // The listener receives the amount before the id, but a reward takes the id first.
  MapItemBase().AppendItemInfo({product_, id, amount});
}

void BuildingProducer::OnClickMyVillage(Vec2 position) {
  VillageBuilding::OnClickMyVillage(position);
  // If this tap has completed an upgrade, the building's object may have been replaced.
  if (isActiveAndEnabled()) MapItemBase().OnClickAuto();
}

void BuildingProducer::OnClickItem() {
  // Products of the previous collection are still leaving, so another tap must not collect again.
  if (isRemoveItemAllPending()) return;
  const ActionResult done = Collect();
  if (done) return MapItemBase().RemoveItemAll(done.Gained);
  // If there is no room for the birds, open the camp's screen, where the player can make room.
  const bool isAtRest = GameDataBuilding->Status == Building::State::Normal;
  // Calls the base version directly, because this class's own OpenScreen refuses while finished
  // products exist, which is the very situation here. The shortage is still reported below, on top
  // of the open screen.
  if (product_ == RewardType::Unit && isAtRest && BuildingWithScreen::OpenScreen()) {
    IVillage::Required().FocusBuilding(UniqueId());
    Village::Overlays::HideMainDisplay();
  }
  Shortages::Instance().Tell(done);
}

Rewards BuildingFactory::GetFinishedProducts() const {
  Rewards rewards;
  for (const auto& record : Items().GetItemCompleteList(UniqueId()))
    rewards.Append({RewardType::Item, record->ItemId, record->Amount});
  return rewards;
}

ActionResult BuildingFactory::Collect() { return Actions::CollectItems(*GameDataBuilding); }

void BuildingFactory::SetSlotListener(Action<std::int32_t, std::int32_t> listener) {
  Items().AddSlotProgressCallback(UniqueId(), std::move(listener));
}

// Keep the spelling mistake "BuildingFactiory" in the log messages, because the log service searches for it.
void BuildingFactory::OnClickMyVillageAnimationEnd(Vec2 position) {
  // Logs why the screen will not open after the tap: either products are still waiting, or there
  // are none but the building is not in its normal state. With neither, nothing is logged and the
  // base class tries to open the screen.
  const Rewards finished = GetFinishedProducts();
  for (int index = 0; const Rewards::Reward& goods : finished)
    Skelda::SendError(formatText("[BuildingFactiory] completeList - {0} itemid:{1} amount:{2}", index++, goods.RewardId,
                                 goods.RewardCount));
  if (const auto state = GameDataBuilding->Status; finished.Count() == 0 && state != Building::State::Normal)
    Skelda::SendError(
        formatText("[BuildingFactiory] state - {0}", EnumNames<Building::State>.at(static_cast<std::size_t>(state))));
  BuildingProducer::OnClickMyVillageAnimationEnd(position);
}

Rewards BuildingBirdCamp::GetFinishedProducts() const {
  Rewards rewards;
  for (const auto& record : Units().GetUnitCompleteList())
    rewards.Append({RewardType::Unit, record->UnitId, record->Amount});
  return rewards;
}

ActionResult BuildingBirdCamp::Collect() { return Actions::CollectBirds(); }

void BuildingBirdCamp::SetSlotListener(Action<std::int32_t, std::int32_t> listener) {
  Units().AddSlotProgressCallback(std::move(listener));
}

}  // namespace talvora
