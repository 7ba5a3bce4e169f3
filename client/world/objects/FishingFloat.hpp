#pragma once

#include <cstdint>

#include "engine/anim/Animator.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/visual/renderers/Line.hpp"

namespace talvora {

class FisherPiggy;

// A fisher's float, with the line from its "Link_Float" to the rod.
class FishingFloat : public Component {
 public:
  // The animator's "State".
  enum class State : std::int32_t { WorkStart, Work, WorkComplete, WorkFinish };

  float Speed = 100;  // of the cast, in units a second
  Ref<Line> FishingLineRenderer;

  void SetFisherPiggy(FisherPiggy& fisherPiggy);
  void PutAt(Vec3 position);  // turned to the camera
  State GetState() const { return state_; }

  void WorkStart(Vec3 landing);  // flies there in an arc
  void Work(Vec3 landing);       // lies there
  void WorkComplete();           // a fish has bitten
  void WorkFinish();             // the catch flies to the cart, and the float is gone

  void onCreated() override;
  void onLateUpdate() override;

 private:
  void SetState(State state);
  Routine Cast(Vec3 landing);
  Routine PullIn();
  void PlaySplashEffect();
  void PlayCollectEffect();

  Ref<Animator> animator_;
  Ref<Object> eyelet_, ripples_;
  Ref<FisherPiggy> fisherPiggy_;
  State state_ = State::WorkStart;

  DESCRIBE(FIELDS(Speed, FishingLineRenderer))
};

}  // namespace talvora
