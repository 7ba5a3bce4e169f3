/*
 * Draws a ruler with one dot per frame and places the clip's events above it. SetLength derives
 * the width of a frame from the slider's width, and the dots, the events and the conversion from a
 * position to a time all depend on it, so it must run before events are placed. Changed events
 * come in through the editor's OnAnimationEventChange, which refills the items and stacks them
 * anew. Edits take the opposite way: the keys handled here call the editor with the index of the
 * selected event.
 */
#include "client/tools/animevents/UIAnimationEventTimeline.hpp"

#include <algorithm>
#include <cmath>

#include "client/tools/animevents/AnimationEventEditor.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/base/Format.hpp"
#include "engine/input/Input.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {
namespace {

// Indexed by DotType, so the order must match the enum: L, M, S.
constexpr Vec2 DotSizes[]{{2, 15}, {2, 10}, {2, 4}};
constexpr float LabelWidth = 32;

}  // namespace

void UIAnimationEventTimeline::onCreated() {
  // The dot and the item in the scene are only templates for the lists, so they are hidden
  // themselves.
  ObjectDot->object().setActive(false);
  EventTimelineItem->object().setActive(false);
  dots_.Initialize(*ParentDots, *ObjectDot);
  eventItems_.Initialize(*ParentEvent, *EventTimelineItem);
}

void UIAnimationEventTimeline::onStart() {
  AnimationEventEditor::Instance().OnAnimationEventChange.Add(
      {this, &UIAnimationEventTimeline::OnAnimationEventChange});
}

// The length is set before the events, because their positions need the new frame width.
void UIAnimationEventTimeline::ChangeAnimation(const Clip& clip, std::vector<AnimationEvent> events) {
  SetSliderTimeline(0);
  SetLength(clip.length);
  OnAnimationEventChange(events);
}

void UIAnimationEventTimeline::OnChangeSliderTimeline(float value) {
  AnimationEventEditor::Instance().SetAnimatorTime(value);
}

// Returns the last whole frame, because events are on whole frames.
int UIAnimationEventTimeline::LastFrame() const {
  constexpr float Rounding = 0.001f;  // 2.1 seconds are 62.999996 frames
  return static_cast<int>(length_ * Clip::frameRate + Rounding);
}

void UIAnimationEventTimeline::SetLength(float length) {
  length_ = length;
  timelineWidth_ = rectOf(TimelineSlider->object())->width();
  // Uses the exact length, not LastFrame. With a width of 600 and a clip of 60 frames, a frame is
  // 10 wide. If a clip ends between two frames, its last dot stands a little before the right end.
  frameWidth_ = timelineWidth_ / (length * Clip::frameRate);
  CreateDots();
}

float UIAnimationEventTimeline::GetTimeFromPos(float x) const {
  // With frames 10 wide, x = 47 gives frame 5. The limit matters for clips that end between
  // frames: at the right end of 63.8 frames, rounding gives 64, but the last whole frame is 63.
  // There is no lower limit, so x must not be negative.
  return std::min(std::nearbyint(x / frameWidth_), static_cast<float>(LastFrame())) / Clip::frameRate;
}

void UIAnimationEventTimeline::CreateDots() {
  const int frames = LastFrame();
  dots_.Resize(frames + 1);
  dots_.ResetIndex();
  for (int frame = 0; frame < frames; ++frame) {
    // Hides labels that would run into the last one, which is always shown. With 65 frames of
    // width 3, frame 60 is 15 away from the end and loses its label, while frame 50 is 45 away and
    // keeps it.
    const bool isNearEnd = static_cast<float>(frames - frame) * frameWidth_ < LabelWidth;
    SetDot(GetDotType(frame), frame, !isNearEnd);
  }
  // The end gets a large dot with its time even if its number is not a multiple of 10.
  SetDot(DotType::L, frames, true);
}

UIAnimationEventTimeline::DotType UIAnimationEventTimeline::GetDotType(int frame) {
  return frame % 10 == 0 ? DotType::L : frame % 5 == 0 ? DotType::M : DotType::S;
}

void UIAnimationEventTimeline::SetDot(DotType type, int frame, bool hasRoom) {
  RectTransform& dot = dots_[frame];
  dot.object().setActive(true);
  dot.setAnchoredPosition(Vec2(static_cast<float>(frame) * frameWidth_, 0));
  dot.setSize(DotSizes[static_cast<int>(type)]);
  Object* label = dot.object().child("Text");
  if (!label) return;
  // Set in both cases, because dots are reused and a dot may have had a label for the previous
  // clip.
  label->setActive(type == DotType::L && hasRoom);
  label->get<Text>()->setText(ToTimeString(frame, static_cast<int>(Clip::frameRate)));
}

std::string UIAnimationEventTimeline::ToTimeString(int frame, int frameRate) {
  // At 30 frames per second, frame 65 becomes "2:05": two seconds and five frames.
  return formatText("{0}:{1:D2}", frame / frameRate, frame % frameRate);
}

void UIAnimationEventTimeline::OnAnimationEventChange(const std::vector<AnimationEvent>& events) {
  Deselect();  // the selected item may show another event now
  const int count = static_cast<int>(events.size());
  eventItems_.Resize(count, true);
  // The item's index is the event's position in the editor's list, which the editor needs to
  // change, copy or delete it.
  for (int i = 0; i < count; ++i) eventItems_[i].SetData(*this, events[i], i);
  RefreshEvents();
}

void UIAnimationEventTimeline::RefreshEvents() {
  std::vector<UIAnimationEventTimelineItem*> items;
  for (int i = 0; i < eventItems_.Count(); ++i) items.push_back(&eventItems_[i]);
  // SetTimelineItem relies on the order from left to right. Only pointers are sorted, so
  // eventItems_[i] still shows event i, and events at the same time keep their order.
  std::ranges::stable_sort(items, {}, &UIAnimationEventTimelineItem::Time);
  eventItemLevelMaxX_.clear();
  for (UIAnimationEventTimelineItem* item : items) SetTimelineItem(*item);
}

void UIAnimationEventTimeline::SetTimelineItem(UIAnimationEventTimelineItem& item) {
  const float x = item.Time() * Clip::frameRate * frameWidth_, half = item.GetSize().x / 2;
  // Takes the lowest level whose last item ends before this one begins. With items 60 wide at 100,
  // 120 and 170, the first ends at 130 on level 0. The second begins at 90 and opens level 1. The
  // third begins at 140 and fits on level 0 again.
  const auto free = std::ranges::find_if(eventItemLevelMaxX_, [&](float end) { return end < x - half; });
  const int level = static_cast<int>(free - eventItemLevelMaxX_.begin());
  // `level` is computed before this line because push_back makes `free` invalid.
  if (free == eventItemLevelMaxX_.end()) eventItemLevelMaxX_.push_back(0);
  eventItemLevelMaxX_[level] = x + half;
  item.SetPosition(x, level);
}

void UIAnimationEventTimeline::SelectTimelineItem(UIAnimationEventTimelineItem& item) {
  Deselect();
  selectEventTimelineItem_ = item;
  item.Select(true);
}

void UIAnimationEventTimeline::Deselect() {
  if (selectEventTimelineItem_) selectEventTimelineItem_->Select(false);
  selectEventTimelineItem_ = nullptr;
}

void UIAnimationEventTimeline::onUpdate() {
  // SetLength moves only the dots, so the events have to be placed again as well.
  if (rectOf(TimelineSlider->object())->width() != timelineWidth_) {  // the window's size has changed
    SetLength(length_);
    RefreshEvents();
  }
  const Input& input = Input::current();
  const bool isDelete = input.held(Key::Delete), isCopy = input.released(Key::V);
  if ((!isDelete && !isCopy) || !selectEventTimelineItem_) return;
  AnimationEventEditor& editor = AnimationEventEditor::Instance();
  if (editor.IsPopupOpen() || UIManager::Instance().IsUiActive("UITools")) return;  // the popup or menu uses the keys
  // Read before the editor is called, because a change of the events clears the selection.
  const int index = selectEventTimelineItem_->Index();
  isDelete ? editor.DeleteAnimationEvent(index) : editor.CopyAnimationEvent(index);
}

}  // namespace talvora
