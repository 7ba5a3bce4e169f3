#pragma once

#include "client/ui/home/markers/MapMarker.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A number with the picture of what was gathered. It rises and fades on the screen, over a place of the map, and is
// gone after a second.
class UIMapCollectEffect : public MapMarker {
 public:
  static constexpr std::string_view TemplatePath = "UI/Common/UIMapCollectEffect";
  // Not numbered like the kinds of the tables.
  enum class IconType : std::int32_t { Wood, Mineral, Fish, Parts, Sheep, Mana, Farm };

  void Init(Vec3 targetPosition, IconType iconType, std::int32_t num);

  void onLateUpdate() override;

 private:
  void OnHidden() override { fading_.cancel(); }

  Ref<CanvasGroup> FrameCanvasGroup;
  Ref<Image> IconImage;
  Ref<Text> NumText;

  Vec3 targetPosition_{0};
  float left_ = 1;  // of its life
  TweenHandle fading_;

  DESCRIBE(FIELDS(FrameCanvasGroup, IconImage, NumText))
};

}  // namespace talvora
