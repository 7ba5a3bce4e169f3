#pragma once

#include <cstdint>
#include <vector>

#include "engine/physics/Collider.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

class CartBase;
class UIMapIcon;

// A gate that carries carts to its pair: by itself where their route leads through it, and the player's also at a tap
// on the icon that it shows while he stands in it. The warps of a map are the children of "Map/Warps".
class Warp : public Component, public TriggerListener {
 public:
  // From the layout, before the first frame.
  std::int32_t UniqueIndex = 0;  // the two of a pair share it
  bool IsActivate = true;        // one that sleeps only says so

  static std::vector<Warp*> AllOf(const World& world);
  const Warp* PairWarp() const;  // null where it has none

  // True if the cart was driving into this warp, and has been carried.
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

  Ref<Object> OnEffect;  // shown unless it sleeps
  mutable Ref<Warp> pair_;
  Ref<UIMapIcon> icon_;

  DESCRIBE(FIELDS(UniqueIndex, IsActivate), OPTIONAL_FIELDS(OnEffect))
};

}  // namespace talvora
