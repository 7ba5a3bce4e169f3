#pragma once

#include <optional>

#include "client/sdk/cloud/GameAds.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/kit/TabStrip.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// A frame with three tabs for the feeds of the cloud SDK. The SDK draws them on top of the whole game.
class UINewsfeed : public Screen<UINewsfeed, Layer::Sub>, public INewsfeed {
 public:
  static constexpr std::string_view Path = "UI/Community/";
  enum class Tab : std::int32_t { NEWS = 0, GAMES = 1, VIDEOS = 2 };

  void OnCompleteActiveAnimation(UIAnimationMark mark) override;
  void HideAllContents() override;
  void onUpdate() override;

 private:
  void OnShown() override;
  void OnHidden() override { HideAds(); }
  void OnClickTab(int tab);
  void TABAds();
  void HideAds();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<TabStrip> Tabs;
  Ref<RectTransform> Window;  // where the SDK draws the feeds
  Ref<Object> EmptyPage;
  std::optional<GameAds> ads_;
  bool completedAnimation_ = false;
  bool isCovered_ = false;  // true while another screen has to be visible in place of the feeds

  DESCRIBE(FIELDS(Tabs, Window, EmptyPage), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
