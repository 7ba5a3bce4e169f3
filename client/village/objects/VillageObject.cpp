/*
 * Looks up the optional model, animator and action target on creation, then sends each accepted
 * tap to the target first and to the own-village or friend-village handler second.
 */
#include "client/village/objects/VillageObject.hpp"

#include "client/state/GameState.hpp"

namespace talvora {

void VillageObject::onCreated() {
  model_ = object().child("Model");
  if (model_) animatorMain_ = model_->get<Animator>();
  actionTarget_ = object().get<EventActionTarget>();
}

void VillageObject::OnClick(Vec2 position) {
  if (!isProcessClick_) return;
  if (actionTarget_) actionTarget_->OnClick();
  if (Game().IsMyVillage())
    OnClickMyVillage(position);
  else
    OnClickFriendVillage(position);
}

}  // namespace talvora
