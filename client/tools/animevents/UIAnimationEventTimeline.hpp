#pragma once

#include <string>
#include <vector>

#include "client/foundation/pools/CachedList.hpp"
#include "client/tools/animevents/UIAnimationEventTimelineItem.hpp"
#include "engine/ui/widgets/Slider.hpp"

namespace talvora {

// Shows the events of a clip above a ruler with its frames. Overlapping events are stacked.
class UIAnimationEventTimeline : public Component {
 public:
  enum class DotType { L = 0, M = 1, S = 2 };  // large dots show their time

  void ChangeAnimation(const Clip& clip, std::vector<AnimationEvent> events);
  void SetSliderTimeline(float value) { TimelineSlider->setValue(value); }  // from 0 to 1

  float TimelineWidth() const { return timelineWidth_; }
  float GetTimeFromPos(float x) const;  // rounded to the nearest frame
  void SelectTimelineItem(UIAnimationEventTimelineItem& item);

  static DotType GetDotType(int frame);
  static std::string ToTimeString(int frame, int frameRate);  // as seconds and frames

  void onCreated() override;
  void onStart() override;
  void onUpdate() override;

 private:
  void OnChangeSliderTimeline(float value);
  void OnAnimationEventChange(const std::vector<AnimationEvent>& events);
  int LastFrame() const;
  void SetLength(float length);
  void CreateDots();
  void SetDot(DotType type, int frame, bool hasRoom);
  void RefreshEvents();
  void SetTimelineItem(UIAnimationEventTimelineItem& item);
  void Deselect();

  CachedList<RectTransform> dots_;
  CachedList<UIAnimationEventTimelineItem> eventItems_;
  float length_ = 1;  // in seconds
  float frameWidth_ = 1, timelineWidth_ = 1;
  Ref<UIAnimationEventTimelineItem> selectEventTimelineItem_;
  std::vector<float> eventItemLevelMaxX_;  // the right end of the last item on each level

  Ref<Slider> TimelineSlider;
  Ref<Object> ParentDots, ParentEvent;
  Ref<RectTransform> ObjectDot;
  Ref<UIAnimationEventTimelineItem> EventTimelineItem;

  DESCRIBE(FIELDS(TimelineSlider, ParentDots, ParentEvent, ObjectDot, EventTimelineItem),
           OPERATIONS(OnChangeSliderTimeline))
};

}  // namespace talvora
