#pragma once

#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Stands behind a page that the platform shows, for just as long:
//   UIWebView::Open().Init(url);
class UIWebView : public Screen<UIWebView, Layer::Popup> {
 public:
  static constexpr std::string_view Path = "UI/Launcher/";
  static UIShow Entrance() { return {}; }

  void Init(std::string url) { url_ = std::move(url); }

 private:
  void OnShown() override { start(*this, Launch()); }
  Routine Launch();

  // The platform's news of its view. Only the closing matters here.
  void OnShow() {}
  void OnHide() {}
  void OnClose() { Close({}); }

  std::string url_;

  DESCRIBE()
};

}  // namespace talvora
