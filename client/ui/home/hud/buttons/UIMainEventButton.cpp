/*
 * Turns table rows into buttons that start what their row defines. UIMainEventButtons clones
 * Sample for each row of its position when shown and destroys the clones when hidden. In between,
 * UpdateUi only switches them on or off as the player's level or purchases change.
 */
#include "client/ui/home/hud/buttons/UIMainEventButton.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/scenes/ways/MainUiControls.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void UIMainEventButton::Init(RowPtr<MainUIControlRow> row) {
  row_ = std::move(row);
  // Without a row the old icon stays, but IsAvailable returns false and a tap only plays the
  // sound.
  if (row_) ImageExtension::ChangeSprite(*Icon, row_->IconName, false);
}

bool UIMainEventButton::IsAvailable() const { return row_ && row_->IsActive(); }

void UIMainEventButton::OnClickButton() {
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiButtonReaction);
  if (row_) MainUiControls::ActiveMainUiControl(row_);
}

void UIMainEventButtons::OnShown() {
  if (Game().IsReviewMode) return;
  for (const auto& row : ScreenRows().GetMainUiControls(Position)) {
    Object& button = world().clone(*Sample, Sample->parent());
    button.name = row->IconName;
    buttons_.emplace_back(button.get<UIMainEventButton>())->Init(row);
  }
  Listen(Self().OnChangeLevel, &UIMainEventButtons::UpdateUi);
  Listen(History().OnChangeBuyHistory, &UIMainEventButtons::UpdateUi);
  UpdateUi();
}

void UIMainEventButtons::OnHidden() {
  // The exchange leaves buttons_ empty, so the next OnShown starts a new list instead of adding to
  // destroyed buttons.
  for (const Ref<UIMainEventButton>& button : std::exchange(buttons_, {})) {
    if (!button) continue;
    button->object().setActive(false);  // or the layout would reserve space for it until the frame ends
    button->object().destroy();
  }
}

void UIMainEventButtons::UpdateUi() {
  for (const Ref<UIMainEventButton>& button : buttons_) button->object().setActive(button->IsAvailable());
}

}  // namespace talvora
