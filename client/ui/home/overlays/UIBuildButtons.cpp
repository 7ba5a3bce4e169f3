#include "client/ui/home/overlays/UIBuildButtons.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"

namespace talvora {

void UIBuildButtons::Init(Object& building, Vec3 offset, Action<ActionType> onClick) {
  onClick_ = std::move(onClick);
  FollowObject().SetFollowObject(&building, offset);
}

void UIBuildButtons::OnClickRotate() {
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiBuildRotation);
  Tell(ActionType::Rotate);
}

void UIBuildButtons::OnClickBackground() {
  const bool cancels = ButtonCancel->isActive(), confirms = ButtonOk->isActive();
  Close();  // close first: the callback may open the buttons again for the next road piece
  if (cancels || confirms) Tell(cancels ? ActionType::Cancel : ActionType::Ok);
}

void UIBuildButtons::Tell(ActionType action) const {
  const auto onClick = onClick_;  // the callback may call Init
  onClick(action);
}

}  // namespace talvora
