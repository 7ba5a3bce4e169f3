#include "client/ui/framework/core/BackButtonManager.hpp"

#include <algorithm>
#include <ranges>

#include "client/foundation/GameLayers.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/UIExitPopup.hpp"
#include "client/ui/framework/popups/UINetwork.hpp"
#include "engine/input/Input.hpp"
#include "engine/ui/widgets/DropDown.hpp"

namespace talvora {
namespace {

// True while a request is pending, because its response may open a screen over the exit popup. Always false in the
// launcher, where the player must always be able to quit.
bool IsScreenPending() {
  return UINetwork::Shown() && !UIManager::Instance().IsUiActive("UINetworkError") &&
         World::current().activeScene() != "Launcher";
}

// Closes the open drop-down list. Returns false if there is none.
bool CloseOpenDropDown() {
  const std::vector<DropDown*> all = World::current().findAll<DropDown>();
  const auto open = std::ranges::find_if(all, &DropDown::isOpen);
  if (open != all.end()) (*open)->close();
  return open != all.end();
}

}  // namespace

void BackButtonManager::Pop(const Action<>& onClick) {
  const auto found = std::ranges::find(handlers_, onClick, &Handler::OnClick);
  if (found != handlers_.end()) handlers_.erase(found);
}

int BackButtonManager::LayerOf(const Handler& handler) {
  int layer = 0;
  for (const Object* object = handler.Button.get(); object; object = object->parent()) {
    if (object->layer >= GameLayers::FirstScreen) layer = object->layer;  // the outermost parent determines the layer
  }
  // Buttons on Layer::World are drawn behind all screens, but the back key treats them like those on Layer::Main.
  return std::max(layer, GameLayers::FirstScreen + static_cast<int>(Layer::Main));
}

void BackButtonManager::onUpdate() {
  const Input& input = Input::current();
  if (input.touchCount() > 0 || !isActive_ || !input.pressed(Key::Escape)) return;
  if (UIManager::Instance().IsInputBlocked() || CloseOpenDropDown()) return;
  const UIExitPopup* popup = UIManager::Instance().FindUI<UIExitPopup>();
  const bool shown = popup && popup->object().isActive();
  std::erase_if(handlers_, [](const Handler& handler) { return !handler.OnClick; });
  if (IsBackButtonLock && shown) {
    if (popup->IsAnimationCompleted()) UIExitPopup::Hide();
  } else if (!IsBackButtonLock && !handlers_.empty()) {
    const Action<> onClick = std::ranges::max_element(handlers_ | std::views::reverse, {}, LayerOf)->OnClick;
    onClick();
  } else if (!shown && !IsScreenPending()) {
    UIExitPopup::Show();
  }
}

}  // namespace talvora
