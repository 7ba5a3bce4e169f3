#pragma once

#include <optional>

#include "client/battle/fighters/MapObjectBattleCharacter.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/map/BattlefieldState.hpp"

namespace talvora {

// One of the player's birds. Does nothing until Init, SetHp and StartBattle have been called.
class Unit : public MapObjectBattleCharacter {
 public:
  // Keeps a copy, because `mapObjectUnit` may be deleted while the bird is still in the field.
  void Init(BattlefieldState::MapObjectUnit& mapObjectUnit);
  // Adds the bird to the group and lets it take a step forward.
  void StartBattle(FighterGroup& monsterGroup);

  std::int32_t Id() const { return GetId(); }
  std::int32_t Index() const { return numbers_ ? static_cast<std::int32_t>(numbers_->Index) : 0; }
  std::int32_t Level() const { return GetLevel(); }
  std::int32_t CartId() const { return numbers_ ? static_cast<std::int32_t>(numbers_->CartId) : 0; }

  bool isMonster() const override { return false; }
  std::int32_t GetId() const override { return numbers_ ? static_cast<std::int32_t>(numbers_->Id) : 0; }
  Tier GetTier() const override { return row_ ? row_->GetTier() : Tier::Max; }
  Role GetRole() const override { return row_ ? row_->GetRole() : Role::Max; }
  std::int32_t GetLevel() const override { return numbers_ ? static_cast<std::int32_t>(numbers_->Level) : 1; }
  float GetWalkSpeed() const override { return upgradeRow_ ? upgradeRow_->GetSpd() : 0; }
  float GetRunSpeed() const override { return GetWalkSpeed(); }
  std::int32_t GetSkillCount() const override { return 1; }
  std::int32_t GetSkillId(std::int32_t) const override { return row_ ? row_->GetSkillId() : 0; }
  std::int32_t GetHp() const override { return numbers_ ? static_cast<std::int32_t>(numbers_->Hp) : 0; }
  std::int32_t GetMaxHp() const override { return numbers_ ? static_cast<std::int32_t>(numbers_->MaxHp) : 0; }
  // Returns the bird to the pool, but doesn't remove it from its group's list.
  void Disappear() override;

  void onCreated() override;
  void onUpdate() override;

 private:
  std::int32_t GetBaseStrength() const override { return numbers_ ? static_cast<std::int32_t>(numbers_->Str) : 0; }
  void StoreHp(std::int32_t hp) override;
  void OnDied() override;

  RowPtr<UnitTables::Unit> row_;
  RowPtr<UnitTables::UnitUpgrade> upgradeRow_;
  // After a victory, the record is deleted before the bird. The bird therefore reads its own copy, and writes to both.
  Ref<BattlefieldState::MapObjectUnit> record_;
  std::optional<BattlefieldState::MapObjectUnit> numbers_;
  float arrangePositionTime_ = 0;  // seconds until the bird looks for its first target

  DESCRIBE(OPERATIONS(Disappear))
};

}  // namespace talvora
