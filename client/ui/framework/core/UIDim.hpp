#pragma once

#include "client/ui/framework/core/UIAnimation.hpp"
#include "client/ui/framework/widgets/Shade.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// Covers everything behind a screen. Catches taps there, and usually darkens the background.
class UIDim : public Component {
 public:
  static constexpr float Darkness = 0.6f, DarknessBehind = 0.25f;

  // Creates a hidden UIDim that fills its parent.
  static UIDim& Make(Object& parent);

  void Init(Object& owner, UIDimType type);
  // While active, sends "OnClickDim" to its owner when tapped. Otherwise, only blocks taps.
  void Activate();
  void Deactivate();
  void OnClick();
  // Makes the background lighter while another UIDim is in front, because together they would be almost black.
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
