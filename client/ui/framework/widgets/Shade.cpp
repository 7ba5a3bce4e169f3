/*
 * Keeps a list of the enabled shades in each world, which Shade::IsCovered compares with an
 * object's place in the tree. FadesUnderShade asks this in every late update and moves its opacity
 * towards the answer.
 */
#include "client/ui/framework/widgets/Shade.hpp"

#include <algorithm>
#include <vector>

#include "engine/scene/World.hpp"
#include "engine/ui/CanvasGroup.hpp"

namespace talvora {
namespace {

struct ActiveShades {
  std::vector<const Object*> all;
};

// True if `object` is drawn in front of `other`. False if either contains the other.
bool IsDrawnLater(const Object& object, const Object& other) {
  // Climbs to the branch of `other` whose parent also contains `object`. The object is then in
  // front if one of that branch's later siblings contains it.
  const Object* part = &other;
  while (part->parent() && !object.isChildOf(*part->parent())) part = part->parent();
  // Without a common ancestor, the drawing order can't be compared.
  if (!part->parent()) return false;
  const auto& siblings = part->parent()->children();
  return std::any_of(std::ranges::find(siblings, part) + 1, siblings.end(),
                     [&](const Object* sibling) { return object.isChildOf(*sibling); });
}

}  // namespace

bool Shade::IsCovered(const Object& object) {
  return std::ranges::any_of(object.world().service<ActiveShades>().all,
                             [&](const Object* shade) { return IsDrawnLater(*shade, object); });
}

void Shade::onEnabled() { world().service<ActiveShades>().all.push_back(&object()); }
void Shade::onDisabled() { std::erase(world().service<ActiveShades>().all, &object()); }

void FadesUnderShade::onLateUpdate() {
  constexpr float PerSecond = 6;
  auto* group = object().get<CanvasGroup>();
  if (!group) return;
  const float goal = Shade::IsCovered(object()) ? 0 : 1, now = group->opacity();
  const float step = world().time().unscaledDelta * PerSecond;
  // The clamp prevents overshooting the goal. A full fade takes 1/6 s; a frame of 0.02 s changes
  // the opacity by at most 0.12.
  if (now != goal) group->setOpacity(now + std::clamp(goal - now, -step, step));
}

}  // namespace talvora
