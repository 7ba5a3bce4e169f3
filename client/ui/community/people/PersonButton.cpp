/*
 * Holds the player id of a list button and passes accepted taps to the OnClick() of the derived
 * class.
 */
#include "client/ui/community/people/PersonButton.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

void PersonButton::SetUserId(std::int64_t userId) {
  userId_ = userId;
  // A reused row gets a new id while it is shown, so OnShown() alone wouldn't refresh it.
  Refresh();
}

void PersonButton::onCreated() {
  if (auto* button = object().get<Button>()) button->clicked.Add({this, &PersonButton::OnButton});
}

void PersonButton::OnButton() {
  if (AcceptsTap(object())) OnClick();
}

void PersonButton::PlayClick() { SoundManager::Instance().PlayOnce(SoundClip::EffectUiButtonReaction); }

}  // namespace talvora
