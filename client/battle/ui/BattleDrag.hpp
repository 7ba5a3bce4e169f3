#pragma once

#include <optional>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/kit/DragOutList.hpp"
#include "client/ui/training/birds/BirdView.hpp"

namespace talvora {

class MonsterGroup;

// Carries a bird of the selected kind from the bar to the field: to join the fight there, or, while the driver's skill
// is aimed, to show where that will strike. The bar scrolls until the finger leaves it.
class BattleDrag : public ScreenPart {
 public:
  // `onDrop` gets the place on the ground.
  void Begin(MonsterGroup& group, Action<Vec3> onDrop);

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
  std::optional<Landing> LandingOf(Vec2 finger) const;

  Ref<DragOutList> Scroll;
  Ref<BirdView> Bird;
  Ref<MonsterGroup> group_;
  Action<Vec3> onDrop_;
  Ref<Object> aim_;  // the circle on the ground

  DESCRIBE(FIELDS(Scroll, Bird))
};

}  // namespace talvora
