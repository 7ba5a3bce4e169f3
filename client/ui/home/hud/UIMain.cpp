/*
 * Controls two separate states of the main display: which parts are active, and whether its groups
 * are slid in. SetMode stores the mode, slides the groups in and then activates the mode's parts.
 * Show and Hide only slide, and take the state of RightTop as that of the whole display. Calls
 * that show or hide something on the map's panel go through ShownWorldPanel, which gives null
 * outside Mode::World. Reward flights try a visible goods icon first and then GetUITransform,
 * whose answer can depend on the mode.
 */
#include "client/ui/home/hud/UIMain.hpp"

#include "client/events/EventActionTarget.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/home/hud/panels/UIPlayerGoods.hpp"
#include "client/ui/home/levelup/UIUserLevelUp.hpp"
#include "client/ui/scenes/ICartScreens.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "client/ui/scenes/ways/DisplayScreens.hpp"
#include "engine/anim/Animator.hpp"

namespace talvora {
namespace {

constexpr float PortraitWidth = 104;

void OpenCartInventory(ICartScreens::InventoryType type) {
  if (const auto* cart = Carts().GetCart()) ICartScreens::Required().OpenCartInventory(cart->Id, type);
}

}  // namespace

void UIMain::onCreated() {
  RightTop->OnSlideEnd = {this, &UIMain::AnimationEndCallback};
  PlayerRecords().OnLevelUp.Add({this, [](std::int32_t level) { UIUserLevelUp::Announce(level); }});
  GameControl::Instance().Starting.Add({this, [] { UIUserLevelUp::ShowNextWaitingLevel(); }});
  // Looks the display up for each flight instead of capturing it, so a flight without a display
  // gets null.
  RewardFlights::Instance().TargetOf = [](RewardType type, std::int32_t id) {
    if (Object* icon = UIPlayerGoods::FindVisibleIcon(ExpandMethods::ConvertCurrency(type))) return icon;
    const UIMain* display = Shown();
    return display ? display->GetUITransform(type, id) : nullptr;
  };
}

void UIMain::SetMode(Mode mode) {
  // Must be stored before Show(), which reaches the map's panel only if mode_ is already World.
  mode_ = mode;
  Show();
  // Show() does nothing if the main display is already visible, but the map's panel may still be hidden.
  if (IMainWorldPanel* panel = ShownWorldPanel()) panel->Show();
  // Mode::None leaves the parts as they are. HideImmediately is what switches them off, and it
  // keeps mode_ so that ShowImmediately can restore them.
  if (mode == Mode::None) return;

  ShowPartsOf(mode);
  if (mode == Mode::Battle) return;
  const bool isOwn = mode != Mode::MyVillageFriend;
  // On the map the portrait is hidden, so the profile moves left by its width, to x = -104. In the
  // villages it returns to 0.
  rectOf(Profile->object())->setAnchoredPosition(Vec2(mode == Mode::World ? -PortraitWidth : 0, 0));
  Profile->ProfileImage->object().setActive(mode != Mode::World);
  isOwn ? Profile->ShowPlayer() : Profile->ShowFriend();
  Menu->Building->setActive(mode != Mode::World);
  Star->SetAlwaysHidden(!isOwn);
}

// Shows only those parts of the display that belong to the mode. Mode::None has no parts.
void UIMain::ShowPartsOf(Mode mode) {
  // In Battle only isAny is true, so RightTop, LeftBottom and Star are the only active entries of
  // the table. World also sets isOwn, which adds the profile, goods, menu and buffs, and isMap,
  // which adds the map's panel.
  const bool isHome = mode == Mode::MyVillage, isVisit = mode == Mode::MyVillageFriend, isMap = mode == Mode::World;
  const bool isOwn = isHome || isMap, isAny = mode != Mode::None;
  const std::pair<Object*, bool> parts[]{
      {&RightTop->object(), isAny},
      {&LeftBottom->object(), isAny},
      {&Star->object(), isAny},
      {&Profile->object(), isOwn || isVisit},
      {&Goods->object(), isOwn},
      {&Left->object(), isOwn},
      {&Menu->object(), isOwn},
      {Buffs.get(), isOwn},
      {&MyVillage->object(), isHome},
      {WorldPanel.get(), isMap},
      {&FriendVillage->object(), false},  // off and on again, because it reads the village's owner in OnShown
      {&FriendVillage->object(), isVisit},
  };
  // Must keep the table's order, because the second entry for FriendVillage has to win over the
  // first.
  for (const auto& [part, isShown] : parts) part->setActive(isShown);
  SetActiveUiMainEvent(isOwn);
}

void UIMain::Show() {
  if (IsShow()) return;
  Profile->Show();
  Goods->Show();
  for (const auto& group : {Left, LeftBottom, RightTop, Events}) group->Show();
  // Also ends the star's away state, which Hide() began. Without this call, a full bottle alone
  // would no longer bring the star back.
  Star->ShowIfFull();
  if (IMainWorldPanel* panel = ShownWorldPanel()) panel->Show();
}

void UIMain::Hide() {
  if (!IsShow()) return;
  Profile->Hide();
  Goods->Hide();
  for (const auto& group : {Left, LeftBottom, RightTop, Events}) group->Hide();
  Star->Hide();
  if (IMainWorldPanel* panel = ShownWorldPanel()) panel->Hide();
}

bool UIMain::IsAnimatorInitialized() const { return RightTop->object().get<Animator>()->isInitialized(); }

// Reports the end of RightTop's slide to the event target, if there is one. IsShow() reads the
// same group, so the target gets Enabled after sliding in and Disabled after sliding out.
void UIMain::AnimationEndCallback() {
  auto* target = object().get<EventActionTarget>();
  if (!target) return;
  target->Reset();
  target->Set(IsShow() ? EventActionTarget::Enabled : EventActionTarget::Disabled);
}

void UIMain::SetActiveUiMainEvent(bool isActive) { Events->object().setActive(isActive && !Game().IsReviewMode); }

IMainWorldPanel* UIMain::ShownWorldPanel() const {
  return mode_ == Mode::World ? WorldPanel->get<IMainWorldPanel>() : nullptr;
}

void UIMain::ShowMinimapButton() {
  if (IMainWorldPanel* panel = ShownWorldPanel()) panel->ShowMinimapButton();
}

void UIMain::HideMinimapButton() {
  if (IMainWorldPanel* panel = ShownWorldPanel()) panel->HideMinimapButton();
}

// During a visit the menu is inactive and the friend's panel takes its place, so the width comes
// from there.
float UIMain::GetLeftBottomWidth() const {
  return mode_ == Mode::MyVillageFriend ? FriendVillage->GetLeftBottomWidth() : rectOf(Menu->object())->width();
}

Object* UIMain::GetUITransform(RewardType type, std::int32_t itemId) const {
  const bool isHome = mode_ == Mode::MyVillage;
  switch (type) {
    case RewardType::Gem:
      return Goods->ObjectGem.get();
    case RewardType::Gold:
      return Goods->ObjectGold.get();
    case RewardType::Item:
      return FlightTargetOfItem(itemId);
    case RewardType::BottleExp:
      return isHome ? Profile->ImageExp.get() : &Star->object();
    case RewardType::Buff:
    case RewardType::FriendPoint:
    case RewardType::Exp:
      return Profile->ImageExp.get();
    case RewardType::Unit:
      return isHome ? MyVillage->Bird->DropPosition.get() : FlightTargetInCart(IMainWorldPanel::Cargo::Unit);
    case RewardType::Piggy:
      return isHome ? MyVillage->Piggy->DropPosition.get() : FlightTargetInCart(IMainWorldPanel::Cargo::Gain);
    default:
      return &Goods->object();
  }
}

Object* UIMain::FlightTargetOfItem(std::int32_t itemId) const {
  const auto item = ItemRows().GetItem(itemId);
  const bool isTicket = item && item->GetSort() == ItemSort::Disposable && item->GetGroupId() == ItemGroupKind::Ticket;
  // Below this line `item` is set: a ticket has a row, and an item without one has left for the
  // cart. Tickets go to the store button in every mode, while other items are sorted by kind only
  // in the player's own village.
  if (!isTicket && (!item || mode_ != Mode::MyVillage)) return FlightTargetInCart(IMainWorldPanel::Cargo::Gain);
  if (item->GetSort() == ItemSort::Disposable) return Menu->ButtonStore.get();
  return (item->GetSort() == ItemSort::Material ? MyVillage->Material : MyVillage->Product)->DropPosition.get();
}

// Unlike ShownWorldPanel, this ignores the mode, so an item without a row can get a cart counter
// even in the village.
Object* UIMain::FlightTargetInCart(IMainWorldPanel::Cargo cargo) const {
  const auto* panel = WorldPanel->get<IMainWorldPanel>();
  return panel ? panel->DropPosition(cargo) : nullptr;
}

void UIMain::OnClickSetting() { Destinations::Open("UIOption"); }
void UIMain::OnClickMovie() { Destinations::Open("UIMovie"); }

void UIMain::OnClickChat() {
  UIShow show = Destinations::SlideInFromAbove();
  show.onComplete = [](const UIAnimationMark& mark) {
    if (auto* chat = UIManager::Instance().FindUIAs<IChatScreen>("UIChat")) chat->OnCompleteActiveAnimation(mark);
  };
  Destinations::Open("UIChat", show);
}

void UIMain::OnClickBuilding() {
  // If the store doesn't open, the menu and the village panel must stay, since ReturnBuilding is
  // called only when it closes. Switching them off here leaves mode_ alone, from which
  // ReturnBuilding restores them.
  if (!Destinations::Open("UIStoreBuilding", {.anim = UIAnimationType::SlideUpNormal})) return;
  Menu->object().setActive(false);
  MyVillage->object().setActive(false);
}

void UIMain::OnClickCartInventoryBirdAndPiggy() { OpenCartInventory(ICartScreens::InventoryType::BirdAndPiggy); }
void UIMain::OnClickCartInventoryItemAndBabyPiggy() {
  OpenCartInventory(ICartScreens::InventoryType::ItemAndBabyPiggy);
}

}  // namespace talvora
