#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "peers/cloud/LocalCloud.hpp"

namespace talvora {

// Shows the ad above all other screens, or hides it, depending on `placement.IsShown`.
void ShowOrHidePlacement(const LocalCloud::Placement& placement);

// Shows an ad in the rectangle that the game reserves for it. The template has a page for each ad placement.
class UIAdFeedView : public Screen<UIAdFeedView, Layer::Debug> {
 public:
  void Init(const LocalCloud::Placement& placement);
  const std::string& Placement() const { return placement_; }

 private:
  Ref<RectTransform> Pages;
  std::string placement_;

  DESCRIBE(FIELDS(Pages))
};

// A short video. The player can skip it, or claim the reward at the end.
class UIAdVideoView : public Screen<UIAdVideoView, Layer::Debug> {
 public:
  void Init(const LocalCloud::Placement& placement);
  void onUpdate() override;

 private:
  void OnClickSkip() { End(Zumbra::AdRewardResult::RewardCanceled); }
  void OnClickFinish() { End(Zumbra::AdRewardResult::RewardCompleted); }
  void OnHidden() override { OnClickSkip(); }  // for example when the game restarts
  void End(Zumbra::AdRewardResult result);
  void Refresh();

  Ref<Image> Progress;
  Ref<RectTransform> Traveller;
  Ref<Button> ButtonSkip, ButtonFinish;
  std::string placement_;  // empty after the video has ended
  float played_ = 0;       // in seconds

  DESCRIBE(FIELDS(Progress, Traveller, ButtonSkip, ButtonFinish), OPERATIONS(OnClickSkip, OnClickFinish))
};

}  // namespace talvora
