/*
 * Registers the component as a service of its world on creation, which is where Instance looks for
 * the current one.
 */
#include "client/world/stage/MapUIManager.hpp"

namespace talvora {

MapUIManager* MapUIManager::Instance() { return World::current().service<Ref<MapUIManager>>().get(); }

void MapUIManager::onCreated() { world().service<Ref<MapUIManager>>() = this; }

void MapUIManager::AttachUI(Object& overlay) const {
  overlay.setParent(MapCanvasRectTransform ? &MapCanvasRectTransform->object() : nullptr);
}

}  // namespace talvora
