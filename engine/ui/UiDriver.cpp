#include "engine/ui/UiDriver.hpp"

#include "engine/ui/widgets/Text.hpp"

namespace talvora {
namespace {

Object* showing(const Object& object, std::string_view text) {
  if (!object.isActive()) return nullptr;
  const auto* label = object.get<Text>();
  if (label && label->text() == text) return const_cast<Object*>(&object);
  for (const Object* child : object.children()) {
    if (Object* found = showing(*child, text)) return found;
  }
  return nullptr;
}

}  // namespace

UiDriver::UiDriver(World& world, std::function<void()> frame) : world_(world), frame_(std::move(frame)) {}

Object* UiDriver::find(std::string_view what) const {
  if (Object* named = world_.find(what)) return named;
  for (const Object* root : world_.roots()) {
    if (Object* found = showing(*root, what)) return found;
  }
  return nullptr;
}

Vec2 UiDriver::centre(const Object& object) const {
  const RectTransform* rect = rectOf(object);
  return rect ? rect->toScreen(rect->rect().centre()) : Vec2(0);
}

Object* UiDriver::findReachable(std::string_view what) const {
  Object* object = find(what);
  if (!object || !rectOf(*object)) {
    Log::warning("there is no \"", what, "\" to be touched");
    return nullptr;
  }
  world_.service<UiSystem>().layout();
  const std::vector<UiHit> hits = world_.service<UiSystem>().hitsAt(centre(*object));
  const Object* top = hits.empty() ? nullptr : hits.front().object.get();
  if (top && (top->isChildOf(*object) || object->isChildOf(*top))) return object;
  Log::warning("\"", what,
               "\" can't be touched: ", top ? "\"" + top->name + "\" lies over it" : "nothing takes the touch");
  return nullptr;
}

bool UiDriver::tap(std::string_view what) {
  Object* object = findReachable(what);
  if (!object) return false;
  tapAt(centre(*object));
  return true;
}

bool UiDriver::drag(std::string_view what, Vec2 pixels, int frames) {
  Object* object = findReachable(what);
  if (!object) return false;
  dragAt(centre(*object), pixels, frames);
  return true;
}

bool UiDriver::type(std::string_view field, std::string_view text) {
  if (!tap(field)) return false;
  send({.kind = WindowEvent::Kind::Text, .text = std::string(text)});
  return true;
}

void UiDriver::tapAt(Vec2 point) {
  press(point);
  release(point);
}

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
