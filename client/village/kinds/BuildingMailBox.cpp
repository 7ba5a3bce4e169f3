/*
 * Decides whether a visitor can open the mailbox. InitFriendVillage() stores the answer in
 * isOnClickFocus_, which controls the sign and is checked again at each tap.
 */
#include "client/village/kinds/BuildingMailBox.hpp"

#include "client/state/social/FriendState.hpp"
#include "client/ui/home/overlays/UIExclamation.hpp"
#include "client/village/map/Overlays.hpp"

namespace talvora {

void BuildingMailBox::InitMyVillage() {
  BuildingWithScreen::InitMyVillage();
  ExclamationBoard->setActive(false);
}

void BuildingMailBox::InitFriendVillage() {
  isOnClickFocus_ = Friends().FriendTownDecoData().UserId != ClosedOwnerId;
  ExclamationBoard->setActive(isOnClickFocus_);
  if (isOnClickFocus_)
    ExclamationBoard->get<UIExclamation>()->Init(Village::Overlays::IconNameOf(object()),
                                                 {this, [this] { OnClick(Vec2(0)); }});
}

void BuildingMailBox::OnClickFriendVillage(Vec2 position) {
  // Returns before the base class reacts, so a closed mailbox ignores the tap completely.
  if (!isOnClickFocus_) return;
  VillageBuilding::OnClickFriendVillage(position);
  hasOpened_ = OpenScreen();
}

}  // namespace talvora
