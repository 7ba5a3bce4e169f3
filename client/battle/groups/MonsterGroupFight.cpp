/*
 * Runs the fight itself: it starts it, sends birds into it, heals or restores the monsters, and
 * decides when it is over. The first bird or driver's skill starts a camp's fight through
 * RequestStartBattle(), while a dungeon's fight starts after the boss intro. From then on
 * onUpdate() looks for the end, and MonsterDie() and UnitDie() report the fighters' condition to
 * the server. Meanwhile evidence_ collects fighters and hits, and the ending hands it in as proof
 * of the victory. The HP totals add up changes between two reports, and each report resets its own
 * total.
 */
#include <chrono>

#include "client/battle/Shorthands.hpp"
#include "client/battle/fighters/Monster.hpp"
#include "client/battle/fighters/Unit.hpp"
#include "client/battle/groups/BattleEvidence.hpp"
#include "client/battle/groups/BattleManager.hpp"
#include "client/battle/groups/MonsterGroup.hpp"
#include "client/battle/ui/UIBattleController.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "client/ui/training/birds/BirdView.hpp"
#include "client/world/stage/IMapModes.hpp"
#include "client/world/stage/MapCameraManager.hpp"
#include "client/world/stage/MapNames.hpp"

namespace talvora {
namespace {

// The pause between two healing steps, and also between the last bird's death and the first step.
constexpr std::chrono::seconds HpRegenPause{1};

// Returns Euler angles from 0 to 360 degrees.
Vec3 EulerAnglesOf(const Object& object) { return glm::mod(toEuler(object.rotation()) + 360.0f, 360.0f); }

std::vector<Proto_DeployedMonster> SnapshotsOf(const std::vector<Monster*>& monsters) {
  std::vector<Proto_DeployedMonster> snapshots;
  for (const Monster* monster : monsters) {
    Proto_DeployedMonster& snapshot = snapshots.emplace_back();
    snapshot.ID = monster->UniqueId;
    snapshot.MonsterId = monster->Id;
    snapshot.HP = monster->GetHp();
    Actions::SetTransform(snapshot, monster->object().position(), EulerAnglesOf(monster->object()));
  }
  return snapshots;
}

Proto_DeployedUnit SnapshotOf(const Unit& bird) {
  Proto_DeployedUnit snapshot;
  snapshot.Index = bird.Index();
  snapshot.UnitId = bird.Id();
  snapshot.Level = bird.Level();
  snapshot.HP = bird.GetHp();
  snapshot.CartId = static_cast<std::int16_t>(bird.CartId());
  Actions::SetTransform(snapshot, bird.object().position(), EulerAnglesOf(bird.object()));
  return snapshot;
}

}  // namespace

void MonsterGroup::OnBattle() {
  HideMapIcon();
  HideMonsterName();
  IMapModes::Required().SetBattleMode(*this);
  SetMode(Mode::Battle);
}

void MonsterGroup::ExitBattleMode() {
  SetMode(Mode::Normal);
  ShowMonsterName();
  IMapModes::Required().SetNormalMode();
}

void MonsterGroup::ShowBattle() {
  BattleManager::Instance().SetTargetMonsterGroup(this);
  UIBattleController::Open().Show(*this);
}

// Leaves only the dungeon boss visible, and returns null if there is none. StartDungeonFight()
// shows the others and the range mark again.
Object* MonsterGroup::PrepareBossIntro() {
  Object* boss = nullptr;
  if (rangeMark_) rangeMark_->setActive(false);
  for (Monster* monster : Monsters()) {
    if (monster->GetTier() == Fighter::Tier::DungeonBossMonster) {
      boss = &monster->object();
    } else {
      monster->HideHpGauge();
      monster->object().setActive(false);
    }
  }
  return boss;
}

void MonsterGroup::ShowBossName(bool isShown) {
  UIBattleController& display = UIBattleController::Open();
  if (isShown && boss_)
    display.ShowBossName(boss_->GetName());
  else
    display.HideBossName();
}

void MonsterGroup::StartDungeonFight() {
  if (rangeMark_) rangeMark_->setActive(true);
  for (Monster* monster : Monsters()) {
    monster->object().setActive(true);
    monster->ShowHpGauge();
    if (monster->GetState() == Fighter::State::Intro) monster->SetState(Fighter::State::Idle);
  }
  AnignMonsterHp();
  RequestStartBattle();
  const auto dungeon = DungeonRows().GetDungeon(Maps().GetCurrentMapId());
  BattleManager::Instance().SetLimitTime(dungeon ? dungeon->GetLimitTime() : 0);
}

// Does nothing if a fight is already running.
void MonsterGroup::RequestStartBattle() {
  const std::vector<Monster*> monsters = Monsters();
  if (!record_ || GetState() != State::Idle || monsters.empty()) return;
  if (Shortages::Instance().Tell(Actions::StartBattle(*record_, SnapshotsOf(monsters)))) return;
  // Until this is set, UpdateCamp() ignores a running fight.
  knowsFight_ = true;
  for (const Monster* monster : monsters) evidence_->AddVerifyBattleMonster(monster->Id, monster->GetMaxHp());
}

void MonsterGroup::SpawnUnit(std::int32_t unitId, Vec3 spawnPosition) {
  if (!record_ || !Actions::CanSendBird(unitId)) return;  // no message, because the bar of birds shows the reason
  RequestStartBattle();
  // Turns the bird toward the middle of the camp. The yaw is brought into the range from 0 to 360
  // degrees, so -90 becomes 270.
  const Vec3 rotation{0, glm::mod(yawOf(object().position() - spawnPosition) + 360, 360.0f), 0};
  auto* bird = Actions::Deploy(*record_, unitId, spawnPosition, rotation);
  // If the bird is refused, a fight that was started just above still goes on.
  if (!bird) return;
  evidence_->AddVerifyBattleUnit(unitId, bird->MaxHp);
  DeployUnit(*bird);
  if (const auto row = UnitRows().GetUnitUpgrade(unitId, 1)) PlayClip(row->GetSummonSound());
}

bool MonsterGroup::UseDriverSkill(std::int32_t unitId, Vec3 position) {
  // Checked before the fight is started, so that a skill that can't be cast doesn't start one.
  if (Shortages::Instance().Tell(Actions::CanUseDriverSkill(unitId))) return false;
  RequestStartBattle();
  // RequestStartBattle() doesn't tell whether it succeeded, so the state has to show it. Without a
  // record the state is Idle, and this returns false as well.
  if (GetState() != State::Battle || !Actions::UseDriverSkill(unitId)) return false;
  ApplyUnitSkill(unitId, BirdKinds::SkillRow(unitId)->SkillId, position);
  return true;
}

void MonsterGroup::DeployUnit(BattlefieldState::MapObjectUnit& bird) {
  Ref<Object> model = SpawnFromPool(BirdView::ModelPath(bird.Id));
  Unit* unit = model ? model->get<Unit>() : nullptr;
  if (!unit) return ReturnToPool(model);
  Object* shelf = world().find(MapPaths::Units);
  model->setParent(shelf ? shelf : object().parent());
  model->setPosition(bird.Position);
  model->setRotation(fromEuler(bird.Rotation));
  unit->Init(bird);
  // Must follow Init(), so that a bird from a restored fight keeps the HP in its record instead of
  // starting afresh.
  unit->SetHp(bird.Hp);
  unit->StartBattle(*this);
  Actions::StartCoolTime(bird.Id);  // also when a running fight is restored
}

bool MonsterGroup::HasBirdsLeft() const { return GetUnitCount() > 0 || CountBirdsInCart() > 0; }

void MonsterGroup::onUpdate() {
  if (!record_ || isPaused_) return;
  isInDungeon_ ? UpdateDungeon() : UpdateCamp();
}

void MonsterGroup::UpdateCamp() {
  if (GetState() == State::Regen && Timer::GetUnixTime() >= record_->GetRegenFinishTime()) return OnRegen();
  // An object that has neither started nor restored the fight can't judge it by its own monsters
  // and birds, so it must not report a victory.
  if (GetState() != State::Battle || !knowsFight_) return;
  if (GetUnitCount() == 0 && Timer::GetUnixTime() >= record_->GetBattleRegenTime()) OnBattleRegen();
  if (GetAliveMonsterCount() == 0) return RequestFinishBattle();
  // Monsters heal only while no bird is in the field, and at most once per pause.
  if (GetUnitCount() > 0 || Timer::GetUtcDateTime() < hpRegenDateTime_) return;
  RegenMonsterHp();
  hpRegenDateTime_ = Timer::GetUtcDateTime() + HpRegenPause;
}

void MonsterGroup::UpdateDungeon() {
  const BattleManager& battle = BattleManager::Instance();
  if (!IsCurrentTarget() || GetState() != State::Battle || !battle.IsBattleFinished()) return;
  // A win needs both time left and no living monster. If the last monster falls when the remaining
  // time is already 0, the dungeon is lost.
  if (battle.GetRemainTime() > 0 && GetAliveMonsterCount() == 0)
    start(*this, WinDungeon());
  else
    LoseDungeon();
}

void MonsterGroup::OnRegen() {
  record_->InitNextUnitIndex();
  record_->SetState(State::Idle);
  RestoreMonsters(true);
  SetMode(Mode::Normal);
  ShowPiggyPrison();
  if (icon_) ShowMapIcon();
}

void MonsterGroup::OnBattleRegen() {
  Actions::GiveUpBattle(*record_);
  // While the player is watching, the names stay hidden, as OnBattle() left them.
  RestoreMonsters(mode_ != Mode::Battle);
}

// Heals all monsters a little. Reports to the server only once, after they have fully healed.
void MonsterGroup::RegenMonsterHp() {
  // RegenHp() changes the total as long as there is something to heal. If the total goes from 0 to
  // 40 to 80 and then stays at 80, the third step changed nothing, so all monsters are full and
  // the report is sent. The report resets the total to 0, and the first condition then prevents
  // further reports.
  const std::int32_t before = TotalMonsterHpChange;
  for (Monster* monster : Monsters()) monster->RegenHp();
  if (TotalMonsterHpChange != 0 && TotalMonsterHpChange == before) RequestUpdatedMonsterStatus();
}

void MonsterGroup::MonsterDie(Fighter& monster) {
  // The birds are reported here because UnitDie() no longer does so once all monsters are dead.
  if (GetAliveMonsterCount() == 0) RequestUpdatedUnitStatus();
  RequestUpdatedMonsterStatus();

  const Sort sort = row_ ? row_->GetSort() : Sort::Normal;
  const bool followsBoss = sort == Sort::MapMiddleBoss || sort == Sort::MapFinalBoss || sort == Sort::DungeonBoss;
  // In a boss group, the death of the boss also ends the fight for its followers. A group without
  // a row counts as Normal, so its monsters die one by one.
  if (!followsBoss || !IsBossTier(monster.GetTier())) return;
  for (Monster* follower : Monsters())
    if (!follower->IsDead()) follower->Kill();
}

void MonsterGroup::MonsterRevive(Fighter&) { RequestUpdatedMonsterStatus(); }

void MonsterGroup::UnitDie(Fighter& unit) {
  const bool isWon = GetAliveMonsterCount() == 0;  // if so, MonsterDie() has already reported all birds
  // Must come before RemoveUnit(): the report covers only birds still in the list, and nothing is
  // sent for an empty one. Otherwise the last bird's death would go unreported.
  if (!isWon) RequestUpdatedUnitStatus();
  RemoveUnit(unit);
  if (GetUnitCount() > 0 || isWon) return;
  // Also resets the HP total, so that RegenMonsterHp() starts from 0 and sees only the healing
  // that follows.
  RequestUpdatedMonsterStatus();
  hpRegenDateTime_ = Timer::GetUtcDateTime() + HpRegenPause;
  if (!isInDungeon_ && IsCurrentTarget() && CountBirdsInCart() == 0) Popups::ShowAlertMessage(TextOf("BATTLE_GUIDE"));
}

void MonsterGroup::RequestUpdatedMonsterStatus() {
  if (!record_) return;
  Actions::ReportMonsters(*record_, SnapshotsOf(Monsters()), std::exchange(TotalMonsterHpChange, 0));
}

void MonsterGroup::RequestUpdatedUnitStatus() {
  if (!record_ || GetUnitCount() == 0) return;
  std::vector<Proto_DeployedUnit> birds;
  // The cast relies on the list holding nothing but Unit objects.
  for (const auto& bird : GetUnitList())
    if (bird) birds.push_back(SnapshotOf(static_cast<const Unit&>(*bird)));
  Actions::ReportBirds(*record_, std::move(birds), std::exchange(TotalUnitHpChange, 0));
}

void MonsterGroup::AddVerifySkill(std::int32_t id, bool isMonster, std::int32_t skillHitId, std::int32_t damage) {
  evidence_->AddVerifySkill(id, isMonster, skillHitId, damage);
}

float MonsterGroup::GetNormalizedRemainTime() const { return BattleManager::Instance().GetNormalizedRemainTime(); }

void MonsterGroup::ShakeCamera(float duration, float magnitude) {
  constexpr float Damping = 0.3f;  // because the battle camera's narrow view magnifies the movement
  MapCameraManager::Instance().Shake(duration, magnitude * Damping);
}

}  // namespace talvora
