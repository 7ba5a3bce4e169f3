/*
 * Keeps its clones between calls and makes more only when a list outgrows them. After 5 entries, a
 * list of 3 hides the last two.
 */
#include "client/ui/training/common/RepeatedViews.hpp"

#include "engine/scene/World.hpp"

namespace talvora {

void RepeatedViews::Show(std::size_t count, const std::function<void(int, Object&)>& fill) {
  while (views_.size() < count) {
    Object& view = world().clone(*Pattern, &object());
    view.name = Pattern->name;
    views_.emplace_back(view);
  }
  for (std::size_t i = 0; i < views_.size(); ++i) {
    views_[i]->setActive(i < count);
    if (i < count) fill(static_cast<int>(i), *views_[i]);
  }
}

}  // namespace talvora
