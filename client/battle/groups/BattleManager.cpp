/*
 * Keeps the clock of the watched fight, decides when that fight is over, and drops birds into it.
 * The time limit exists only as a start and a finish time, from which the limit, the remaining
 * time and its fraction are derived. Ending a fight early therefore just moves the finish to the
 * present.
 */
#include "client/battle/groups/BattleManager.hpp"

#include <algorithm>

#include "client/battle/Shorthands.hpp"
#include "client/battle/groups/MonsterGroup.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "client/world/stage/MapNames.hpp"
#include "engine/visual/renderers/Particles.hpp"

namespace talvora {

void BattleManager::LoadUnitSpawnEffect() {
  FreeUnitSpawnEffect();
  spawnEffect_ = SpawnFromPool("Effect/Map/UnitSpawn");
  if (!spawnEffect_) return;
  spawnEffect_->setParent(World::current().find(MapPaths::Root));
  spawnEffect_->name = "UnitSpawn";
  // Keeps the effect quiet until SpawnUnit() plays it.
  for (Particles* particles : spawnEffect_->getAllInChildren<Particles>()) particles->stopAndClear();
}

void BattleManager::FreeUnitSpawnEffect() { ReturnToPool(spawnEffect_); }

void BattleManager::SetTargetMonsterGroup(MonsterGroup* group) { target_ = group; }

void BattleManager::SetLimitTime(std::int32_t limitTime) {
  SetStartTime(Timer::GetUnixTime());
  SetFinishTime(GetStartTime() + static_cast<std::uint64_t>(limitTime));
}

std::uint64_t BattleManager::GetRemainTime() const {
  const std::uint64_t now = Timer::GetUnixTime(), finish = finishTime_;
  // The times are unsigned, so subtracting after the finish would give a huge number instead of a
  // negative one.
  return now < finish ? finish - now : 0;
}

float BattleManager::GetNormalizedRemainTime() const {
  const std::uint64_t remaining = GetRemainTime();
  if (remaining == 0) return 0;
  // A limit below 1 counts as 1 to avoid dividing by 0. The result stays at 1 if the clock is
  // earlier than the start time.
  return std::min(static_cast<float>(remaining) / static_cast<float>(std::max(GetLimitTime(), 1)), 1.0f);
}

void BattleManager::FinishBattle() { SetFinishTime(Timer::GetUnixTime()); }

bool BattleManager::IsBattleFinished() const {
  if (!target_) return true;
  // Even without birds, the player isn't beaten while a projectile or a skill can still hit.
  const bool isBeaten = !target_->HasBirdsLeft() && !target_->IsHitPending();
  // Time and lost birds end only a dungeon fight. Elsewhere, the fight lasts until no monster is
  // alive.
  if (target_->IsInDungeon() && (GetRemainTime() == 0 || isBeaten)) return true;
  return target_->GetAliveMonsterCount() < 1;
}

float BattleManager::GetUnitCoolRemainTime(std::int32_t unitId) const {
  const double now = static_cast<double>(Timer::GetUnixMillisecondsTime()) / 1000;
  return static_cast<float>(std::max(Units().GetUnitCoolTime(unitId) - now, 0.0));
}

float BattleManager::GetUnitNormalizedCoolRemainTime(std::int32_t unitId) const {
  const auto row = BirdKinds::LevelRow(unitId);
  // With a cool time of 5 seconds and 2 seconds left, this gives 0.4. An unknown bird, or one
  // without a cool time, gives 0.
  return row && row->GetCooltime() > 0 ? GetUnitCoolRemainTime(unitId) / row->GetCooltime() : 0;
}

void BattleManager::SpawnUnit(MonsterGroup& targetMonsterGroup, Vec3 spawnPosition) {
  if (CountBirdsInCart(selectedUnitId_) < 1) return;
  if (spawnEffect_) {
    spawnEffect_->setPosition(spawnPosition + Up * 0.5f);
    for (Particles* particles : spawnEffect_->getAllInChildren<Particles>()) {
      particles->stop();
      particles->play();
    }
  }
  targetMonsterGroup.SpawnUnit(selectedUnitId_, spawnPosition);
}

}  // namespace talvora
