#pragma once

#include <string>

#include "client/ui/framework/widgets/UIToolTip.hpp"
#include "engine/ui/PointerEvents.hpp"

namespace talvora {

// Shows a tooltip while a finger holds the control. After a short tap on a control that does nothing else, the tooltip
// stays long enough to be read.
class UIToolTipController : public Component,
                            public PointerDownHandler,
                            public PointerUpHandler,
                            public PointerExitHandler {
 public:
  using Placement = UIToolTip::Placement;
  // The tooltip's settings, usually set by an Init function. The tooltip appears where the control was pressed.
  std::string Title, Description;
  UIToolTip::PositionPivot Pivot = UIToolTip::PositionPivot::Top;
  float Space = 40, MinWidth = -1, MinHeight = -1;
  float ReactionTime = 0.2f;  // seconds until the tooltip opens

  void Init(std::string title, std::string desc, int second, const Placement& place, float reactionTime);
  void Init(std::string desc, const Placement& place, float reactionTime) { Init("", desc, 0, place, reactionTime); }
  void InitAsItem(std::int32_t itemId, std::int32_t buildingUID, const Placement& place, float reactionTime);
  void InitAsUnit(std::int32_t unitId, std::int32_t level, const Placement& place, float reactionTime, bool ignoreLock,
                  bool birdCamp);
  void InitAsBabyPiggy(std::int32_t piggyId, const Placement& place, float reactionTime);
  void SetCallback(Action<> down, Action<> up);
  void ShowToolTip();

  void onPointerDown(PointerEvent& event) override;
  void onPointerUp(PointerEvent& event) override;
  void onPointerExit(PointerEvent&) override {
    if (isHeld_) Hide();
  }
  void onDisabled() override;

 private:
  void Set(const Placement& place, float reactionTime, Action<const Placement&> show);
  void Hide(float seconds = 0);

  Action<const Placement&> show_;  // if null, shows Title and Description
  Action<> down_, up_;
  Vec2 position_{0};
  bool isHeld_ = false;
  double readAt_ = 0;  // the tooltip stays at least until this time

  DESCRIBE(FIELDS(Title, Description, Pivot, Space, MinWidth, MinHeight, ReactionTime))
};

}  // namespace talvora
