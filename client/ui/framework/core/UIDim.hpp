#pragma once

#include "client/ui/framework/core/UIAnimation.hpp"
#include "client/ui/framework/widgets/Shade.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// The layer behind a screen: it darkens the rest and catches the taps there.
class UIDim : public Component {
 public:
  static constexpr float Darkness = 0.6f, DarknessBehind = 0.25f;

  // Makes an idle one that fills its parent.
  static UIDim& Make(Object& parent);

  void Init(Object& owner, UIDimType type);
  // Taps count only while it is active.
  void Activate();
  void Deactivate();
  void OnClick();
  // Several together would darken the rest to black, so only the front one keeps its darkness.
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
