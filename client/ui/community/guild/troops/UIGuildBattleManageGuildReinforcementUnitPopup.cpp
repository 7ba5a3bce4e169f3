/*
 * Drives a popup that registers birds on one tab and lists the guild's members on the other. The
 * registration tab shows the player's kinds in two lists: a click in MyUnits adds a bird, and a
 * click in RegisteredUnits takes one back. Both lists draw from the same selection_, so each
 * change must refresh both.
 */
#include "client/ui/community/guild/troops/UIGuildBattleManageGuildReinforcementUnitPopup.hpp"

#include "client/state/social/GuildState.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"
#include "client/ui/kit/BirdPlate.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {
namespace {

using RegisteredRow = UIGuildBattleManageGuildReinforcementRegistrationElement;
using RegistrationTab = UIGuildBattleManageGuildReinforcementRegistration;

}  // namespace

void RegisteredRow::Init(std::int32_t unitId, Action<std::int32_t> callbackClick) {
  unitId_ = unitId;
  callbackClick_ = std::move(callbackClick);
  const auto row = GuildBirds::OwnedLevelRow(unitId);
  // Set before the early return, so that a row hidden earlier appears again when it gets a kind
  // with a level row.
  ImageUnit->object().setActive(row != nullptr);
  ImageBack->object().setActive(row != nullptr);
  if (!row) return;
  SetSprite(*ImageUnit, row->GetDriverResourceName());
  ShowNumber(*TextRegisterdCount, GuildBirds::OwnedCount(unitId));
  // This row shows no level, so there is no level text to pass.
  ShowBirdPlate(unitId, *ImageBack, nullptr);
}

void RegisteredRow::SetUnitCount(std::int64_t count) {
  ImageCountBack->setActive(count != 0);
  ShowNumber(*TextCount, count);
}

void RegisteredRow::OnClickUnit() {
  // Calls a copy, because Deselect() refreshes the lists, and that can run Init() on this row and
  // replace callbackClick_.
  if (GuildBirds::IsSelectable(unitId_)) Action<std::int32_t>{callbackClick_}(unitId_);
}

void RegistrationTab::Init() {
  // Cleared first, because the rows of both lists read it as they are drawn.
  selection_ = {};
  ShowRows<RegisteredRow>(*RegisteredUnits, GuildBirds::OwnedKinds(), Scroll::ToStart,
                          [this](auto& row, std::int32_t id) {
                            row.Init(id, {this, &RegistrationTab::Deselect});
                            row.SetUnitCount(GetSelectedCount(id));
                          });
  ShowRows<UIGuildBattleManageUnitElement>(
      *MyUnits, GuildBirds::OwnedKinds(), Scroll::ToStart,
      [this](auto& row, std::int32_t id) { row.Init(id, selection_, {this, [this, id] { Select(id); }}); });
}

// The row's OnClick() has already checked IsSelectable(), as selection_ requires. The limit is
// left to selection_: with 2 owned, a third click changes nothing.
void RegistrationTab::Select(std::int32_t unitId) {
  selection_.Select(unitId);
  UpdateLists();
}

// Also reached for a kind with nothing selected, which selection_ ignores.
void RegistrationTab::Deselect(std::int32_t unitId) {
  selection_.Deselect(unitId);
  UpdateLists();
}

void RegistrationTab::UpdateLists() {
  RegisteredUnits->UpdateList();
  MyUnits->UpdateList();
}

void UIGuildBattleManageGuildReinforcementStatus::Init() {
  ShowRows<UIGuildBattleManageGuildReinforcementStatusElement>(
      *StatusList, Guilds().GetMyGuildMemberInfos(), Scroll::ToStart,
      [](auto& row, const auto& member) { row.Init(*member); });
}

// Returning to the registration tab runs its Init() again, which clears the selection.
void UIGuildBattleManageGuildReinforcementUnitPopup::SetState(State state) {
  Tabs->Select(static_cast<int>(state));
  if (state == State::Registration) Registration->Init();
  if (state == State::Satus) Status->Init();
}

}  // namespace talvora
