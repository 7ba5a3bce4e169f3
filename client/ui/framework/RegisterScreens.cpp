#include "client/ui/framework/RegisterScreens.hpp"

#include "client/ui/framework/CoverParent.hpp"
#include "client/ui/framework/InfiniteScroll.hpp"
#include "client/ui/framework/InfiniteScrollEx.hpp"
#include "client/ui/framework/UICommonMessage.hpp"
#include "client/ui/framework/UICommonPopup.hpp"
#include "client/ui/framework/UIExitPopup.hpp"
#include "client/ui/framework/UIManager.hpp"
#include "client/ui/framework/UINetwork.hpp"
#include "client/ui/framework/UINetworkError.hpp"
#include "client/ui/framework/UIPopupMessage.hpp"
#include "client/ui/framework/UIToolTipController.hpp"

namespace talvora {

void RegisterFrameworkScreens() {
  TypeTable::add<ButtonExtension>();
  TypeTable::add<CoverParent>();
  TypeTable::add<InfiniteScroll>();
  TypeTable::add<InfiniteScrollEx>();
  TypeTable::add<UIToolTipController>();
  UIManager::RegisterScreen<UIToolTip>(UIManager::Layer::Popup);
  UIManager::RegisterScreen<UICommonPopup>(UIManager::Layer::Popup);
  UIManager::RegisterScreen<UICommonMessage>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UICommonMessage02>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UICommonMessage03>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UINetwork>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UINetworkError>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UIPopupMessage>(UIManager::Layer::Popup);
  UIManager::RegisterScreen<UIExitPopup>(UIManager::Layer::Loading);
}

}  // namespace talvora
