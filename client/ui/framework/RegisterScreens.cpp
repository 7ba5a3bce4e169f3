#include "client/ui/framework/RegisterScreens.hpp"

#include "client/ui/framework/UIManager.hpp"
#include "client/ui/framework/UINetwork.hpp"
#include "client/ui/framework/UINetworkError.hpp"

namespace talvora {

void RegisterFrameworkScreens() {
  UIManager::RegisterScreen<UINetwork>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UINetworkError>(UIManager::Layer::Loading);
}

}  // namespace talvora
