#pragma once

#include <cstdint>
#include <optional>

#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/state/map/ResourceState.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/nav/NavAgent.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// A piggy that walks from the cart to a resource, works there, and runs back when the work is collected. This is only
// an animation: in the player's state, the piggy is back in the cart immediately. The model needs an agent and an
// animator.
class Piggy : public Component {
 public:
  // Values of the animator's parameter "State".
  enum class State : std::int32_t { Idle, Move, WorkStart, Work, WorkComplete, WorkFinish, BackToCart };

  // Returns an idle piggy from the pool. The caller must set its position. Null if the row or the model is missing.
  static Piggy* Spawn(std::int32_t id, std::int64_t resourceUniqueId);

  void Init(std::int32_t id, std::int64_t resourceUniqueId);
  std::int32_t GetId() const { return row_ ? std::int32_t{row_->Id} : 0; }
  State GetState() const { return state_; }
  virtual void SetState(State state);

  // Let the piggy work at a resource. With StartWork, it walks there first.
  virtual void StartWork(Object& target);
  virtual void ResetWork(Object& target);
  virtual void CompleteWork() { SetState(State::WorkFinish); }

  void Move(Vec3 point);  // walks to the ground nearest to `point`, if there is any
  void BackToCart();
  void Stop() { SetState(State::Idle); }

  std::optional<Vec3> FindNearestGround(Vec3 point) const;
  float GetStoppingDistance() const { return stoppingDistance_; }

  void onCreated() override;
  void onUpdate() override;

 protected:
  virtual void OnWorkStarted();  // called when the piggy arrives at the resource
  void Face(Vec3 point);
  void PlayWorkStartSoundAfter(float seconds);
  bool IsWorkDone() const;

  Ref<Object> target_;

 private:
  void WalkToWork();
  void ChaseCart();
  bool HasAnimationEnded(const char* state) const;
  void PlayWorkStartSoundFirst();
  void PlayWorkStartSoundSecond();

  RowPtr<PiggyTables::Piggy> row_;
  Ref<ResourceState::MapObjectResource> place_;
  Ref<NavAgent> agent_;
  Ref<Animator> animator_;
  // Init() restores these settings of the navigation agent, because BackToCart() changes them.
  float stoppingDistance_ = 0;
  bool avoidsOthers_ = true;

  State state_ = State::Idle;
  Vec3 destination_{0};
  Vec3 cartSeenAt_{0};

  DESCRIBE()
};

}  // namespace talvora
