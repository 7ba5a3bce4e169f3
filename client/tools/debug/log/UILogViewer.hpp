#pragma once

#include "client/tools/debug/log/LogHistory.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"

namespace talvora {

// Shows the last lines of the log, with errors in red. New lines are added while it is open.
class UILogViewer : public Screen<UILogViewer, Layer::Debug> {
 public:
  static constexpr std::string_view Path = "UI/Tools/";
  static UIShow DefaultShow() { return {.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown}; }

  void onUpdate() override { AddNewLines(); }

 private:
  void OnShown() override;
  void AddNewLines();
  void AddLine(const LogHistory::Line& line);
  void OnClickClose() { Close({.anim = UIAnimationType::SlideUp}); }
  void OnClickDim() { OnClickClose(); }

  Ref<ScrollRect> Scroll;
  Ref<Object> Lines, LineBase;

  std::size_t known_ = 0;   // for LogHistory::ReadNewLines
  bool goesToEnd_ = false;  // scroll to the end in the next frame, when the new lines are laid out

  DESCRIBE(FIELDS(Scroll, Lines, LineBase), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
