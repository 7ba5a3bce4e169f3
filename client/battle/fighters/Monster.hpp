#pragma once

#include "client/battle/fighters/MapObjectBattleCharacter.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/ui/home/markers/UIMapObjectName.hpp"

namespace talvora {

// A monster of a camp or dungeon. It waits at its initial position or patrols until birds attack. The MonsterGroup must
// be an ancestor of its object.
class Monster : public MapObjectBattleCharacter {
 public:
  std::int32_t Id = 0;  // id in the table of monsters; set before Init
  std::int64_t UniqueId = 0, MonsterGroupUniqueId = 0;

  // Can be called again. Hides the monster and returns false if it has no record or no row.
  bool Init(std::int64_t monsterGroupUniqueId, std::int64_t uniqueId);
  bool IsObstacle() const { return GetRole() == Role::Obstacle; }  // valid after Init

  // Marks the monster as dead and hides it, without a death animation.
  void SetDeadState();
  void RegenHp();  // call once per second
  // Restores all hit points, and shows the monster's name, or its gauge if `isShowName` is false. A dead monster
  // reappears at its initial position.
  void BattleRegen(bool isShowName);
  void Regen() { BattleRegen(true); }
  void ShowName();
  void HideName();

  std::int32_t GetId() const override { return Id; }
  std::string GetName() const override { return row_ ? row_->GetName() : ""; }
  Tier GetTier() const override { return row_ ? row_->GetTier() : Tier::Max; }
  Role GetRole() const override { return row_ ? row_->GetRole() : Role::Max; }
  std::int32_t GetLevel() const override { return record_ ? record_->Level() : 1; }
  float GetWalkSpeed() const override { return row_ ? static_cast<float>(row_->GetWalkSpeed()) : 0; }
  float GetRunSpeed() const override { return row_ ? static_cast<float>(row_->GetRunSpeed()) : 0; }
  std::int32_t GetSkillRateId() const override { return row_ ? row_->GetSkillRateId() : 1; }
  std::int32_t GetSkillCount() const override { return row_ ? row_->GetSkillCount() : 0; }
  std::int32_t GetSkillId(std::int32_t index) const override { return row_ ? row_->GetSkillId(index) : 0; }
  bool CheckResistance(BuffSort sort) const override;
  std::int32_t GetHp() const override { return record_ ? static_cast<std::int32_t>(record_->Hp) : 0; }
  std::int32_t GetMaxHp() const override { return record_ ? static_cast<std::int32_t>(record_->MaxHp) : 0; }
  void TakeHeal(std::int32_t heal, bool isRevive) override;
  void Disappear() override;

  void onUpdate() override;
  void onDestroyed() override;

 private:
  enum class Rank { Normal, MiddleBoss, FinalBoss, DungeonBoss };

  std::int32_t GetBaseStrength() const override { return record_ ? static_cast<std::int32_t>(record_->Str) : 0; }
  void StoreHp(std::int32_t hp) override;
  void ResistBuffDebuff(BuffSort sort) override;
  void ReturnToPost() override;
  void OnStunEnded() override;
  void OnDied() override;

  Rank GetRank() const;
  UIMapObjectName* ShowTextPlate(UIMapObjectName::MapObjectType type, std::string_view textKey);
  void MoveTo(Vec3 position, const Quat& rotation);
  void RestorePosition();
  bool CanPatrol() const;
  void SetNextWayPointIndex();
  void ChooseDestination();
  void Reappear();
  void StandOrPatrol();
  void UpdateWalk();
  void UpdateDeath();

  RowPtr<MonsterTables::Monster> row_;
  Ref<BattlefieldState::MapObjectMonster> record_;
  std::int32_t currentWaypointIndex_ = -1;
  float patrolWaitTimer_ = 0;
  std::uint64_t deathFrame_ = 0;
  Ref<UIMapObjectName> namePlate_;

  DESCRIBE(FIELDS(Id, UniqueId, MonsterGroupUniqueId))
};

}  // namespace talvora
