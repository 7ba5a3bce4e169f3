#pragma once

#include "engine/scene/World.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Holds the canvas that stands in the map, for icons, gauges and name plates.
class MapUIManager : public Component {
 public:
  Ref<RectTransform> MapCanvasRectTransform;

  static MapUIManager* Instance();  // null outside a map

  // The overlay keeps its place in the world.
  void AttachUI(Object& overlay) const;

  void onCreated() override;

  DESCRIBE(FIELDS(MapCanvasRectTransform))
};

}  // namespace talvora
