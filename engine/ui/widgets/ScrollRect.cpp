/*
 * Scrolls a content rectangle behind a viewport by changing its anchored position. Drags, the
 * wheel and the scrollbars move it directly, while the late update measures the speed during a
 * drag and afterwards applies inertia or the spring. These paths rely on correctionAfter(), which
 * tells how far a move would leave the content from a permitted place. At the end of an update,
 * the resulting position goes to the scrollbars and, if it has changed, to the listeners.
 */
#include "engine/ui/widgets/ScrollRect.hpp"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/ui/UiSystem.hpp"

namespace talvora {
namespace {

constexpr float LowestSpeed = 1;        // units per second; slower content stops
constexpr float SmallestScale = 0.01f;  // scrolling is off below this scale, for example while a popup opens

// Returns how far the content moves if the player drags it beyond its end by `beyond`. The resistance grows with the
// distance.
float rubberBandOffset(float beyond, float view) {
  if (view <= 0) return 0;
  // The result approaches the size of the view but never reaches it. With a view of 200, dragging
  // 100 beyond the end shows about 43.
  return (1 - 1 / (std::abs(beyond) * 0.55f / view + 1)) * view * (beyond < 0 ? -1.0f : 1.0f);
}

// Moves towards the target like a damped spring, in about `seconds`.
float springTo(float current, float target, float& speed, float seconds, float delta) {
  // `speed` is both read and updated, so the caller must keep it between frames. `decay`
  // approximates exp(-x), which keeps the spring stable even if a frame takes long.
  const float omega = 2 / std::max(seconds, 0.0001f), x = omega * delta;
  const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  const float change = current - target, step = (speed + omega * change) * delta;
  speed = (speed - omega * step) * decay;
  return target + (change + step) * decay;
}

}  // namespace

void ScrollRect::Describe(TypeInfo<ScrollRect>& type) {
  type.field("content", &ScrollRect::content_)
      .field("viewport", &ScrollRect::viewport_)
      .field("horizontalBar", &ScrollRect::horizontalBar_)
      .field("verticalBar", &ScrollRect::verticalBar_)
      .field("movement", &ScrollRect::movement_)
      .field("elasticity", &ScrollRect::elasticity_)
      .field("deceleration", &ScrollRect::deceleration_)
      .field("scrollSensitivity", &ScrollRect::scrollSensitivity_)
      .field("horizontal", &ScrollRect::horizontal_)
      .field("vertical", &ScrollRect::vertical_)
      .field("inertia", &ScrollRect::inertia_);
}

// onDisabled() cuts the connections, so they are made again here from the bars in the fields.
void ScrollRect::onEnabled() { setScrollbars(horizontalBar_.get(), verticalBar_.get()); }

void ScrollRect::onDisabled() {
  horizontalConnection_.disconnect();
  verticalConnection_.disconnect();
  // Without this, content that is disabled during a drag would still count as held when it is
  // enabled again, and wouldn't spring back.
  dragging_ = false;
  stopMovement();
}

void ScrollRect::setContent(RectTransform* content) { content_ = content; }
RectTransform& ScrollRect::viewport() const { return viewport_ ? *viewport_ : rect(); }
void ScrollRect::setViewport(RectTransform* viewport) { viewport_ = viewport; }

void ScrollRect::setScrollbars(Scrollbar* horizontal, Scrollbar* vertical) {
  horizontalBar_ = horizontal;
  verticalBar_ = vertical;
  horizontalConnection_ = verticalConnection_ = {};
  if (horizontal) {
    horizontalConnection_ = horizontal->valueChanged.connect(
        Action<float>(*this, [this](float value) { setNormalisedPosition({value, normalisedPosition().y}); }));
  }
  if (vertical) {
    verticalConnection_ = vertical->valueChanged.connect(
        Action<float>(*this, [this](float value) { setNormalisedPosition({normalisedPosition().x, value}); }));
  }
}

void ScrollRect::setAxes(bool horizontal, bool vertical) {
  horizontal_ = horizontal;
  vertical_ = vertical;
}

bool ScrollRect::isScaledTooSmall() const {
  const Vec3 scale = glm::abs(viewport().object().scale());
  return std::min(scale.x, scale.y) < SmallestScale;
}

// Returns the content's rectangle in the viewport's coordinates.
Rect ScrollRect::contentArea() const {
  const RectTransform& view = viewport();
  const std::array<Vec3, 4> corners = content_->worldCorners();
  // Corners 0 and 2 are opposite each other. Taking the minimum and the absolute difference keeps
  // the size positive even if the content is mirrored.
  const Vec2 first(view.object().toLocal(corners[0])), last(view.object().toLocal(corners[2]));
  return {glm::min(first, last), glm::abs(last - first)};
}

// Returns how far the content must move back after `move`, so that it fills the viewport again.
Vec2 ScrollRect::correctionAfter(Vec2 move) const {
  if (movement_ == Movement::Unrestricted) return Vec2(0);
  const Rect view = viewport().rect();
  Rect area = contentArea();
  area.min += move;
  Vec2 back{0};
  for (int axis = 0; axis < 2; ++axis) {
    if (!(axis == 0 ? horizontal_ : vertical_)) continue;
    // `low` is negative if there is a gap before the content's lower end, `high` is positive if
    // there is one after its upper end. For example, a view from 0 to 100 and content from -50 to
    // 70 give low = 50 and high = 30, so the content moves right by 30. Content from -20 to 40 is
    // too small to fill the view: it moves by min(60, 20) = 20, which aligns it to the left.
    const float low = view.min[axis] - area.min[axis], high = view.max()[axis] - area.max()[axis];
    // Align content that is smaller than the viewport to the top left.
    if (axis == 0)
      back.x = low < 0 ? low : high > 0 ? std::min(high, low) : 0;
    else
      back.y = high > 0 ? high : low < 0 ? std::max(low, high) : 0;
  }
  return back;
}

void ScrollRect::moveTo(Vec2 position) {
  const Vec2 current(content_->anchoredPosition());
  if (!horizontal_) position.x = current.x;
  if (!vertical_) position.y = current.y;
  content_->setAnchoredPosition(position);
}

Vec2 ScrollRect::normalisedPosition() const {
  if (!content_) return Vec2(0);
  const Rect view = viewport().rect(), area = contentArea();
  Vec2 position;
  for (int axis = 0; axis < 2; ++axis) {
    const float hidden = area.size[axis] - view.size[axis], before = view.min[axis] - area.min[axis];
    // With 200 units hidden and 50 of them before the viewport, the position is 0.25. While the
    // content is stretched beyond an end, the result lies outside 0 to 1. Content that fits has no
    // range to divide by, so it reports one of the two ends.
    position[axis] = hidden > 0 ? before / hidden : before > 0 ? 1.0f : 0.0f;
  }
  return position;
}

void ScrollRect::setNormalisedPosition(Vec2 position) {
  if (!content_) return;
  ui().layout();  // new content may not have been laid out yet
  const Rect view = viewport().rect(), area = contentArea();
  const Vec2 hidden = glm::max(area.size - view.size, Vec2(0));
  // Inverts normalisedPosition(): the content's lower end must lie `position * hidden` before that
  // of the viewport. The correction then handles positions outside 0 to 1 and content that is
  // smaller than the viewport.
  const Vec2 move = view.min - position * hidden - area.min;
  content_->setAnchoredPosition(Vec2(content_->anchoredPosition()) + move + correctionAfter(move));
  stopMovement();
}

void ScrollRect::onPrepareDrag(PointerEvent&) { stopMovement(); }

void ScrollRect::onBeginDrag(PointerEvent& event) {
  if (!content_ || isScaledTooSmall()) return;
  dragging_ = true;
  dragStart_ = viewport().fromScreen(event.position);
  contentStart_ = previous_ = Vec2(content_->anchoredPosition());
}

void ScrollRect::onDrag(PointerEvent& event) {
  if (!dragging_ || !content_ || isScaledTooSmall()) return;
  // Calculated from the start of the drag rather than from the last event, so the resistance below
  // is applied to the full distance and doesn't accumulate.
  Vec2 position = contentStart_ + viewport().fromScreen(event.position) - dragStart_;
  const Vec2 back = correctionAfter(position - Vec2(content_->anchoredPosition()));
  position += back;
  if (movement_ == Movement::Elastic) {
    const Vec2 view = viewport().size();
    // `back` has already put the content at its end. It points against the drag, so subtracting
    // the softened offset lets the content go beyond the end again, by less than the finger moved.
    position -= Vec2(rubberBandOffset(back.x, view.x), rubberBandOffset(back.y, view.y));
  }
  moveTo(position);
}

void ScrollRect::onEndDrag(PointerEvent&) { dragging_ = false; }

void ScrollRect::onScroll(PointerEvent& event) {
  if (!content_ || isScaledTooSmall()) return;
  Vec2 move{-event.scroll.x, -event.scroll.y};
  // If the view only scrolls horizontally, the vertical wheel moves it, too.
  if (horizontal_ && !vertical_ && move.x == 0) move = {-move.y, 0};
  move *= scrollSensitivity_;
  // The correction is applied in full even for elastic movement, so the wheel stops at the ends
  // instead of stretching the content.
  moveTo(Vec2(content_->anchoredPosition()) + move + correctionAfter(move));
  stopMovement();
}

void ScrollRect::onLateUpdate() {
  if (!content_ || isScaledTooSmall()) return;
  // Unscaled time keeps the content moving while the game is paused or slowed down.
  const float delta = world().time().unscaledDelta;
  const Vec2 position(content_->anchoredPosition());
  if (dragging_) {
    // Blends in the newest speed so that a single uneven frame doesn't decide the throw. At 60
    // frames per second, it counts for a sixth.
    if (inertia_ && delta > 0) velocity_ = lerp(velocity_, (position - previous_) / delta, std::min(1.0f, delta * 10));
  } else {
    applyInertia(position, delta);
  }
  previous_ = Vec2(content_->anchoredPosition());
  updateScrollbars();
}

void ScrollRect::applyInertia(Vec2 position, float delta) {
  const Vec2 back = correctionAfter(Vec2(0));
  // Content at rest isn't written to, so its position can be set elsewhere.
  if (back == Vec2(0) && velocity_ == Vec2(0)) return;
  for (int axis = 0; axis < 2; ++axis) {
    float& speed = velocity_[axis];
    if (movement_ == Movement::Elastic && back[axis] != 0) {
      const float target = position[axis] + back[axis];
      // The spring takes over the speed left by inertia, so content that is thrown past its end
      // slows down smoothly before it returns.
      position[axis] = springTo(position[axis], target, speed, elasticity_, delta);
      if (std::abs(position[axis] - target) < 0.05f && std::abs(speed) < LowestSpeed) {
        position[axis] = target;
        speed = 0;
      }
    } else if (inertia_) {
      // The power makes the slowdown independent of the frame rate: with 0.135, a speed of 1000
      // falls to 135 after a second, however many frames that takes.
      speed *= std::pow(deceleration_, delta);
      if (std::abs(speed) < LowestSpeed) speed = 0;
      position[axis] += speed * delta;
    } else {
      speed = 0;
    }
  }
  if (movement_ == Movement::Clamped) position += correctionAfter(position - Vec2(content_->anchoredPosition()));
  moveTo(position);
}

void ScrollRect::updateScrollbars() {
  const Vec2 position = normalisedPosition();
  const Vec2 contentSize = contentArea().size, share = viewport().size() / glm::max(contentSize, Vec2(1));
  // Uses set() because setValue() would emit the bar's signal, which calls setNormalisedPosition()
  // and would stop the movement.
  if (horizontalBar_) horizontalBar_->set(position.x, share.x);
  if (verticalBar_) verticalBar_->set(position.y, share.y);
  if (position == shown_) return;
  // The initial -1 marks that nothing has been shown yet. The first position is recorded without
  // notifying the listeners.
  const bool first = shown_ == Vec2(-1);
  shown_ = position;
  if (!first) valueChanged(position);
}

REGISTER_COMPONENT(ScrollRect);

}  // namespace talvora
