#pragma once

#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// A background that is shown while the platform shows a web page:
//   UIWebView::Open().Init(url);
class UIWebView : public Screen<UIWebView, Layer::Popup> {
 public:
  static constexpr std::string_view Path = "UI/Launcher/";
  static UIShow DefaultShow() { return {}; }

  void Init(std::string url) { url_ = std::move(url); }

 private:
  void OnShown() override { start(*this, Launch()); }
  Routine Launch();

  // Events of the platform's web view.
  void OnShow() {}
  void OnHide() {}
  void OnClose() { Close({}); }

  std::string url_;

  DESCRIBE()
};

}  // namespace talvora
