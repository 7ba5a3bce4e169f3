/*
 * Looks up objects by a path of names or shown texts, and works out where a finger would reach
 * them. A search starts at the roots of the world and narrows the set of matches step by step. For
 * a tap point, widgets are tested against the hits of the UiSystem, while scene objects must also
 * be the first thing that a ray from the camera meets. When no point is found, describeObstacle()
 * goes through the same obstacles again to put the reason into words.
 */
#include "apps/playthrough/player/ScreenReader.hpp"

#include <algorithm>
#include <charconv>
#include <set>

#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/ui/widgets/Selectable.hpp"
#include "engine/ui/widgets/Text.hpp"
#include "engine/visual/Camera.hpp"
#include "engine/visual/text/TextTags.hpp"

namespace talvora {
namespace {

// "Row" matches "Row" and "Row(Clone)", but not "Row2".
bool isNamed(const Object& object, std::string_view name) {
  std::string_view own = object.name;
  if (!own.starts_with(name)) return false;
  own.remove_prefix(name.size());
  return own.empty() || own == "(Clone)";
}

bool showsText(const Object& object, std::string_view text) {
  const RectTransform* rect = rectOf(object);
  const auto* label = rect ? dynamic_cast<const Text*>(rect->graphic) : nullptr;
  return label && ScreenReader::visibleTextOf(*label) == text;
}

// Walks depth first, parents before children, and starts with the object itself. An inactive
// object hides its whole subtree unless `mayBeHidden` is set. The check for duplicates is needed
// because one top may lie below another, and its subtree is then walked twice.
void collectMatching(Object& object, std::string_view word, bool (*matches)(const Object&, std::string_view),
                     bool mayBeHidden, std::vector<Object*>& found) {
  if (!mayBeHidden && !object.isActive()) return;
  if (matches(object, word) && std::ranges::find(found, &object) == found.end()) found.push_back(&object);
  for (Object* child : object.children()) collectMatching(*child, word, matches, mayBeHidden, found);
}

// Names win over texts across all tops: texts are only compared if no object below any top has the
// name.
std::vector<Object*> findByNameOrText(const std::vector<Object*>& tops, std::string_view word, bool mayBeHidden) {
  std::vector<Object*> found;
  for (const auto matches : {isNamed, showsText}) {
    for (Object* top : tops) collectMatching(*top, word, matches, mayBeHidden, found);
    if (!found.empty()) break;
  }
  return found;
}

}  // namespace

std::vector<Object*> ScreenReader::findAll(std::string_view what, bool mayBeHidden) const {
  std::vector<Object*> found = world_.roots();
  // For "UIShop/3/5", the whole text matches nothing, so the step "UIShop" is taken. The rest,
  // "3/5", is then tried whole and finds a label with that text before it could be split. A step
  // without matches ends the search with an empty list.
  for (std::string_view rest = what; !found.empty();) {
    const std::size_t slash = rest.find('/');
    if (slash != rest.npos) {  // the slash may be part of a text, as in "3/5"
      if (auto whole = findByNameOrText(found, rest, mayBeHidden); !whole.empty()) return whole;
    }
    found = findBelow(found, rest.substr(0, slash), mayBeHidden);
    if (slash == rest.npos) break;
    rest.remove_prefix(slash + 1);
  }
  return found;
}

std::vector<Object*> ScreenReader::findBelow(const std::vector<Object*>& tops, std::string_view step,
                                             bool mayBeHidden) const {
  std::vector<Object*> found;
  if (step == "..") {
    for (const Object* top : tops) {
      if (top->parent()) found.push_back(top->parent());
    }
    return found;
  }
  // The full step is tried first, so an object or text that really contains a '#' is found as it
  // is written.
  found = findByNameOrText(tops, step, mayBeHidden);
  const std::size_t mark = step.rfind('#');
  if (!found.empty() || mark == step.npos) return found;

  // Stays 0 if no digits follow the mark, and the range check below then rejects it.
  std::size_t number = 0;
  std::from_chars(step.data() + mark + 1, step.data() + step.size(), number);
  found = findByNameOrText(tops, step.substr(0, mark), mayBeHidden);
  if (number < 1 || number > found.size()) return {};
  // Sort only widgets by their position: the order of buildings must not depend on the camera.
  std::ranges::stable_sort(found, {}, [&](const Object* object) {
    // Y counts upwards, so it is negated to put the top row first. With centres at (100, 500),
    // (300, 500) and (100, 400), "#2" is the one at x = 300. Rounding keeps tiny differences in
    // height from splitting a row. Scene objects all get the same key, so the stable sort leaves
    // them in tree order.
    const Vec2 pixel = rectOf(*object) ? glm::round(*centreOf(*object)) : Vec2(0);
    return std::pair(-pixel.y, pixel.x);
  });
  return {found[number - 1]};
}

Object* ScreenReader::find(std::string_view what) const {
  const std::vector<Object*> found = findAll(what);
  return found.empty() ? nullptr : found.front();
}

std::string ScreenReader::pathOf(const Object& object) {
  return object.parent() ? pathOf(*object.parent()) + "/" + object.name : object.name;
}

std::string ScreenReader::visibleTextOf(const Text& label) {
  const std::string& text = label.text();
  // Without tags in its style, a label shows '<' as an ordinary character, so the text stays as it
  // is.
  return text.find('<') != text.npos && label.style().tags ? removeTags(text) : text;
}

bool ScreenReader::isInSight(const Object& object) const {
  const RectTransform* rect = rectOf(object);
  if (!rect) return true;
  // One fully transparent group anywhere above hides the widget, whatever the opacity of the
  // groups nearer to it.
  for (const Object* above = &object; above; above = above->parent()) {
    const RectTransform* holder = rectOf(*above);
    if (holder && holder->group && holder->group->opacity() <= 0) return false;
  }
  const Vec2 a = rect->toScreen(rect->rect().min), b = rect->toScreen(rect->rect().max());
  // The corners are sorted again because a rotated or mirrored widget can swap them. Overlapping
  // the screen by an edge is enough.
  const Vec2 low = glm::min(a, b), high = glm::max(a, b), screen = world_.service<UiSystem>().screen();
  return high.x >= 0 && high.y >= 0 && low.x <= screen.x && low.y <= screen.y;
}

std::optional<Vec2> ScreenReader::toScreen(Vec3 inWorld) const {
  const Camera* camera = Camera::main(world_);
  if (!camera) return std::nullopt;
  const Vec3 point = camera->toScreen(inWorld);
  const Rect screen{Vec2(0), world_.service<UiSystem>().screen()};
  return point.z > 0 && screen.contains(Vec2(point)) ? std::optional(Vec2(point)) : std::nullopt;
}

// A widget always has a centre, even off the screen, and callers rely on this when they
// dereference the result unchecked. A scene object has none if there is no camera or the point is
// outside the view.
std::optional<Vec2> ScreenReader::centreOf(const Object& object) const {
  if (const RectTransform* rect = rectOf(object)) return rect->toScreen(rect->rect().centre());
  auto* collider = object.getInChildren<Collider>();
  return toScreen(collider ? collider->worldShape().centre : object.position());
}

std::optional<Vec2> ScreenReader::findTapPoint(const Object& object) const {
  return rectOf(object) ? findTapPointOnWidget(*rectOf(object)) : findTapPointInScene(object);
}

std::optional<Vec2> ScreenReader::findTapPointOnWidget(const RectTransform& rect) const {
  UiSystem& ui = world_.service<UiSystem>();
  ui.layout();
  // The centre may be covered, for example by a popup.
  constexpr Vec2 Sides[]{{0, 0}, {-1, 0}, {1, 0}, {0, 1}, {0, -1}, {-1, 1}, {1, -1}};
  for (const Vec2 side : Sides) {
    // 0.45 of the size stays just inside the edge: on a widget 200 wide, the side points are 90
    // from the centre.
    const Vec2 point = rect.toScreen(rect.rect().centre() + side * rect.rect().size * 0.45f);
    if (!Rect{Vec2(0), ui.screen()}.contains(point)) continue;
    const std::vector<UiHit> hits = ui.hitsAt(point);
    if (hits.empty()) continue;
    const Object& top = *hits.front().object;
    // A button's label lets touches through to the button.
    const bool takesTouches = rect.graphic && rect.graphic->touchable();
    // The topmost hit must belong to the widget. If the widget takes no touches itself, a hit on
    // one of its ancestors counts too, since the touch is meant for that one.
    if (top.isChildOf(rect.object()) || (!takesTouches && rect.object().isChildOf(top))) return point;
  }
  return std::nullopt;
}

std::optional<Vec2> ScreenReader::findTapPointInScene(const Object& object) const {
  const auto isFree = [&](std::optional<Vec2> point) {
    return point && world_.service<UiSystem>().hitsAt(*point).empty();
  };
  const std::vector<Collider*> colliders = object.getAllInChildren<Collider>();
  // Without a collider no ray can confirm the object, so its position counts if no widget covers
  // it.
  if (const auto middle = centreOf(object); colliders.empty()) return isFree(middle) ? middle : std::nullopt;

  // Try several points, because the object's centre may be hollow, or hidden behind another object.
  for (Collider* collider : colliders) {
    const Shape shape = collider->worldShape();
    for (const Vec3 side : {Vec3(0), Up, Right, -Right, Forward, -Forward, -Up}) {
      const auto point = toScreen(shape.centre + side * shape.extent() * 0.7f);
      if (!isFree(point)) continue;
      // The camera can be dereferenced here, because toScreen() only returns a point if there is
      // one.
      const auto hit = world_.service<Physics>().raycast(Camera::main(world_)->ray(*point));
      if (hit && hit->collider->object().isChildOf(object)) return point;
    }
  }
  return std::nullopt;
}

std::string ScreenReader::listTappableObjects() const {
  // The set sorts the names and drops duplicates, so many clones of one object appear once.
  std::set<std::string> names;
  const auto add = [&](const Object& object) {
    if (isInSight(object) && findTapPoint(object)) names.insert(object.name.substr(0, object.name.find("(Clone)")));
  };
  for (const Selectable* widget : world_.findAll<Selectable>()) add(widget->object());
  for (const Collider* thing : world_.findAll<Collider>()) add(thing->object());
  std::string list;
  for (const std::string& name : names) list += (list.empty() ? "" : ", ") + name;
  return list;
}

// The order matters: each check assumes that the earlier ones found nothing. `middle` has a value
// once the second is passed, and for a scene object this also means that there is a camera for the
// ray. Only the first match is described.
std::string ScreenReader::describeObstacle(const std::string& what) const {
  const Object* object = find(what);
  if (!object)
    return (findAll(what, true).empty() ? "there is no \"" + what + "\"" : "\"" + what + "\" is hidden") +
           "; touchable: " + listTappableObjects();
  const auto middle = centreOf(*object);
  if (!middle || !isInSight(*object)) return "\"" + what + "\" is out of sight";
  if (const auto hits = world_.service<UiSystem>().hitsAt(*middle); !hits.empty())
    return pathOf(*hits.front().object) + " covers \"" + what + "\"";
  if (!rectOf(*object)) {
    if (const auto hit = world_.service<Physics>().raycast(Camera::main(world_)->ray(*middle)))
      return pathOf(hit->collider->object()) + " is in front of \"" + what + "\"";
  }
  return "\"" + what + "\" can't be touched";
}

}  // namespace talvora
