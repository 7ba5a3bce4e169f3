#pragma once

#include "client/ui/home/markers/MapMarker.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The number and picture of a collected resource. Rises and fades over a position on the map, and disappears after a
// second.
class UIMapCollectEffect : public MapMarker {
 public:
  static constexpr std::string_view TemplatePath = "UI/Common/UIMapCollectEffect";
  // These values differ from the resource kinds in the tables.
  enum class IconType : std::int32_t { Wood, Mineral, Fish, Parts, Sheep, Mana, Farm };

  void Init(Vec3 targetPosition, IconType iconType, std::int32_t num);

  void onLateUpdate() override;

 private:
  void OnHidden() override { fading_.cancel(); }

  Ref<CanvasGroup> FrameCanvasGroup;
  Ref<Image> IconImage;
  Ref<Text> NumText;

  Vec3 targetPosition_{0};
  float left_ = 1;  // remaining fraction of its lifetime
  TweenHandle fading_;

  DESCRIBE(FIELDS(FrameCanvasGroup, IconImage, NumText))
};

}  // namespace talvora
