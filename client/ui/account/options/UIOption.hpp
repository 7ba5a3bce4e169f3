#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/kit/TabStrip.hpp"

namespace talvora {

// The options screen with its three tabs. Each tab updates itself when it is shown.
class UIOption : public Screen<UIOption, Layer::Popup> {
 public:
  enum class Tab { Push, Account, Game, Max };
  static constexpr std::string_view Path = "UI/Options/";
  static UIShow DefaultShow() { return {.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown}; }

  // Calls `onClose` whenever the screen closes, until the next Init.
  void Init(Tab tab, Action<> onClose);
  void SetTab(Tab tab) { Tabs->Select(static_cast<int>(tab)); }
  void UpdateUiAccount();
  void OnClose();

  void onCreated() override;

 private:
  void OnShown() override { SetTab(Tab::Push); }
  void OnClickClose();
  void OnClickDim() { OnClose(); }

  Ref<TabStrip> Tabs;
  Action<> onClose_;

  DESCRIBE(FIELDS(Tabs), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
