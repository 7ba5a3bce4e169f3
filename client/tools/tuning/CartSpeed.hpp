#pragma once

#include "engine/nav/NavAgent.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class Animator;
class UICartSpeedEditor;

// A sample cart. A click selects it, and the mouse's other button sends the selected one to where it points.
class CartSpeed : public Component {
 public:
  static constexpr float DefaultSpeedAnimation = 50;  // units a second: as fast as it drives at first

  void Init(UICartSpeedEditor& editor) { uiCartSpeedEditor_ = editor; }

  NavAgent& Agent() const { return *agent_; }
  Animator* AnimatorMain() const { return animator_.get(); }  // none where the model has no clips

  // How fast its clips play, however fast it drives.
  void SetAnimationSpeed(float speed);
  float AnimationSpeed() const { return animationSpeed_; }

  bool IsSelect = false;  // it takes orders

  void onCreated() override;
  void onUpdate() override;

 private:
  bool IsClicked() const;
  void TakeOrder();

  Ref<NavAgent> agent_;
  Ref<Animator> animator_;
  Ref<UICartSpeedEditor> uiCartSpeedEditor_;
  float animationSpeed_ = 1;

  DESCRIBE(FIELDS())
};

}  // namespace talvora
