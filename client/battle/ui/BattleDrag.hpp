#pragma once

#include <optional>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/kit/DragOutList.hpp"
#include "client/ui/training/birds/BirdView.hpp"

namespace talvora {

class MonsterGroup;

// Lets the player drag a bird from the bar onto the battlefield, where it joins the fight. The skill of the cart's
// driver is aimed in the same way.
class BattleDrag : public ScreenPart {
 public:
  // Calls `onDrop` with the position on the ground when the player drops a bird.
  void EnableDragging(MonsterGroup& group, Action<Vec3> onDrop);

 private:
  struct Landing {
    Vec3 Point;
    bool IsOnRim = false;
  };

  void OnHidden() override { Release(); }
  void OnLeaveBar(Object& pressed, PointerEvent& event);
  void OnDragElement(PointerEvent& event);
  void OnEndDragElement(PointerEvent& event);
  void ShowAim(std::int32_t unitId);
  void Release();
  std::optional<Landing> FindLanding(Vec2 finger) const;

  Ref<DragOutList> Scroll;
  Ref<BirdView> Bird;
  Ref<MonsterGroup> group_;
  Action<Vec3> onDrop_;
  Ref<Object> aim_;  // circle that shows the skill's range

  DESCRIBE(FIELDS(Scroll, Bird))
};

}  // namespace talvora
