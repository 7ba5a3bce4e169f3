#pragma once

#include "client/masterdata/tables/PiggyTables.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows a kind of piggy that can be fed to another piggy. Feeding continues while the player presses it.
class UIPointerElement : public Component, public PointerDownHandler, public PointerUpHandler {
 public:
  // `touchCallback` receives the kind's id and the finger's screen position when pressed, and zeros when released.
  void Init(const PiggyTables::Piggy& kind, bool isTarget, Action<std::int32_t, Vec2> touchCallback);
  std::int32_t GetId() const { return id_; }

  void onPointerDown(PointerEvent& event) override { touchCallback_(id_, event.position); }
  void onPointerUp(PointerEvent&) override { touchCallback_(0, Vec2(0)); }

 private:
  Ref<Image> imageBack, piggiesImage;
  Ref<Text> amountText;
  Ref<Object> expDoubleObject;
  std::int32_t id_ = 0;
  Action<std::int32_t, Vec2> touchCallback_;

  DESCRIBE(FIELDS(imageBack, piggiesImage, amountText, expDoubleObject))
};

}  // namespace talvora
