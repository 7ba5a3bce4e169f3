#pragma once

#include "engine/scene/World.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Gives access to the canvas in the map's world, which contains icons, gauges and name plates.
class MapUIManager : public Component {
 public:
  Ref<RectTransform> MapCanvasRectTransform;

  static MapUIManager* Instance();  // null outside a map

  // Adds an overlay to the canvas. Its world position doesn't change.
  void AttachUI(Object& overlay) const;

  void onCreated() override;

  DESCRIBE(FIELDS(MapCanvasRectTransform))
};

}  // namespace talvora
