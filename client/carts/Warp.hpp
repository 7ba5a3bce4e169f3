#pragma once

#include <cstdint>
#include <vector>

#include "engine/physics/Collider.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class CartBase;
class UIMapIcon;

// A gate that carries carts to its pair. A cart whose route leads through the gate jumps automatically. The player can
// also tap the icon that is shown while the cart stands in the gate. A map's warps are the children of "Map/Warps".
class Warp : public Component, public TriggerListener {
 public:
  // Set by the layout before the first frame.
  std::int32_t UniqueIndex = 0;  // the same for both warps of a pair
  bool IsActivate = true;        // an inactive warp only shows a message

  static std::vector<Warp*> AllOf(const World& world);
  const Warp* PairWarp() const;  // null if there is none

  // If the cart's route leads through this warp, carries the cart to the pair and returns true.
  bool CarryIfRouted(CartBase& cart) const;
  void CallbackClickMapIcon();

  void onStart() override;
  void onDisabled() override { HideIcon(); }
  void onUpdate() override;
  void onTriggerEnter(Collider& other) override;
  void onTriggerStay(Collider& other) override;
  void onTriggerExit(Collider& other) override;

 private:
  void ShowIcon(float cartHeight);
  void HideIcon();

  Ref<Object> OnEffect;  // shown if the warp is active
  mutable Ref<Warp> pair_;
  Ref<UIMapIcon> icon_;

  DESCRIBE(FIELDS(UniqueIndex, IsActivate), OPTIONAL_FIELDS(OnEffect))
};

}  // namespace talvora
