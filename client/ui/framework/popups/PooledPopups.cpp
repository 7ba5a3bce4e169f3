#include "client/ui/framework/popups/PooledPopups.hpp"

#include <algorithm>

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

Object* PooledPopups::Open(const TypeData& type, SoundClip sound) {
  UIManager& ui = UIManager::Instance();
  Object* popup = ui.PopFromPool(type);
  if (!popup) return nullptr;
  std::erase_if(open_, [](const Ref<Object>& one) { return !one; });
  open_.emplace_back(*popup);
  ui.ActivateUI(*popup, UIShow::AsPopup(sound));
  return popup;
}

void PooledPopups::Close(Object& popup, SoundClip sound, UIAnimationType animation) {
  const auto giveBack = [this, &popup] {
    // One that wasn't opened here belongs to whoever made it.
    if (std::erase(open_, &popup) > 0) InstancePoolManager::Instance().Return(popup);
  };
  UIManager::Instance().DeactivateUI(popup, {.anim = animation, .onComplete = {popup, giveBack}, .sound = sound});
}

// A restart destroys them while they are open.
bool PooledPopups::IsAnyOpen() const {
  return std::ranges::any_of(open_, [](const Ref<Object>& popup) { return popup && !popup->isDestroyed(); });
}

}  // namespace talvora
