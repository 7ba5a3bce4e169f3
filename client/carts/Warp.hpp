#pragma once

#include <cstdint>
#include <vector>

#include "engine/physics/Collider.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class CartBase;
class UIMapIcon;

// Teleports carts to the other warp of its pair. Carts whose route leads through the warp jump automatically. The
// player can also tap the icon that appears while the cart stands in the warp. A map's warps are the children of
// "Map/Warps".
class Warp : public Component, public TriggerListener {
 public:
  // Set while the map is being built.
  std::int32_t UniqueIndex = 0;  // the same for both warps of a pair
  bool IsActivate = true;        // an inactive warp only shows a message

  static std::vector<Warp*> FindAll(const World& world);
  const Warp* PairWarp() const;  // null if there is none

  // If the cart's route leads through this warp, moves the cart to the paired warp and returns true.
  bool TransportIfOnRoute(CartBase& cart) const;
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
