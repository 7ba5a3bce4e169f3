/*
 * Follows each touch from press to release and turns it into events for the components under it.
 * Each step runs begin, move and end for the current touches, then handles the wheel, the right
 * button and typed keys. A Press keeps what a finger has entered, pressed and may drag, so that
 * later events reach the same objects even when the finger has left them. lastTap_ and lastClick_
 * outlive the presses, to detect accidental second taps and double clicks. Handlers may change the
 * UI while events are being sent, so objects are held as Ref and checked again before use.
 */
#include "engine/ui/Pointers.hpp"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/ui/Refusal.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/ui/widgets/Selectable.hpp"

namespace talvora {
namespace {

constexpr float DragStart = 1 / 72.0f;        // distance after which a drag starts, as a share of the screen's height
constexpr float LongestSlip = 4 * DragStart;  // longest drag that was probably meant as a tap
constexpr double DoubleClick = 0.4;           // maximum seconds between two clicks
// A quick second tap at the same place is ignored if another element has appeared there in the meantime.
constexpr double QuickTap = 0.4;        // maximum seconds between the two taps
constexpr float SamePlace = 1 / 24.0f;  // maximum distance between them, as a share of the screen's height

// The search starts at the object itself and skips disabled handlers, so a disabled button lets
// the event pass to an ancestor.
template <class Handler>
Object* nearestWithHandler(Object* object) {
  for (; object; object = object->parent()) {
    for (const auto& component : object->components()) {
      if (component->isActiveAndEnabled() && dynamic_cast<Handler*>(component.get())) return object;
    }
  }
  return nullptr;
}

template <class Handler>
void sendEvent(Object* object, PointerEvent& event, void (Handler::*method)(PointerEvent&)) {
  if (!object) return;
  // The receivers are collected first, because a handler may add or remove components, which would
  // break a loop over the object's own list. Before its turn, each is checked again, as an earlier
  // handler may have destroyed or disabled it.
  std::vector<Ref<Component>> receivers;
  for (const auto& component : object->components()) {
    if (dynamic_cast<Handler*>(component.get())) receivers.emplace_back(component.get());
  }
  for (const Ref<Component>& receiver : receivers) {
    if (!receiver || !receiver->isActiveAndEnabled()) continue;
    runGuarded(receiver->type().name, [&] { (dynamic_cast<Handler&>(*receiver).*method)(event); });
  }
}

}  // namespace

void Pointers::step() {
  for (const Touch& touch : std::vector<Touch>(input_.touches())) {
    if (touch.phase == TouchPhase::Began) begin(touch);
    // Looked up only after begin, which appends to the list. A touch can begin, move and end
    // within the same step.
    const auto press = std::find_if(presses_.begin(), presses_.end(),
                                    [&](const Press& known) { return known.event.finger == touch.finger; });
    if (press == presses_.end()) continue;
    if (touch.delta != Vec2(0)) move(*press, touch);
    if (touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled) continue;
    // Taken out of the list before the last events are sent, so isAccidental no longer finds this
    // finger while their handlers run.
    Press ended = std::move(*press);
    presses_.erase(press);
    end(ended, touch.phase == TouchPhase::Canceled);
  }
  if (input_.wheel() != Vec2(0)) {
    PointerEvent event = makeMouseEvent();
    sendEvent(nearestWithHandler<ScrollHandler>(event.target.get()), event, &ScrollHandler::onScroll);
  }
  if (input_.rightClicked()) {
    PointerEvent event = makeMouseEvent();
    sendEvent(nearestWithHandler<RightClickHandler>(event.target.get()), event, &RightClickHandler::onRightClick);
  }

  // Comes after the touches, so a press that changes the selection also decides who receives this
  // step's keys.
  Object* selected = ui_.selected();
  auto* writer = selected ? selected->get<KeyHandler>() : nullptr;
  if (writer && writer->wantsKeys()) runGuarded(selected->name, [&] { writer->onKeys(input_.takeTypedEvents()); });
}

Object* Pointers::topmostElementAt(Vec2 point) {
  const std::vector<UiHit> hits = ui_.hitsAt(point);
  return hits.empty() ? nullptr : hits.front().object.get();
}

// Prefers the object that would receive the press, then the click, then the bare element. The
// deactivation count reveals an element that was hidden and shown again, and the content key a row
// that now shows another item. For TakesQuickTaps the count stays 0, so reappearing makes no
// difference.
Pointers::TapTarget Pointers::tapTargetAt(Vec2 point) {
  Object* target = topmostElementAt(point);
  Object* receiver = nearestWithHandler<PointerDownHandler>(target);
  if (!receiver) receiver = nearestWithHandler<PointerClickHandler>(target);
  if (!receiver) receiver = target;
  if (!receiver) return {};
  TapTarget tapTarget{receiver->handle(), receiver->get<TakesQuickTaps>() ? 0 : receiver->deactivationCount()};
  if (const auto* row = receiver->getInParents<ReusedRow>()) tapTarget.contentKey = row->contentKey();
  return tapTarget;
}

// Compares what is now at the place of the last tap, not at `point`, so quick taps on two
// unchanged neighbours both count. On a screen 1080 pixels high, the places must be less than 45
// pixels apart.
bool Pointers::ignoresTapAt(Vec2 point) {
  return world_.time().unscaledNow - lastTap_.time < QuickTap &&
         glm::distance(point, lastTap_.place) < SamePlace * ui_.screen().y &&
         tapTargetAt(lastTap_.place) != lastTap_.tapTarget;
}

bool Pointers::isAccidental(int finger) const {
  return std::ranges::any_of(
      presses_, [finger](const Press& press) { return press.event.finger == finger && press.isAccidental; });
}

void Pointers::begin(const Touch& touch) {
  Press press;
  PointerEvent& event = press.event;
  event.finger = touch.finger;
  event.position = event.pressPosition = touch.start;

  Object* target = topmostElementAt(touch.start);
  hover(press, target);
  press.dragged = nearestWithHandler<DragHandler>(target);
  sendEvent(press.dragged.get(), event, &DragHandler::onPrepareDrag);
  // An ignored tap leaves lastTap_ as it is, so the waiting time isn't extended by tapping again.
  press.isAccidental = ignoresTapAt(touch.start);
  if (press.isAccidental) {
    if (target) Refusal::log(*target, "something else was there a moment ago");
  } else {
    // Recorded before the press is sent, because its handlers may already replace the element. The
    // next tap must be compared with what the player saw.
    lastTap_ = {tapTargetAt(touch.start), touch.start, touch.began};
    pressDown(press, target);
  }
  presses_.push_back(std::move(press));
}

void Pointers::pressDown(Press& press, Object* target) {
  Object* selectable = nearestWithHandler<Selectable>(target);
  // Pressing anything that isn't an interactable Selectable clears the selection.
  ui_.select(selectable && selectable->get<Selectable>()->isInteractable() ? selectable : nullptr);
  press.clicked = nearestWithHandler<PointerClickHandler>(target);
  press.event.pressed = nearestWithHandler<PointerDownHandler>(target);
  sendEvent(press.event.pressed.get(), press.event, &PointerDownHandler::onPointerDown);
  // Without a handler for the press, the click's object takes its place, so a drag by another
  // object can still cancel the click.
  if (!press.event.pressed) press.event.pressed = press.clicked;
}

void Pointers::move(Press& press, const Touch& touch) {
  PointerEvent& event = press.event;
  event.delta = touch.delta;
  event.position = touch.position;
  hover(press, topmostElementAt(touch.position));

  if (!press.dragged) return;
  // On a screen 1080 pixels high, a drag starts 15 pixels from the press.
  if (!event.isDragging && glm::distance(event.position, event.pressPosition) >= DragStart * ui_.screen().y) {
    event.isDragging = true;
    event.dragging = press.dragged;
    // A drag isn't a tap, so the next touch can't be ignored because of it.
    lastTap_ = {};
    // If the pressed object is the one that drags, it keeps its press and can still be clicked on
    // release.
    if (event.pressed && event.pressed != press.dragged) {
      sendEvent(event.pressed.get(), event, &PointerUpHandler::onPointerUp);
      press.missed = press.clicked;
      event.pressed = press.clicked = nullptr;
    }
    sendEvent(press.dragged.get(), event, &DragHandler::onBeginDrag);
  }
  if (event.isDragging) sendEvent(press.dragged.get(), event, &DragHandler::onDrag);
}

void Pointers::end(Press& press, bool canceled) {
  PointerEvent& event = press.event;
  event.isCanceled = canceled;
  // A canceled touch has no target, which rules out click and drop, while the up event and the end
  // of the drag are still sent.
  Object* target = canceled ? nullptr : topmostElementAt(event.position);
  sendEvent(event.pressed.get(), event, &PointerUpHandler::onPointerUp);
  if (press.clicked && nearestWithHandler<PointerClickHandler>(target) == press.clicked.get()) {
    event.clicks = countClick(press);
    sendEvent(press.clicked.get(), event, &PointerClickHandler::onPointerClick);
  } else if (target && !press.isAccidental) {
    logMissedClick(press, *target);
  }
  if (event.isDragging) {
    sendEvent(nearestWithHandler<DropHandler>(target), event, &DropHandler::onDrop);
    sendEvent(press.dragged.get(), event, &DragHandler::onEndDrag);
  }
  hover(press, nullptr);
}

void Pointers::logMissedClick(const Press& press, const Object& target) const {
  const PointerEvent& event = press.event;
  // At a height of 1080, movements of more than 60 pixels count as intended drags and aren't
  // logged.
  if (glm::distance(event.position, event.pressPosition) > LongestSlip * ui_.screen().y) return;
  if (press.missed)
    Refusal::log(*press.missed, "the finger moved, so it was a drag");
  else if (!event.pressed)
    Refusal::log(target, "it doesn't react to taps");
}

int Pointers::countClick(const Press& press) {
  const double now = world_.time().unscaledNow;
  const bool isSecond = lastClick_.object && lastClick_.object == press.clicked && now - lastClick_.time < DoubleClick;
  // Forgetting the object after a second click makes three quick clicks count as 1, 2, 1. A click
  // that ended a drag can't be the first of a double click either.
  lastClick_ = {isSecond || press.event.isDragging ? nullptr : press.clicked, now};
  return isSecond ? 2 : 1;
}

void Pointers::hover(Press& press, Object* target) {
  // A null target also matches an earlier one that no longer exists. In that case, the objects
  // still in `entered` need their exit events.
  if (press.event.target.get() == target && (target || press.entered.empty())) return;
  press.event.target = target;
  std::vector<Ref<Object>> now;
  for (Object* object = target; object; object = object->parent()) now.emplace_back(object);
  // Objects in both lists get no event: between two buttons of one panel, the first gets an exit,
  // the second an enter and the panel nothing.
  const auto before = std::exchange(press.entered, now);
  const auto missing = [](const std::vector<Ref<Object>>& list, const Ref<Object>& object) {
    return std::find(list.begin(), list.end(), object) == list.end();
  };
  for (const Ref<Object>& object : before) {
    if (missing(now, object)) sendEvent(object.get(), press.event, &PointerExitHandler::onPointerExit);
  }
  for (const Ref<Object>& object : now) {
    if (missing(before, object)) sendEvent(object.get(), press.event, &PointerEnterHandler::onPointerEnter);
  }
}

PointerEvent Pointers::makeMouseEvent() {
  PointerEvent event;
  event.position = event.pressPosition = input_.pointer();
  event.scroll = input_.wheel();
  event.target = topmostElementAt(event.position);
  return event;
}

}  // namespace talvora
