#include "client/ui/framework/RegisterScreens.hpp"

#include "client/ui/framework/UIExitPopup.hpp"
#include "client/ui/framework/UIManager.hpp"
#include "client/ui/framework/UINetwork.hpp"
#include "client/ui/framework/UINetworkError.hpp"
#include "client/ui/framework/UIPopupMessage.hpp"

namespace talvora {

void RegisterFrameworkScreens() {
  UIManager::RegisterScreen<UINetwork>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UINetworkError>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UIPopupMessage>(UIManager::Layer::Popup);
  UIManager::RegisterScreen<UIExitPopup>(UIManager::Layer::Loading);
}

}  // namespace talvora
