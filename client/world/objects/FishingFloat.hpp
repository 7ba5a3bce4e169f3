#pragma once

#include <cstdint>

#include "engine/anim/Animator.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/visual/renderers/Line.hpp"

namespace talvora {

class FisherPiggy;

// The float of a FisherPiggy, and the fishing line between its child "Link_Float" and the rod.
class FishingFloat : public Component {
 public:
  // Values of the animator's parameter "State".
  enum class State : std::int32_t { WorkStart, Work, WorkComplete, WorkFinish };

  float Speed = 100;  // speed of the cast, in units per second
  Ref<Line> FishingLineRenderer;

  void SetFisherPiggy(FisherPiggy& fisherPiggy);
  void PlaceAt(Vec3 position);  // also turns the float towards the camera
  State GetState() const { return state_; }

  void WorkStart(Vec3 landing);  // flies to `landing` in an arc
  void Work(Vec3 landing);       // appears at `landing`
  void WorkComplete();           // shows that a fish is biting
  void WorkFinish();             // sends the catch to the cart, and destroys the float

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
