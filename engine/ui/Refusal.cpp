/*
 * Writes refusals to the debug log. The overload for a touched object builds the action from its
 * path and the reason from the pointer's position, then hands both to the other, which adds the
 * time.
 */
#include "engine/ui/Refusal.hpp"

#include "engine/base/Format.hpp"
#include "engine/base/Log.hpp"
#include "engine/input/Input.hpp"
#include "engine/ui/Canvas.hpp"

namespace talvora {
namespace {

// Returns the object's path, such as "UIMapSelect/ButtonGem". Play-throughs find objects by this path.
std::string pathOf(const Object& object) {
  const auto isLayer = [](const Object& one) { return !one.parent() || one.parent()->get<Canvas>(); };
  // Climbs until the parent is a layer: a root or a direct child of a canvas.
  // Canvas/Popups/UIMapSelect/Panel/ButtonGem gives "UIMapSelect/ButtonGem".
  const Object* screen = &object;
  while (screen->parent() && !isLayer(*screen->parent())) screen = screen->parent();
  return screen == &object ? object.name : screen->name + "/" + object.name;
}

}  // namespace

void Refusal::log(std::string_view action, std::string_view reason) {
  if (!Log::isEnabled(LogLevel::Debug)) return;
  const double now = World::current().time().unscaledNow;
  Log::debug(formatText("refused: {0}: {1}, after {2:0.00} s", action, reason, now));
}

void Refusal::log(const Object& touched, std::string_view reason) {
  // Tested here too, so that no path or text is built in vain.
  if (!Log::isEnabled(LogLevel::Debug)) return;
  const Vec2 point = Input::current().pointer();
  log("tap on " + pathOf(touched), formatText("{0}, at {1:0},{2:0}", reason, point.x, point.y));
}

}  // namespace talvora
