#pragma once

#include <functional>
#include <string_view>
#include <utility>
#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The loading screen. Its bar shows the progress of any number of sources, which loaders add as they start:
//   loading.Init(0, 2, false);  ActivateUI<UILoading>();  loading.AddDelegate(...);
// The bar never moves back until the next Init, even if the screen is hidden in between. At 100%, removes the sources
// and resets DelegateCount to 0. After two minutes without progress, the game stops with a timeout error.
class UILoading : public Screen<UILoading, Layer::Loading> {
 public:
  static constexpr std::string_view Path = "UI/Launcher/";
  enum class ProgressType { Bar, Circle };
  using DelegateGetCount = std::function<std::int32_t()>;
  using DelegateGetProgress = std::function<float()>;

  Ref<Image> ImageBg, ImageDownloaded;
  Ref<Object> ProgressBar, ProgressCircle;
  Ref<Image> ImageProgressBar, ImageProgressCircle;
  Ref<Text> TextProgressBar, TextProgressCircle;
  Ref<Text> RollingTipText_01, RollingTipText_02;

  // `delegateCount` is the number of AddDelegate calls that will follow, or 0 if unknown. The bar shows the average of
  // their progress.
  void Init(std::int32_t tipIndex, std::int32_t delegateCount, bool showValue);
  void AddDelegate(DelegateGetCount getTotal, DelegateGetCount getCurrent);
  void AddDelegate(DelegateGetProgress getProgress);
  std::int32_t DelegateCount = 1;
  float Progress() const { return progress_; }

  void SetProgressType(ProgressType type);
  void SetProgress(float percent);
  void SetProgresText(std::string_view text);
  void ShowBgImage();
  void HideBgImage();

  void onCreated() override;
  void OnShown() override;

 private:
  Routine UpdateProgress();
  Routine RaiseTimeoutIfStuck();
  float ComputeProgress() const;
  void ShowTip();

  std::vector<std::pair<DelegateGetCount, DelegateGetCount>> counts_;
  std::vector<DelegateGetProgress> shares_;
  std::int32_t tipIndex_ = 0;
  float progress_ = 0;
  bool showValue_ = false;

  DESCRIBE(OPTIONAL_FIELDS(ImageBg, ImageDownloaded, ProgressBar, ProgressCircle, ImageProgressBar, ImageProgressCircle,
                           TextProgressBar, TextProgressCircle, RollingTipText_01, RollingTipText_02))
};

}  // namespace talvora
