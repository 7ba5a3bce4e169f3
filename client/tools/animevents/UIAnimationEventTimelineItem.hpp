#pragma once

#include <optional>

#include "engine/anim/Clip.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

class UIAnimationEventTimeline;

// An event on the timeline. Press to select it, drag to move it, and double-click to edit it.
class UIAnimationEventTimelineItem : public Component,
                                     public PointerDownHandler,
                                     public PointerClickHandler,
                                     public DragHandler {
 public:
  void SetData(UIAnimationEventTimeline& timeline, const AnimationEvent& event, int index);
  void SetPosition(float x, int heightLevel);
  Vec2 GetSize() const { return rectOf(object())->size(); }
  void Select(bool isSelect);
  float Time() const { return time_; }
  int Index() const { return index_; }  // index of the event

  void onPointerDown(PointerEvent& event) override;
  void onPointerClick(PointerEvent& event) override;
  void onBeginDrag(PointerEvent& event) override;
  void onDrag(PointerEvent& event) override;
  void onEndDrag(PointerEvent& event) override;

 private:
  Ref<UIAnimationEventTimeline> timeline_;
  float time_ = 0;
  int index_ = 0;
  std::optional<float> dragStart_;

  Ref<Image> ImageItem;
  Ref<Text> TextName;
  Ref<RectTransform> ImageLine;  // connects the event with the ruler

  DESCRIBE(FIELDS(ImageItem, TextName, ImageLine))
};

}  // namespace talvora
