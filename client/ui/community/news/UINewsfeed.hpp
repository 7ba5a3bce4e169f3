#pragma once

#include <optional>

#include "client/sdk/cloud/GameAds.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/kit/TabStrip.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// A frame with three tabs. What it shows are placements of the cloud SDK, which draws them over all of the game.
class UINewsfeed : public Screen<UINewsfeed, Layer::Sub>, public INewsfeed {
 public:
  static constexpr std::string_view Path = "UI/Community/";
  enum class Tab : std::int32_t { NEWS = 0, GAMES = 1, VIDEOS = 2 };

  void OnCompleteActiveAnimation(UIAnimationMark mark) override;
  void HideAllContents() override;
  void onUpdate() override;

 private:
  void OnShown() override;
  void OnHidden() override { Withdraw(); }
  void OnClickTab(int tab);
  void TABAds();
  void Withdraw();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<TabStrip> Tabs;
  Ref<RectTransform> Window;  // where the placements lie; the frame is built around it
  Ref<Object> EmptyPage;
  std::optional<GameAds> ads_;
  bool completedAnimation_ = false;
  bool isCovered_ = false;  // by a screen that the placements must not lie over

  DESCRIBE(FIELDS(Tabs, Window, EmptyPage), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
