#pragma once

#include <memory>
#include <vector>

#include "client/battle/fighters/FighterGroup.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/state/Reply.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/rules/Reservation.hpp"
#include "client/world/stage/IMapGroup.hpp"
#include "engine/physics/Collider.hpp"

namespace talvora {

class BattleEvidence;
class Monster;
class PiggyPrison;
class UIMapIcon;

// A monster camp on a map, or the only group of a dungeon. Its monsters, its range mark and its prison are child
// objects. The record's state changes as follows:
//
//   Idle -first bird-> Battle -last monster-> BattleComplete -chest collected-> Regen -time over-> Idle
//
// The fight continues even if the player isn't watching. MonsterGroup.cpp contains what is shown on the map,
// MonsterGroupFight.cpp the fight and its reports, and MonsterGroupEnding.cpp everything from the last hit to the
// result screen.
class MonsterGroup : public FighterGroup, public IMapGroup, public TriggerListener {
 public:
  using GroupRecord = BattlefieldState::MapObjectMonsterGroup;
  using State = GroupRecord::State;

  MonsterGroup();
  ~MonsterGroup() override;

  // Set Id and UniqueId first. Can be called again. Without a record or a row, the group has no monsters and does
  // nothing.
  void Init();
  // Updates the group from its record.
  void Refresh() override;
  void SetPause(bool isPaused) override;

  const GroupRecord* GetRecord() const { return record_.get(); }
  const RowPtr<MonsterTables::MonsterGroup>& GetRow() const { return row_; }
  State GetState() const { return record_ ? record_->GetState() : State::Idle; }
  std::uint32_t Level() const { return record_ ? record_->GetLevel() : 1; }
  bool IsInDungeon() const override { return isInDungeon_; }
  Mode GetMode() const override { return mode_; }
  void SetMode(Mode mode);
  Fighter* GetBossMonster() const { return boss_.get(); }
  bool HasBirdsLeft() const;  // in the field or in the cart

  float GetRangeRadius() const override;
  Vec3 GetEdgePoint(Vec3 point) const override;
  // Returns `point` if a bird can walk from there to the fight, or else the nearest such point.
  Vec3 FindNearestWalkablePoint(Vec3 point) const;
  void ShowMapIcon();
  void HideMapIcon();
  void CallbackClickMapIcon();
  void ShowMonsterName();
  void HideMonsterName();
  void AnignMonsterHp();

  // Called when the player starts and stops watching the fight.
  void OnBattle();
  void ExitBattleMode();
  // Drop a bird or cast the driver's skill, if that is currently possible. Both start the fight if it isn't running
  // yet.
  void SpawnUnit(std::int32_t unitId, Vec3 spawnPosition);
  bool UseDriverSkill(std::int32_t unitId, Vec3 position);

  Object& GetGroupObject() const override { return object(); }
  std::int32_t GetMasterId() const override { return Id; }
  std::int64_t GetUniqueId() const override { return UniqueId; }
  void InitFromLayout(std::int32_t masterId, std::int64_t uniqueId, std::vector<Vec3> wayPoints) override;
  void InitFromScene() override { Init(); }
  void ShowBattle() override;
  Object* PrepareBossIntro() override;
  void ShowBossName(bool isShown) override;
  void StartDungeonFight() override;

  float GetNormalizedRemainTime() const override;
  void MonsterDie(Fighter& monster) override;
  void MonsterRevive(Fighter& monster) override;
  void UnitDie(Fighter& unit) override;
  void AddVerifySkill(std::int32_t id, bool isMonster, std::int32_t skillHitId, std::int32_t damage) override;
  void ShakeCamera(float duration, float magnitude) override;

  void onUpdate() override;
  void onTriggerEnter(Collider& other) override;
  void onTriggerExit(Collider& other) override;
  void onDestroyed() override { HideMapIcon(); }

 private:
  using Sort = MonsterTables::MonsterGroup::Sort;

  static bool IsBossTier(Fighter::Tier tier) {
    return tier == Fighter::Tier::BossMonster || tier == Fighter::Tier::DungeonBossMonster;
  }
  std::vector<Monster*> Monsters() const;
  bool IsCurrentTarget() const;
  void InitMonsters();
  void AddTriggerIfMissing();
  void ResumeFight();
  void ShowDefeatedState();
  void RestoreMonsters(bool showsNames);
  void UpdateMapIcon();
  void ShowPiggyPrison();
  void HidePiggyPrison();
  void DropTreasureBox(bool playSound);
  void RemoveTreasureBox();

  void RequestStartBattle();
  void DeployUnit(BattlefieldState::MapObjectUnit& bird);
  void UpdateCamp();
  void UpdateDungeon();
  void OnRegen();
  void OnBattleRegen();
  void RegenMonsterHp();
  void RequestUpdatedMonsterStatus();
  void RequestUpdatedUnitStatus();

  void RequestFinishBattle();
  void FinishBattle();
  void CollectChest();
  Routine WinDungeon();
  void LoseDungeon();
  void HideBattleScreen() const;
  Routine ShowVictory(Reply<Reservation> confirmation, std::shared_ptr<void> blocked);
  Routine PickUnitsUp();
  void ShowWinPopup(Reservation spoils);
  void ShowLosePopup();
  void CallbackWinPopupClose();
  void CallbackLosePopupClose();
  void MoveToMyVillage();

  Ref<GroupRecord> record_;
  RowPtr<MonsterTables::MonsterGroup> row_;
  Mode mode_ = Mode::Normal;
  bool isInDungeon_ = false, isPaused_ = false, isCartInTriggerRange_ = false;
  bool knowsFight_ = false;  // whether this object has started or restored the running fight
  Ref<Fighter> boss_;
  DateTime hpRegenDateTime_;  // earliest time of the next regeneration
  std::unique_ptr<BattleEvidence> evidence_;
  Reservation spoils_;  // credited when the result screen closes

  Ref<Object> rangeMark_, treasureBox_;
  Ref<PiggyPrison> prison_;
  Ref<UIMapIcon> icon_;

  DESCRIBE(FIELDS(Id, UniqueId, IsPatrol, WayPoints),
           OPERATIONS(FinishBattle, UpdateMapIcon, ShowLosePopup, MoveToMyVillage))
};

}  // namespace talvora
