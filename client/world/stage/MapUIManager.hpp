#pragma once

#include "engine/scene/World.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Gives access to the canvas in the map's world, which contains the icons, gauges and name plates.
class MapUIManager : public Component {
 public:
  Ref<RectTransform> MapCanvasRectTransform;

  static MapUIManager* Instance();  // null outside a map

  // Adds an object to the canvas without changing its world position.
  void AttachUI(Object& overlay) const;

  void onCreated() override;

  DESCRIBE(FIELDS(MapCanvasRectTransform))
};

}  // namespace talvora
