#pragma once

#include "client/world/scene/input/CloudPrompt.hpp"
#include "engine/input/Input.hpp"

namespace talvora {

// Handles touches on a map. One finger drags the view. Two fingers or the mouse wheel zoom. A tap moves the cart or
// selects a cloud.
class MapInputManager : public Component {
 public:
  void onCreated() override;
  void onUpdate() override;

 private:
  enum class Press { None, Down, Dragging };

  void SingleTouchBegin(Vec2 position);
  void SingleTouchMove(Vec2 position);
  void SingleTouchEnd(Vec2 position);
  void DoubleTouchMove(const Touch& zero, const Touch& one) const;
  void MoveCamera(Vec2 from, Vec2 to) const;
  void SinglePointClick(Vec2 position);
  void MoveCart(Vec3 destination);

  Press press_ = Press::None;
  Vec2 inputPosition_{0};  // where the finger touched the screen, and then its last position
  int maxTouchCount_ = 0;  // maximum number of fingers since the first one touched the screen
  int cartTaps_ = 0;
  Ref<CloudPrompt> clouds_;

  DESCRIBE()
};

}  // namespace talvora
