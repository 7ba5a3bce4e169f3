#pragma once

#include "engine/nav/NavAgent.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class Animator;
class UICartSpeedEditor;

// A sample cart. Click to select it, and right-click on the ground to send it there.
class CartSpeed : public Component {
 public:
  static constexpr float DefaultSpeedAnimation = 50;  // the initial driving speed in units per second

  void Init(UICartSpeedEditor& editor) { uiCartSpeedEditor_ = editor; }

  NavAgent& Agent() const { return *agent_; }
  Animator* AnimatorMain() const { return animator_.get(); }  // null if the model has no clips

  // The animation speed, which is independent of the driving speed.
  void SetAnimationSpeed(float speed);
  float AnimationSpeed() const { return animationSpeed_; }

  bool IsSelect = false;  // the cart follows the user's clicks

  void onCreated() override;
  void onUpdate() override;

 private:
  bool IsClicked() const;
  void DriveToPointer();

  Ref<NavAgent> agent_;
  Ref<Animator> animator_;
  Ref<UICartSpeedEditor> uiCartSpeedEditor_;
  float animationSpeed_ = 1;

  DESCRIBE(FIELDS())
};

}  // namespace talvora
