/*
 * Takes popups from the instance pool, activates them, and finds open ones by searching the popup
 * layer, so no separate count has to be kept.
 */
#include "client/ui/framework/popups/PooledPopups.hpp"

#include <algorithm>

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

Object* PooledPopups::Open(const TypeData& type, SoundClip sound) {
  UIManager& ui = UIManager::Instance();
  Object* popup = ui.PopFromPool(type);
  if (popup) ui.ActivateUI(*popup, UIShow::AsPopup(sound));
  return popup;
}

bool PooledPopups::IsAnyOpen() {
  // Screens in the layer that don't come from the pool aren't counted.
  const auto isOpen = [](const Object* object) {
    return object->get<ScreenBase>() && !object->isDestroyed() &&
           InstancePoolManager::Instance().IsManagedInstance(*object);
  };
  return std::ranges::any_of(UIManager::Instance().LayerRect(Layer::Popup).object().children(), isOpen);
}

}  // namespace talvora
