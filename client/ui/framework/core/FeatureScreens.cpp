/*
 * Hides the news feed's advertisements, or does nothing if there is no UIManager or news feed.
 */
#include "client/ui/framework/core/FeatureScreens.hpp"

#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

void HideNewsfeedContents() {
  const UIManager* ui = UIManager::FindInstance();
  if (auto* feed = ui ? ui->FindUIAs<INewsfeed>("UINewsfeed") : nullptr) feed->HideAllContents();
}

}  // namespace talvora
