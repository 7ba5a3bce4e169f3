/*
 * Slides the star bottle in or out, depending on whether it is full, whether a gain is pending,
 * and two flags. Refresh weighs these together whenever the bottle's experience changes, while
 * Hide and ShowIfFull set isAway_ as the main display leaves and returns.
 */
#include "client/ui/home/hud/UIMainStar.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/Gauges.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "client/ui/scenes/IWorldMap.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"

namespace talvora {

void UIMainStar::OnShown() {
  Listen(Self().OnChangeBottleExp, &UIMainStar::Refresh);
  Refresh();
}

void UIMainStar::SetAlwaysHidden(bool isMuted) {
  isMuted_ = isMuted;
  Refresh();
}

void UIMainStar::Refresh() {
  const PlayerState::Player& player = Self();
  TextPercent->setText(std::to_string(player.GetBottleExpPercent()) + "%");
  Full->setActive(player.IsBottleExpFull());
  // isAway_ holds back only a full bottle, while isMuted_ below also overrides a pending gain.
  const bool isDue = (player.IsBottleExpFull() && !isAway_) || IsGainPending(Currency::BottleExp);
  if (isDue && !isMuted_) return Slide->Show();
  Slide->Hide();
}

void UIMainStar::Hide() {
  isAway_ = true;
  Slide->Hide();
}

void UIMainStar::ShowIfFull() {
  isAway_ = false;
  // A bottle that isn't full is left as it is, so one that is visible for a pending gain doesn't
  // slide out.
  if (!isMuted_ && Self().IsBottleExpFull()) Slide->Show();
}

void UIMainStar::OnClickStar() {
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiButtonReaction);
  // In a village the tap never offers the trip home, even if there is no bottle building to focus.
  if (IVillage* village = IVillage::Current()) {
    const auto* bottle = Buildings().GetUniqueBuildingData(BuildingType::StarBottle);
    if (bottle) village->FocusBuilding(bottle->UniqueId);
    return;
  }
  const IWorldMap* map = IWorldMap::Current();
  if (!map || map->GetMode() != IWorldMap::Mode::Normal || !Self().IsBottleExpFull()) return;
  Popups::ShowAlertPopup(Popups::ButtonType::ConfirmCancel, TextOf("MYVILLAGE_STAR_FULL_RETURN_HOME"),
                         Popups::IfConfirmed(NoOwner, [] { Destinations::DriveHome(); }));
}

}  // namespace talvora
