#pragma once

#include "client/ui/framework/core/UIAnimation.hpp"
#include "client/ui/framework/widgets/Shade.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// The area behind a screen, which darkens the rest of the picture and catches taps.
class UIDim : public Component {
 public:
  static constexpr float Darkness = 0.6f, DarknessBehind = 0.25f;

  // Creates a hidden dim that fills its parent.
  static UIDim& Make(Object& parent);

  void Init(Object& owner, UIDimType type);
  // Taps are ignored unless the dim is active.
  void Activate();
  void Deactivate();
  void OnClick();
  // Lightens the dim while another one is in front of it, because several full dims would add up to black.
  void onLateUpdate() override;

  Object* Owner() const { return owner_.get(); }
  CanvasGroup& Group() const { return *group_; }
  UIDimType type() const { return type_; }

 private:
  Ref<Image> full_;
  Ref<Object> centerHole_;
  Ref<CanvasGroup> group_;
  Ref<Shade> shade_;
  Ref<Object> owner_;
  UIDimType type_ = UIDimType::None;
  bool active_ = false;
};

}  // namespace talvora
