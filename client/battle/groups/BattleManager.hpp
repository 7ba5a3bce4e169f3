#pragma once

#include <cstdint>

#include "client/foundation/Singleton.hpp"
#include "engine/base/Masked.hpp"

namespace talvora {

class MonsterGroup;

// The fight that the player attends to: against whom, with which kind of bird, and in a dungeon for how long.
// Times are Unix seconds of the game's clock.
class BattleManager : public Singleton<BattleManager> {
 public:
  // What a drag from the bar of birds does.
  enum class Mode : std::int32_t { Normal = 0, Skill = 1, Max = 2, Min = 0 };

  // The flash where a bird is dropped. There is one for as long as a map is shown.
  void LoadUnitSpawnEffect();
  void FreeUnitSpawnEffect();

  void SetTargetMonsterGroup(MonsterGroup* group);
  MonsterGroup* GetTargetMonsterGroup() const { return target_.get(); }
  void SetMode(Mode mode) { mode_ = mode; }
  Mode GetMode() const { return mode_; }
  void SetSelectedUnitId(std::int32_t id) { selectedUnitId_ = id; }
  std::int32_t GetSelectedUnitId() const { return selectedUnitId_; }

  void SetStartTime(std::uint64_t time) { startTime_ = time; }
  std::uint64_t GetStartTime() const { return startTime_; }
  void SetFinishTime(std::uint64_t time) { finishTime_ = time; }
  std::uint64_t GetFinishTime() const { return finishTime_; }
  // So many seconds from now on.
  void SetLimitTime(std::int32_t limitTime);
  std::int32_t GetLimitTime() const { return static_cast<std::int32_t>(GetFinishTime() - GetStartTime()); }
  std::uint64_t GetRemainTime() const;
  float GetNormalizedRemainTime() const;  // from 1 down to 0
  // The time is up.
  void FinishBattle();
  bool IsBattleFinished() const;

  // Until a kind of bird may be dropped again: in seconds, and as a share of its whole rest.
  float GetUnitCoolRemainTime(std::int32_t unitId) const;
  float GetUnitNormalizedCoolRemainTime(std::int32_t unitId) const;

  // Drops a bird of the selected kind. The flash is seen even if that kind still rests.
  void SpawnUnit(MonsterGroup& targetMonsterGroup, Vec3 spawnPosition);

 private:
  Ref<Object> spawnEffect_;
  Ref<MonsterGroup> target_;
  Mode mode_ = Mode::Normal;
  Masked<std::uint64_t> startTime_, finishTime_;
  Masked<std::int32_t> selectedUnitId_;
};

}  // namespace talvora
