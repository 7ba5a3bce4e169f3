/*
 * Leads the player from a tap on a cloud to clearing it. The tap is checked first, and then either
 * ends silently, shows a refusal, points to an earlier cloud or opens the unlock window. While
 * that window is open, the cloud is highlighted, the main display is hidden and selectedBushId_
 * tells the window's callbacks which cloud is meant. Both callbacks undo the highlight and the
 * hiding, and confirming then attempts the actual clearing.
 */
#include "client/world/scene/input/CloudPrompt.hpp"

#include "client/actions/map/Clouds.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/overlays/UIUnlockBush.hpp"
#include "client/ui/scenes/IPlayerCart.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/world/scene/MapBushes.hpp"
#include "engine/base/Format.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

// The rewards for clearing a cloud appear this far above the lower edge of the screen, in pixels.
constexpr float HeightOfRewards = 20;

void ShowRefusal(const Verdict& verdict) {
  using Popups::ButtonType;
  if (verdict.Why == Verdict::Reason::PlayerLevel)
    Popups::ShowAlertPopup(ButtonType::Confirm, formatText(TextOf("WORLD_BUSH_UNLOCK_LEVEL"), verdict.Amount));
  else if (verdict.Why == Verdict::Reason::CartRoom)
    Popups::ShowAlertPopup(ButtonType::Confirm, TextOf("WORLD_BUSH_INVENTORY_FULL"));
  else
    Shortages::Instance().Tell(verdict);
}

// Does nothing while there is no current cart.
void SetMainDisplayHidden(bool isHidden) {
  if (IPlayerCart* cart = IPlayerCart::Current()) cart->SetSkipUIMainShowHide(isHidden);
}

}  // namespace

void CloudPrompt::OnClickBush(std::int32_t bushId) {
  const Verdict verdict = Actions::CanClearCloud(bushId);
  switch (verdict.Why) {
    case Verdict::Reason::Unknown:
    case Verdict::Reason::WrongState:
      return;
    case Verdict::Reason::PlayerLevel:
      return ShowRefusal(verdict);
    case Verdict::Reason::BushBefore:
      return Popups::ShowCommonPopup(Popups::ButtonType::ConfirmCancel,
                                     TextOf("WORLD_BUSH_UNLOCK_MESSAGE_BEFORE_CONFIRM"),
                                     Popups::IfConfirmed(this, [this, before = verdict.Id] {
                                       MapBushes::FocusBush(before);
                                       SelectBush(before);
                                     }));
    // Reasons without a case of their own, such as a lack of cart room, still open the window. The
    // player is told about them only if clearing fails after the confirmation.
    default:
      SelectBush(bushId);
  }
}

void CloudPrompt::SelectBush(std::int32_t bushId) {
  const auto row = VillageRows().GetBushData(bushId);
  // An unknown cloud leaves the previous selection and the display untouched.
  if (!row) return;
  selectedBushId_ = bushId;
  MapBushes::HighlightBush(bushId);
  UIUnlockBush::Open({.dim = UIDimType::Invisible})
      .Init("WORLD_BUSH_UNLOCK_MESSAGE", row->BushUnlockResources, row->BushUnlockPrice, bushId,
            {this, &CloudPrompt::CallbackClickOpenBush}, {this, &CloudPrompt::CallbackCancelOpenBush});
  SoundManager::Instance().PlayOnce(SoundClip::EffectMyvilWorldBushReaction);
  SetMainDisplayHidden(true);
}

void CloudPrompt::CallbackCancelOpenBush() {
  SetMainDisplayHidden(false);
  MapBushes::NormalizeBush(selectedBushId_);
}

void CloudPrompt::CallbackClickOpenBush() {
  // Restore the display and the cloud first, so that a refusal below doesn't leave them hidden or
  // highlighted.
  CallbackCancelOpenBush();
  const ActionResult done = Actions::ClearCloud(selectedBushId_);
  // The check at the tap doesn't settle the matter, so the result of the action decides. Nothing
  // is cleared on the map if it fails.
  if (!done) return ShowRefusal(done);
  const Camera& camera = world().service<UiSystem>().camera();
  const float middle = world().service<Viewport>().size.x / 2;
  // Turns a screen point into the world position where the rewards start. On a screen 1280 pixels
  // wide, that point is (640, 20), at the camera's nearest depth.
  RewardFlights::Instance().Fly(done.Gained, camera.fromScreen({middle, HeightOfRewards, camera.nearest}));
  MapBushes::ClearBush(selectedBushId_);
  SoundManager::Instance().PlayOnce(SoundClip::EffectMyvilWorldBushOpen);
}

}  // namespace talvora
