/*
 * Makes the framework's component types and screens known in a single function. Components are
 * added to TypeTable, and screens are handed to UIManager with the layer they belong to. Other
 * framework code refers to some of these screens by type or by name, as BackButtonManager does
 * with the exit popup and the network screens.
 */
#include "client/ui/framework/core/RegisterScreens.hpp"

#include "client/ui/framework/core/UIAdditive.hpp"
#include "client/ui/framework/core/UIBlock.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/UICommonMessage.hpp"
#include "client/ui/framework/popups/UICommonPopup.hpp"
#include "client/ui/framework/popups/UIExitPopup.hpp"
#include "client/ui/framework/popups/UINetwork.hpp"
#include "client/ui/framework/popups/UINetworkError.hpp"
#include "client/ui/framework/popups/UINotEnough.hpp"
#include "client/ui/framework/popups/UIPopupMessage.hpp"
#include "client/ui/framework/rewards/UICommonRewardPopup.hpp"
#include "client/ui/framework/rewards/UIItem.hpp"
#include "client/ui/framework/widgets/CoverParent.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "client/ui/framework/widgets/InfiniteScrollEx.hpp"
#include "client/ui/framework/widgets/ScrollRectDrag.hpp"
#include "client/ui/framework/widgets/ScrollSnap.hpp"
#include "client/ui/framework/widgets/UIButtonDisable.hpp"
#include "client/ui/framework/widgets/UIButtonHelp.hpp"
#include "client/ui/framework/widgets/UIDragHandler.hpp"
#include "client/ui/framework/widgets/UIImageButton.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "client/ui/framework/widgets/UITouchEffect.hpp"

namespace talvora {
namespace {

// Expands to one add call per type, in the order of the list, so a further component only needs
// its name added there.
template <class... Types>
void AddTypes() {
  (TypeTable::add<Types>(), ...);
}

}  // namespace

void RegisterFrameworkScreens() {
  // None of these types is given a layer here, not even UICommonRewardPopup.
  AddTypes<ButtonExtension, CoverParent, InfiniteScroll, InfiniteScrollEx, ScrollRectDrag, ScrollSnap, UIAdditive,
           UIBlock, UIButtonDisable, UIButtonHelp, UIDragHandler, UIImageButton, UITouchEffect, UIToolTipController,
           UIItem, UICommonRewardPopup>();
  UIManager::RegisterScreen<UIToolTip>(UIManager::Layer::Popup);
  UIManager::RegisterScreen<UINotEnough>(UIManager::Layer::Popup);
  UIManager::RegisterScreen<UICommonPopup>(UIManager::Layer::Popup);
  // Each message class is a type of its own and is registered separately, though all three share a
  // layer.
  UIManager::RegisterScreen<UICommonMessage>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UICommonMessage02>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UICommonMessage03>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UINetwork>(UIManager::Layer::Loading);
  // BackButtonManager looks this screen up by the string "UINetworkError", so renaming the class
  // means changing that string as well.
  UIManager::RegisterScreen<UINetworkError>(UIManager::Layer::Loading);
  UIManager::RegisterScreen<UIPopupMessage>(UIManager::Layer::Popup);
  // BackButtonManager opens this popup when the back key finds no close button to click and no
  // request is pending.
  UIManager::RegisterScreen<UIExitPopup>(UIManager::Layer::Loading);
}

}  // namespace talvora
