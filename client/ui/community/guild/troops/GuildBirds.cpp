/*
 * Answers questions about the player's birds from the unit state, the camp's level and the unit
 * tables, and draws the birds on the guild war widgets. The free functions read the state on each
 * call and store nothing, so a widget shows a change only when its Init() or Show() runs again.
 * GuildBirdSelection keeps its counts in memory, and the manage row subtracts them from the owned
 * count.
 */
#include "client/ui/community/guild/troops/GuildBirds.hpp"

#include "client/state/village/BuildingState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"
#include "client/ui/kit/BirdPlate.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

std::vector<std::int32_t> GuildBirds::OwnedKinds() {
  std::vector<std::int32_t> kinds;
  for (const auto* bird : Units().GetUnitList()) kinds.push_back(bird->GetId());
  return kinds;
}

bool GuildBirds::IsOwned(std::int32_t unitId) { return Units().GetUnit(unitId) != nullptr; }
std::int64_t GuildBirds::OwnedCount(std::int32_t unitId) { return Units().GetUnitCount(unitId, false); }

RowPtr<UnitTables::UnitUpgrade> GuildBirds::OwnedLevelRow(std::int32_t unitId) {
  const auto* bird = Units().GetUnit(unitId);
  return bird ? UnitRows().GetUnitUpgrade(unitId, bird->GetLevel()) : nullptr;
}

// A player without a camp counts as camp level 0, and a kind without a level 1 row is never
// locked. If level 1 needs camp level 3, a camp of level 2 gives 2 < 3, so locked, and level 3
// opens it.
bool GuildBirds::IsLocked(std::int32_t unitId) {
  const auto* camp = Buildings().GetOwnBuilding(BuildingType::BirdCamp);
  const std::int32_t campLevel = camp ? std::int32_t{camp->Level} : 0;
  const auto first = UnitRows().GetUnitUpgrade(unitId, 1);
  return first && campLevel < first->GetBuildingLevel();
}

// A locked kind is refused only when none are left: locked with 2 birds is selectable, locked with
// 0 is not, and unlocked with 0 is.
bool GuildBirds::IsSelectable(std::int32_t unitId) {
  return IsOwned(unitId) && !(IsLocked(unitId) && OwnedCount(unitId) == 0);
}

void GuildBirds::ShowPortrait(std::int32_t unitId, Image& portrait) {
  // IsLocked() is true only if the level 1 row exists, so that row is used without a null test.
  if (IsLocked(unitId))
    SetSprite(portrait, UnitRows().GetUnitUpgrade(unitId, 1)->GetDriverResourceName() + "_Lock");
  else if (const auto row = OwnedLevelRow(unitId))
    SetSprite(portrait, row->GetDriverResourceName());
}

void GuildBirdSelection::Select(std::int32_t unitId) {
  // Adds a missing kind with 0, which the next line always raises to 1, so no zero entry stays in
  // the map. With 0 owned the count stops at 1, and with 3 owned it stops at 3.
  std::int64_t& count = counts_[unitId];
  if (count == 0 || count < GuildBirds::OwnedCount(unitId)) ++count;
}

void GuildBirdSelection::Deselect(std::int32_t unitId) {
  const auto found = counts_.find(unitId);
  // The decrement runs only if the kind was found, so a count can't go below zero. An entry that
  // reaches 0 is erased.
  if (found != counts_.end() && --found->second == 0) counts_.erase(found);
}

std::int64_t GuildBirdSelection::GetSelectedCount(std::int32_t unitId) const {
  const auto found = counts_.find(unitId);
  return found == counts_.end() ? 0 : found->second;
}

void GuildDriverSheet::Show(std::int32_t unitId, std::string_view levelFormat) {
  const auto kind = UnitRows().GetUnit(unitId);
  const auto row = GuildBirds::OwnedLevelRow(unitId);
  object().setActive(kind && row);
  if (!kind || !row) return;
  TextDriverName->setText(kind->GetName());
  SetSprite(*ImageDriver, row->GetDriverResourceName());
  TextDriverLevel->setText(formatText(levelFormat, row->GetLevel()));
  // GetUnit() isn't null here, because OwnedLevelRow() returns a row only for a unit that exists.
  const auto skill = UnitRows().GetUnitSkillUpgrade(unitId, Units().GetUnit(unitId)->GetDriverSkillLevel());
  TextDriverSkill->setText(skill ? skill->SkillName() : "");
  TextDriverSkillDesc->setText(skill ? skill->Description() : "");
}

// Has three looks: blank without a level row, a padlocked portrait without plate or level if
// locked, and otherwise everything.
void GuildBirdElement::Init(std::int32_t unitId, Action<> onClick) {
  unitId_ = unitId;
  onClick_ = std::move(onClick);
  const auto row = GuildBirds::OwnedLevelRow(unitId);
  const bool isOpen = row && !GuildBirds::IsLocked(unitId);
  ImageUnit->object().setActive(row != nullptr);
  ImageBack->object().setActive(isOpen);
  TextLevel->setText(isOpen ? formatText(TextOf("GUILD_BIRD_LEVEL"), row->GetLevel()) : "");
  if (row) GuildBirds::ShowPortrait(unitId, *ImageUnit);
  if (isOpen) ShowBirdPlate(unitId, *ImageBack, TextLevel.get());
}

void GuildBirdElement::OnClick() {
  if (GuildBirds::IsSelectable(unitId_)) Action<>{onClick_}();  // call a copy, because Init() may replace onClick_
}

void UIGuildBattleManageUnitElement::Init(std::int32_t unitId, const GuildBirdSelection& selection, Action<> onClick) {
  GuildBirdElement::Init(unitId, std::move(onClick));
  // Can be -1, because one bird can be selected when none are left (0 - 1). The next line shows
  // that as 0.
  const std::int64_t free = GuildBirds::OwnedCount(unitId) - selection.GetSelectedCount(unitId);
  ShowNumber(*TextCount, GuildBirds::IsLocked(unitId) ? 0 : std::max<std::int64_t>(free, 0));
}

}  // namespace talvora
