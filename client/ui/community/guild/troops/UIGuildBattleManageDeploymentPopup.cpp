/*
 * Runs a popup with one tab for the driver and one for the birds. SetState() moves the tab strip
 * and calls Init() on the chosen tab, which starts it afresh. On the bird tab, a click in the list
 * leads to SetUnit() and a click on a slot to ResetUnit(). Both change selection_ and
 * selectedUnits_ together and then redraw the list and the slots.
 */
#include "client/ui/community/guild/troops/UIGuildBattleManageDeploymentPopup.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"
#include "client/ui/community/guild/war/UIGuildBattleManageDefenceAreaPopup.hpp"

namespace talvora {

void UIGuildBattleManageDriverElement::Init(std::int32_t driverId, Action<std::int32_t> callbackClick) {
  driverId_ = driverId;
  callbackClick_ = std::move(callbackClick);
  const auto kind = UnitRows().GetUnit(driverId);
  const auto row = GuildBirds::OwnedLevelRow(driverId);
  TextName->setText(kind ? kind->GetName() : "");
  TextLevel->setText(row ? formatText(TextOf("GUILD_BIRD_LEVEL"), row->GetLevel()) : "");
  GuildBirds::ShowPortrait(driverId, *ImageDriver);
}

void UIGuildBattleManageDriverElement::OnClick() {
  // Stricter than IsSelectable(): a locked kind is ignored even if the player still has such
  // birds.
  if (!GuildBirds::IsLocked(driverId_)) callbackClick_(driverId_);
}

void UIGuildBattleManageDriver::Init() {
  // Starts with the driver from the player's state. Later clicks change only the sheet, not that
  // state.
  SetDriver(Self().DriverUnitId);
  ShowRows<UIGuildBattleManageDriverElement>(
      *DriverList, GuildBirds::OwnedKinds(), Scroll::ToStart,
      [this](auto& row, std::int32_t id) { row.Init(id, {this, &UIGuildBattleManageDriver::SetDriver}); });
}

void UIGuildBattleManageDriver::SetDriver(std::int32_t driverId) { Driver->Show(driverId, TextOf("GUILD_BIRD_LEVEL")); }

void UIGuildBattleManageUnit::Init() {
  // Both must be emptied before the slots and rows are drawn, because drawing reads them.
  selectedUnits_.clear();
  selection_ = {};
  UpdateDeployInfo();
  ShowRows<UIGuildBattleManageUnitElement>(
      *UnitList, GuildBirds::OwnedKinds(), Scroll::ToStart,
      [this](auto& row, std::int32_t id) { row.Init(id, selection_, {this, [this, id] { SetUnit(id); }}); });
}

void UIGuildBattleManageUnit::SetUnit(std::int32_t unitId) {
  // A kind with none left is refused here, since 0 >= 0. Past this test Select() always adds one,
  // so the count of a kind equals the number of times it appears in selectedUnits_.
  if (selection_.GetSelectedCount(unitId) >= GuildBirds::OwnedCount(unitId) || selectedUnits_.size() >= MaxUnitCount)
    return;
  selection_.Select(unitId);
  selectedUnits_.push_back(unitId);
  UnitList->UpdateList();
  UpdateDeployInfo();
}

void UIGuildBattleManageUnit::ResetUnit(std::int32_t unitId, std::size_t index) {
  if (index >= selectedUnits_.size()) return;
  selection_.Deselect(unitId);
  // The index tells apart birds of the same kind. Later birds move down one slot: removing index 0
  // from 7, 9, 7 leaves 9, 7.
  selectedUnits_.erase(selectedUnits_.begin() + static_cast<std::ptrdiff_t>(index));
  UnitList->UpdateList();
  UpdateDeployInfo();
}

void UIGuildBattleManageUnit::UpdateDeployInfo() {
  for (std::size_t index = 0;
       auto* slot : DeployedUnits->getAllInChildren<UIGuildBattleManageUnitDeployedElement>(false)) {
    // Slots past the selection get id 0. With two birds selected, slots 0 and 1 are filled and
    // slot 2 gets 0.
    const std::int32_t id = index < selectedUnits_.size() ? selectedUnits_[index] : 0;
    // Captures index by value, because the loop goes on to change it.
    slot->Init(id, {this, [this, id, index] { ResetUnit(id, index); }});
    ++index;
  }
}

void UIGuildBattleManageDeploymentPopup::Init(std::uint32_t areaId) {
  areaId_ = areaId;
  SetState(State::Driver);
}

void UIGuildBattleManageDeploymentPopup::SetState(State state) {
  Tabs->Select(static_cast<int>(state));
  if (state == State::Driver) Driver->Init();
  if (state == State::Unit) Bird->Init();
}

void UIGuildBattleManageDeploymentPopup::OnClickClose() {
  OpenPopup<UIGuildBattleManageDefenceAreaPopup>().Init(areaId_, UIGuild::BattleMode::Defence);
  Hide();
}

}  // namespace talvora
