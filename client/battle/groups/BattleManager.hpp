#pragma once

#include <cstdint>

#include "client/foundation/Singleton.hpp"
#include "engine/base/Masked.hpp"

namespace talvora {

class MonsterGroup;

// The fight that the player is watching: its monster group, the selected kind of bird, and a dungeon's time limit.
// Times are Unix timestamps in seconds.
class BattleManager : public Singleton<BattleManager> {
 public:
  // Determines what a bird does when the player drops it in the field: join the fight (Normal), or cast the driver's
  // skill (Skill).
  enum class Mode : std::int32_t { Normal = 0, Skill = 1, Max = 2, Min = 0 };

  // The effect that is shown where a bird is dropped. Load it when entering a map, and free it when leaving.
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
  // Starts a time limit of `limitTime` seconds.
  void SetLimitTime(std::int32_t limitTime);
  std::int32_t GetLimitTime() const { return static_cast<std::int32_t>(GetFinishTime() - GetStartTime()); }
  std::uint64_t GetRemainTime() const;
  float GetNormalizedRemainTime() const;  // remaining fraction of the time limit, from 1 to 0
  // Ends a dungeon fight by letting its time run out.
  void FinishBattle();
  bool IsBattleFinished() const;

  // Return the time until the player can drop this kind of bird again, in seconds and as a fraction of the cool time.
  float GetUnitCoolRemainTime(std::int32_t unitId) const;
  float GetUnitNormalizedCoolRemainTime(std::int32_t unitId) const;

  // Drops a bird of the selected kind, if the cart has one. During the cool time, only shows the drop effect.
  void SpawnUnit(MonsterGroup& targetMonsterGroup, Vec3 spawnPosition);

 private:
  Ref<Object> spawnEffect_;
  Ref<MonsterGroup> target_;
  Mode mode_ = Mode::Normal;
  Masked<std::uint64_t> startTime_, finishTime_;
  Masked<std::int32_t> selectedUnitId_;
};

}  // namespace talvora
