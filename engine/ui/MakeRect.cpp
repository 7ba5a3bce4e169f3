/*
 * Builds the bare object that UI widgets start from; `size` becomes the size delta, on top of any
 * stretch between the anchors.
 */
#include "engine/ui/MakeRect.hpp"

namespace talvora {

RectTransform& makeRect(Object& parent, std::string name, Vec2 size) {
  Object& object = parent.world().create(std::move(name), &parent);
  object.layer = parent.layer;
  auto& rect = object.add<RectTransform>();
  rect.setSizeDelta(size);
  return rect;
}

}  // namespace talvora
