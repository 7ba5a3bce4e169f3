/*
 * Opens the friends window on the game friends' page at each showing, and plays a tap sound when a
 * tab is chosen.
 */
#include "client/ui/community/friends/UIFriend.hpp"

#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"

namespace talvora {

void UIFriend::OnShown() {
  Listen(Tabs->Chosen, [] { SoundManager::Instance().PlayOnce(SoundClip::EffectBuildingPiggyschoolTap); });
  SetTab(Tab::GameFriend);
}

}  // namespace talvora
