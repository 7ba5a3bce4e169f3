#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "peers/cloud/LocalCloud.hpp"

namespace talvora {

// Draws a placement for the local cloud, over all of the game, as a phone would lay the SDK's own view over it.
void PresentPlacement(const LocalCloud::Placement& placement);

// A feed, in the rectangle that the game has left for it. It has a page for each placement, named like it.
class UIAdFeedView : public Screen<UIAdFeedView, Layer::Debug> {
 public:
  void Init(const LocalCloud::Placement& placement);
  const std::string& Placement() const { return placement_; }

 private:
  Ref<RectTransform> Pages;
  std::string placement_;

  DESCRIBE(FIELDS(Pages))
};

// A short film. The player may skip it; once it is over he can take his reward.
class UIAdVideoView : public Screen<UIAdVideoView, Layer::Debug> {
 public:
  void Init(const LocalCloud::Placement& placement);
  void onUpdate() override;

 private:
  void OnClickSkip() { End(Zumbra::AdRewardResult::RewardCanceled); }
  void OnClickFinish() { End(Zumbra::AdRewardResult::RewardCompleted); }
  void OnHidden() override { OnClickSkip(); }  // such as by a restart
  void End(Zumbra::AdRewardResult result);
  void Refresh();

  Ref<Image> Progress;
  Ref<RectTransform> Traveller;
  Ref<Button> ButtonSkip, ButtonFinish;
  std::string placement_;  // empty once it has ended
  float played_ = 0;       // seconds

  DESCRIBE(FIELDS(Progress, Traveller, ButtonSkip, ButtonFinish), OPERATIONS(OnClickSkip, OnClickFinish))
};

}  // namespace talvora
