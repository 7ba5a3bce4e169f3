/*
 * Resizes the picture in each late update, so it follows changes of its parent and its sprite.
 */
#include "client/ui/framework/widgets/CoverParent.hpp"

#include <algorithm>

#include "engine/ui/widgets/Image.hpp"

namespace talvora {

void CoverParent::onLateUpdate() {
  RectTransform* rect = rectOf(object());
  const RectTransform* parent = rect->parentRect();
  const Image* image = object().get<Image>();
  if (!parent || !image || !image->sprite()) return;
  const Vec2 shape = image->sprite().size(), factors = parent->size() / shape;
  // A 100x50 sprite in a 200x200 parent has factors 2 and 4, and becomes 400x200.
  rect->setSize(shape * std::max(factors.x, factors.y));
}

}  // namespace talvora
