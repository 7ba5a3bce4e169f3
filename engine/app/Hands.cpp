/*
 * Plays the part of a user: it finds the point where an object can be touched and turns gestures
 * into input events spread over frames. Callers usually get a point from reach(), which runs
 * frames until the target is free and still, and pass it to a gesture. Single-finger gestures go
 * through the UiDriver and record their finger in fingers_, which rejects a second press and a
 * move or release without one. Durations are given in seconds and converted by framesIn(), so a
 * gesture takes the same game time at another frame length.
 */
#include "engine/app/Hands.hpp"

#include <cmath>
#include <set>

#include "engine/app/ScriptLine.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/ui/widgets/Selectable.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

constexpr double SecondsToReach = 20, SecondsToComeToRest = 1;
constexpr double MoveSeconds = 0.3, FlickSeconds = 0.1, RestSeconds = 0.3;
constexpr float FingersApart = 0.25f;  // of the screen's height, at their closest

// Something without a Selectable above it never counts as greyed.
bool isGreyed(const Object& object) {
  const auto* button = object.getInParents<Selectable>();
  return button && !button->isInteractable();
}

}  // namespace

// ui_ is declared after frame_, so it gets the function that has already been moved into the
// member.
Hands::Hands(World& world, std::function<void()> frame, float frameSeconds)
    : world_(world), frame_(std::move(frame)), frameSeconds_(frameSeconds), ui_(world, frame_) {}

// Rounds, because a cut would lose frames: with frames of 1/60 s, 0.3 s comes out just below 18 in
// float arithmetic and must still give 18.
int Hands::framesIn(double seconds) const { return static_cast<int>(std::lround(seconds / frameSeconds_)); }

void Hands::wait(double seconds) { ui_.frames(framesIn(seconds)); }

// Checks before the first frame and again after the last, so a condition that is met already costs
// no frame, and n frames give n + 1 checks.
bool Hands::waitFor(double seconds, const std::function<bool()>& isMet) {
  for (int left = framesIn(seconds); !isMet(); --left) {
    if (left <= 0) return false;
    frame_();
  }
  return true;
}

std::optional<Vec2> Hands::pointOf(Vec3 inWorld) const {
  const Camera* camera = Camera::main(world_);
  if (!camera) return std::nullopt;
  const Vec3 point = camera->toScreen(inWorld);
  const Rect screen{Vec2(0), world_.service<UiSystem>().screen()};
  return point.z > 0 && screen.contains(Vec2(point)) ? std::optional(Vec2(point)) : std::nullopt;
}

// For an object of the scene this is the centre of the first collider found in it, or its position
// if it has none.
std::optional<Vec2> Hands::middleOf(const Object& object) const {
  if (rectOf(object)) return ui_.centre(object);
  auto* collider = object.getInChildren<Collider>();
  return pointOf(collider ? collider->worldShape().centre : object.position());
}

// Three cases: a widget is left to the UiDriver; an object without colliders only needs a middle
// that no widget covers; one with colliders must also be the first thing that a ray through the
// point hits.
std::optional<Vec2> Hands::pointOn(const Object& object) const {
  if (rectOf(object)) return ui_.pointOn(object);
  const auto isFree = [&](std::optional<Vec2> point) {
    return point && world_.service<UiSystem>().hitsAt(*point).empty();
  };
  const std::vector<Collider*> colliders = object.getAllInChildren<Collider>();
  if (const auto middle = middleOf(object); colliders.empty()) return isFree(middle) ? middle : std::nullopt;

  // Its middle may be hollow, or hidden behind a neighbour.
  for (Collider* collider : colliders) {
    const Shape shape = collider->worldShape();
    // Tries the centre, then points at 70% of the extent along each axis, which stay inside the
    // collider's bounds. The camera can't be null at the ray below, since pointOf() gives no point
    // without one.
    for (const Vec3 side : {Vec3(0), Up, Right, -Right, Forward, -Forward, -Up}) {
      const auto point = pointOf(shape.centre + side * shape.extent() * 0.7f);
      if (!isFree(point)) continue;
      const auto hit = world_.service<Physics>().raycast(Camera::main(world_)->ray(*point));
      if (hit && hit->collider->object().isChildOf(object)) return point;
    }
  }
  return std::nullopt;
}

// The point and matrix of the previous frame are kept between checks, so even a still object needs
// two checks. Only the first match that has a free point is looked at. One that keeps moving or
// stays greyed is accepted after more than a second of such frames, 60 at 1/60 s; they needn't be
// in a row.
Vec2 Hands::reach(const std::string& what) {
  std::optional<Vec2> point;
  Mat4 placement(0);
  int restlessFrames = 0;
  const bool isReached = waitFor(SecondsToReach, [&] {
    for (const Object* object : ui_.findAll(what)) {
      const auto now = pointOn(*object);
      if (!now) continue;
      // Both exchanges have to run in every check, hence two variables: joined by && the second
      // could be skipped and leave an old matrix behind.
      const bool rests = std::exchange(point, now) == now;
      const bool keepsShape = std::exchange(placement, object->worldMatrix()) == object->worldMatrix();
      return (rests && keepsShape && !isGreyed(*object)) || ++restlessFrames > framesIn(SecondsToComeToRest);
    }
    return false;
  });
  if (!isReached) throw ScriptFailure(obstacleOf(what));
  return *point;
}

std::string Hands::widgetsInReach() const {
  // A set, so that the list is sorted and names shared by several widgets appear once.
  std::set<std::string> names;
  for (const Selectable* widget : world_.findAll<Selectable>())
    if (ui_.isInSight(widget->object()) && ui_.pointOn(widget->object())) names.insert(widget->object().name);
  std::string list;
  for (const std::string& name : names) list += (list.empty() ? "" : ", ") + name;
  return list;
}

// Describes the moment after the wait has failed. The order matters: later checks need the object
// and its middle, and a widget in front is named before a collider, as the UI takes touches first.
std::string Hands::obstacleOf(const std::string& what) const {
  const Object* object = ui_.find(what);
  if (!object) return "there is no \"" + what + "\"; in reach are " + widgetsInReach();
  const auto middle = middleOf(*object);
  if (!middle || !ui_.isInSight(*object)) return "\"" + what + "\" is out of sight";
  if (const auto hits = world_.service<UiSystem>().hitsAt(*middle); !hits.empty())
    return UiDriver::pathOf(*hits.front().object) + " lies over \"" + what + "\"";
  if (!rectOf(*object)) {
    if (const auto hit = world_.service<Physics>().raycast(Camera::main(world_)->ray(*middle)))
      return UiDriver::pathOf(hit->collider->object()) + " stands before \"" + what + "\"";
  }
  return "\"" + what + "\" takes no touch";
}

void Hands::push(WindowEvent::Kind kind, int finger, Vec2 point) {
  world_.service<Input>().push({.kind = kind, .pointer = finger, .position = point});
}

void Hands::press(Vec2 point, int finger) {
  if (!fingers_.emplace(finger, point).second) throw ScriptFailure("that finger is down already");
  ui_.press(point, finger);
}

Vec2 Hands::pointOfFinger(int finger) const {
  const auto found = fingers_.find(finger);
  if (found == fingers_.end()) throw ScriptFailure("that finger is not down");
  return found->second;
}

void Hands::move(Vec2 point, int finger) { glide(point, finger, MoveSeconds); }

// Starts at i = 1 because the finger is already at `from`; the last move lands on `point`.
void Hands::glide(Vec2 point, int finger, double seconds) {
  const Vec2 from = pointOfFinger(finger);
  const int frames = framesIn(seconds);
  for (int i = 1; i <= frames; ++i) ui_.move(glm::mix(from, point, float(i) / float(frames)), finger);
  fingers_[finger] = point;
}

void Hands::release(int finger) {
  const Vec2 point = pointOfFinger(finger);
  fingers_.erase(finger);
  ui_.release(point, finger);
}

void Hands::tap(Vec2 point) {
  press(point);
  release();
}

// The finger must not stop before it lifts. For 400 pixels at 1/60 s it makes 6 moves of 50 to
// reach 300, then lifts at 400.
void Hands::flick(Vec2 from, Vec2 pixels) {
  press(from);
  glide(from + pixels * 0.75f, 1, FlickSeconds);
  fingers_[1] = from + pixels;  // it is still moving as it leaves the screen
  release();
}

void Hands::drop(int finger) {
  wait(RestSeconds);
  release(finger);
}

// Both events are pushed before the frame runs, so the fingers act in the same frame. They bypass
// fingers_, and isTouching() doesn't see them.
void Hands::twoFingers(Vec2 middle, Vec2 pixels, float spread) {
  using Kind = WindowEvent::Kind;
  // Half the distance at the start, chosen so that the smaller of start and end is a quarter of
  // the height. At 720 pixels, a spread of 2 goes from 180 to 360 apart and 0.5 from 360 to 180.
  // The spread must be above 0.
  const float half = FingersApart * world_.service<UiSystem>().screen().y / 2 / std::min(spread, 1.0f);
  const auto both = [&](Kind kind, float progress) {
    const Vec2 centre = middle + pixels * progress, aside(half * glm::mix(1.0f, spread, progress), 0);
    push(kind, 1, centre - aside);
    push(kind, 2, centre + aside);
    frame_();
  };
  both(Kind::PointerDown, 0);
  const int frames = framesIn(MoveSeconds);
  for (int i = 1; i <= frames; ++i) both(Kind::PointerMove, float(i) / float(frames));
  wait(RestSeconds);
  both(Kind::PointerUp, 1);
}

void Hands::wheel(Vec2 point, float notches) {
  world_.service<Input>().push({.kind = WindowEvent::Kind::Wheel, .position = point, .wheel = {0, notches}});
  frame_();
}

void Hands::rightClick(Vec2 point) {
  for (const auto kind : {WindowEvent::Kind::RightDown, WindowEvent::Kind::RightClick}) {
    push(kind, 0, point);
    frame_();
  }
}

void Hands::type(const std::string& text) {
  world_.service<Input>().push({.kind = WindowEvent::Kind::Text, .text = text});
  frame_();
}

}  // namespace talvora
