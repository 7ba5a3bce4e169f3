/*
 * Finds widgets by name or text and plays input on them through the same Input service that the UI
 * reads. A search walks the active objects step by step along a path; tap, drag and type then look
 * for a point where the widget is the topmost hit and turn it into window events. Each event goes
 * through send, which runs one frame, so the game has handled it before the next one follows.
 */
#include "engine/ui/UiDriver.hpp"

#include <algorithm>
#include <charconv>

#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {
namespace {

// "ButtonGem" matches "ButtonGem" and "ButtonGem(Clone)", but not "ButtonGem2".
bool isNamed(const Object& object, std::string_view name) {
  std::string_view own = object.name;
  if (!own.starts_with(name)) return false;
  own.remove_prefix(name.size());
  return own.empty() || own == "(Clone)";
}

// The whole text must match. A disabled Text doesn't count, because `graphic` only holds an
// enabled component.
bool showsText(const Object& object, std::string_view text) {
  const RectTransform* rect = rectOf(object);
  const auto* label = rect ? dynamic_cast<const Text*>(rect->graphic) : nullptr;
  return label && label->text() == text;
}

// Walks depth first and leaves out everything below an inactive object. The tops may lie inside
// one another, so an object that was already found is not added again.
void collectMatching(Object& object, std::string_view word, bool (*matches)(const Object&, std::string_view),
                     std::vector<Object*>& found) {
  if (!object.isActive()) return;
  if (matches(object, word) && std::ranges::find(found, &object) == found.end()) found.push_back(&object);
  for (Object* child : object.children()) collectMatching(*child, word, matches, found);
}

std::vector<Object*> namedOrShowing(const std::vector<Object*>& tops, std::string_view word) {
  std::vector<Object*> found;
  // Names win: texts are only compared if no object below any of the tops has the name.
  for (const auto matches : {isNamed, showsText}) {
    for (Object* top : tops) collectMatching(*top, word, matches, found);
    if (!found.empty()) break;
  }
  return found;
}

}  // namespace

// Keeps a reference to the world, which must outlive the driver. `frame` must not be empty, as
// calling an empty function throws.
UiDriver::UiDriver(World& world, std::function<void()> frame) : world_(world), frame_(std::move(frame)) {}

std::vector<Object*> UiDriver::findAll(std::string_view what) const {
  std::vector<Object*> found = world_.roots();
  for (std::string_view rest = what; !found.empty();) {
    const std::size_t slash = rest.find('/');
    if (slash != rest.npos) {  // it may belong to a text, as in "3/5"
      // With "UIShop/3/5", the whole string is tried first, then the step "UIShop", and below that
      // "3/5" as one text before it is split.
      if (auto whole = namedOrShowing(found, rest); !whole.empty()) return whole;
    }
    found = findBelow(found, rest.substr(0, slash));
    if (slash == rest.npos) break;
    rest.remove_prefix(slash + 1);
  }
  return found;
}

std::vector<Object*> UiDriver::findBelow(const std::vector<Object*>& tops, std::string_view step) const {
  std::vector<Object*> found;
  // Tops with the same parent add it repeatedly; the next named step removes such duplicates.
  if (step == "..") {
    for (const Object* top : tops) {
      if (top->parent()) found.push_back(top->parent());
    }
    return found;
  }
  found = namedOrShowing(tops, step);
  // A name or text that really contains "#2" has been tried by now and takes precedence over
  // counting.
  const std::size_t mark = step.rfind('#');
  if (!found.empty() || mark == step.npos) return found;

  // Stays 0 if no number follows the mark or it is too large, and the range check below then
  // returns nothing.
  std::size_t number = 0;
  std::from_chars(step.data() + mark + 1, step.data() + step.size(), number);
  found = namedOrShowing(tops, step.substr(0, mark));
  if (number < 1 || number > found.size()) return {};
  // Sorts by rows from the top, then from the left, as y points up. Centres at (100, 600), (300,
  // 600) and (100, 500) become 1, 2 and 3. Rounding keeps fractions of a pixel from splitting a
  // row.
  std::ranges::stable_sort(found, {}, [&](const Object* object) {
    const Vec2 pixel = glm::round(centre(*object));
    return std::pair(-pixel.y, pixel.x);
  });
  return {found[number - 1]};
}

Object* UiDriver::find(std::string_view what) const {
  const std::vector<Object*> found = findAll(what);
  return found.empty() ? nullptr : found.front();
}

std::string UiDriver::pathOf(const Object& object) {
  return object.parent() ? pathOf(*object.parent()) + "/" + object.name : object.name;
}

// An object without a rectangle gives (0, 0), the lower left corner.
Vec2 UiDriver::centre(const Object& object) const {
  const RectTransform* rect = rectOf(object);
  return rect ? rect->toScreen(rect->rect().centre()) : Vec2(0);
}

bool UiDriver::isInSight(const Object& object) const {
  const RectTransform* rect = rectOf(object);
  if (!rect) return true;
  // Starts at the object itself, since its own group can hide it as well as one above.
  for (const Object* above = &object; above; above = above->parent()) {
    const RectTransform* holder = rectOf(*above);
    if (holder && holder->group && holder->group->opacity() <= 0) return false;
  }
  const Vec2 a = rect->toScreen(rect->rect().min), b = rect->toScreen(rect->rect().max());
  // Sorts the corners on each axis, because a mirrored rectangle has its minimum on the far side.
  // Touching the screen's edge still counts as in sight.
  const Vec2 low = glm::min(a, b), high = glm::max(a, b), screen = world_.service<UiSystem>().screen();
  return high.x >= 0 && high.y >= 0 && low.x <= screen.x && low.y <= screen.y;
}

// Tries the centre, the four sides and two corners, and returns the first point where the topmost
// hit belongs to the widget.
std::optional<Vec2> UiDriver::pointOn(const Object& widget) const {
  const RectTransform* rect = rectOf(widget);
  if (!rect) return std::nullopt;
  UiSystem& ui = world_.service<UiSystem>();
  // Pending layouts could still move the widget after its point was chosen.
  ui.layout();
  // A dim is only free beside its popup, and a row at the end of a list may be half hidden.
  constexpr Vec2 Sides[]{{0, 0}, {-1, 0}, {1, 0}, {0, 1}, {0, -1}, {-1, 1}, {1, -1}};
  for (const Vec2 side : Sides) {
    // 0.45 of the size stays just inside the edge: a widget 200 wide is tried 90 to either side of
    // its centre.
    const Vec2 point = rect->toScreen(rect->rect().centre() + side * rect->rect().size * 0.45f);
    if (!Rect{Vec2(0), ui.screen()}.contains(point)) continue;
    const std::vector<UiHit> hits = ui.hitsAt(point);
    if (hits.empty()) continue;
    const Object& top = *hits.front().object;
    // The label of a button lets the touch through to it.
    const bool takesTouches = rect->graphic && rect->graphic->touchable();
    if (top.isChildOf(widget) || (!takesTouches && widget.isChildOf(top))) return point;
  }
  return std::nullopt;
}

// Goes through the matches in order and takes the first that can be reached, so a covered widget
// doesn't hide a free one of the same name.
std::optional<Vec2> UiDriver::findReachable(std::string_view what) const {
  const std::vector<Object*> found = findAll(what);
  for (const Object* object : found) {
    if (const auto point = pointOn(*object)) return point;
  }
  Log::warning("\"", what, found.empty() ? "\" is not there to be touched" : "\" can't be touched");
  return std::nullopt;
}

bool UiDriver::tap(std::string_view what) {
  const auto point = findReachable(what);
  if (point) tapAt(*point);
  return point.has_value();
}

bool UiDriver::drag(std::string_view what, Vec2 pixels, int frames) {
  const auto point = findReachable(what);
  if (point) dragAt(*point, pixels, frames);
  return point.has_value();
}

// The tap comes first to give the field the focus. True means that the tap found its point, not
// that the field took the text.
bool UiDriver::type(std::string_view field, std::string_view text) {
  if (!tap(field)) return false;
  send({.kind = WindowEvent::Kind::Text, .text = std::string(text)});
  return true;
}

void UiDriver::tapAt(Vec2 point) {
  press(point);
  release(point);
}

// Takes `frames` + 2 frames. With 100 pixels in 10 frames the finger moves by 10 at a time and is
// released where the last move ended. With 0 frames it is pressed and released at the end without
// a move.
void UiDriver::dragAt(Vec2 from, Vec2 pixels, int frames) {
  press(from);
  for (int i = 1; i <= frames; ++i) move(from + pixels * (float(i) / float(frames)));
  release(from + pixels);
}

void UiDriver::press(Vec2 point, int finger) {
  send({.kind = WindowEvent::Kind::PointerDown, .pointer = finger, .position = point});
}

void UiDriver::move(Vec2 point, int finger) {
  send({.kind = WindowEvent::Kind::PointerMove, .pointer = finger, .position = point});
}

void UiDriver::release(Vec2 point, int finger) {
  send({.kind = WindowEvent::Kind::PointerUp, .pointer = finger, .position = point});
}

// Takes two frames, so the key is down for one of them.
void UiDriver::key(Key key) {
  send({.kind = WindowEvent::Kind::KeyDown, .key = key});
  send({.kind = WindowEvent::Kind::KeyUp, .key = key});
}

void UiDriver::frames(int count) {
  for (int i = 0; i < count; ++i) frame_();
}

void UiDriver::send(WindowEvent event) {
  world_.service<Input>().push(std::move(event));
  frame_();
}

}  // namespace talvora
