#pragma once

#include "client/state/map/CartState.hpp"
#include "client/ui/scenes/ICartScreens.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/widgets/ModelView.hpp"

namespace talvora {

// Shows the model of a cart with its driver. The player can turn it by dragging.
class UICartModelViewer : public Component, public ICartModelViewer, public DragHandler {
 public:
  void Init() override;
  void SetCart(std::int32_t cartMasterId, std::int32_t driverId) override;
  void SetCart(const CartState::Cart& cart);  // shows the workshop during an upgrade
  void PlayParticle();
  void StopParticle();

  void onDrag(PointerEvent& event) override;

 private:
  void SetUpgrade();

  Ref<ModelView> View;
  Ref<Object> Workshop;
  Ref<Object> model_;
  float turn_ = 0;  // degrees

  DESCRIBE(FIELDS(View, Workshop))
};

}  // namespace talvora
