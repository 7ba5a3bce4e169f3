/*
 * Makes the component types and screens of the UI framework known. Plain components go to
 * TypeTable in one call, then each screen goes to UIManager together with its layer. The code
 * keeps no state of its own, so everything it sets up lives in those two places.
 */
#include "client/ui/framework/RegisterScreens.hpp"

#include "client/ui/framework/CoverParent.hpp"
#include "client/ui/framework/InfiniteScroll.hpp"
#include "client/ui/framework/InfiniteScrollEx.hpp"
#include "client/ui/framework/ScrollRectDrag.hpp"
#include "client/ui/framework/ScrollSnap.hpp"
#include "client/ui/framework/UIAdditive.hpp"
#include "client/ui/framework/UIBlock.hpp"
#include "client/ui/framework/UIButtonDisable.hpp"
#include "client/ui/framework/UIButtonHelp.hpp"
#include "client/ui/framework/UICommonMessage.hpp"
#include "client/ui/framework/UICommonPopup.hpp"
#include "client/ui/framework/UICommonRewardPopup.hpp"
#include "client/ui/framework/UIDragHandler.hpp"
#include "client/ui/framework/UIExitPopup.hpp"
#include "client/ui/framework/UIImageButton.hpp"
#include "client/ui/framework/UIItem.hpp"
#include "client/ui/framework/UIManager.hpp"
#include "client/ui/framework/UINetwork.hpp"
#include "client/ui/framework/UINetworkError.hpp"
#include "client/ui/framework/UINotEnough.hpp"
#include "client/ui/framework/UIPopupMessage.hpp"
#include "client/ui/framework/UIToolTipController.hpp"
#include "client/ui/framework/UITouchEffect.hpp"

namespace talvora {
namespace {

// The fold over the comma calls add once per type, from left to right: AddTypes<UIBlock, UIItem>()
// adds UIBlock, then UIItem.
template <class... Types>
void AddTypes() {
  (TypeTable::add<Types>(), ...);
}

}  // namespace

void RegisterFrameworkScreens() {
  // These types are given no layer here, and that includes UICommonRewardPopup despite its name.
  AddTypes<ButtonExtension, CoverParent, InfiniteScroll, InfiniteScrollEx, ScrollRectDrag, ScrollSnap, UIAdditive,
           UIBlock, UIButtonDisable, UIButtonHelp, UIDragHandler, UIImageButton, UITouchEffect, UIToolTipController,
           UIItem, UICommonRewardPopup>();
  UIManager::RegisterScreen<UIToolTip>(UIManager::Layer::Popup);
  UIManager::RegisterScreen<UINotEnough>(UIManager::Layer::Popup);
  UIManager::RegisterScreen<UICommonPopup>(UIManager::Layer::Popup);
  // The three message classes are separate types, so each needs its own registration.
  UIManager::RegisterScreen<UICommonMessage>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UICommonMessage02>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UICommonMessage03>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UINetwork>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UINetworkError>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UIPopupMessage>(UIManager::Layer::Popup);
  // Goes on the Loading layer, unlike UICommonPopup and UIPopupMessage, which go on Popup.
  UIManager::RegisterScreen<UIExitPopup>(UIManager::Layer::Loading);
}

}  // namespace talvora
