#include "client/ui/scenes/ways/UIStateHost.hpp"

#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/framework/rewards/RewardFlights.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {

void UIStateHost::ShowWaiting(bool waiting) { UIManager::Instance().SetActiveUINetwork(waiting); }
void UIStateHost::ShowAlert(const std::string& text) { Popups::ShowAlertMessage(text); }
void UIStateHost::ShowNotEnough(Currency currency) { Shortages::Instance().ShowNotEnoughCurrencyMessage(currency); }
void UIStateHost::ShowNotEnoughInventorySpace(InventoryType inventory, std::function<void(bool)> onComplete) {
  Shortages::Instance().ShowNotEnoughInventorySpaceMessage(
      inventory, {NoOwner, [onComplete = std::move(onComplete)](Shortages::ButtonResult result) {
                    if (onComplete) onComplete(result == Shortages::ButtonResult::Confirm);
                  }});
}

bool UIStateHost::FlyReward(const Rewards::Reward& reward, Vec3 from) {
  RewardFlights::Instance().ItemToInventoryWorldAction(reward, from);
  return true;
}

bool UIStateHost::FlyRewardOnScreen(const Rewards::Reward& reward, std::optional<Vec3> from) {
  RewardFlights& flights = RewardFlights::Instance();
  const Vec3 start = from ? *from : UIManager::Instance().LayerRect(UIManager::Layer::Popup).object().position();
  if (reward.RewardType == RewardType::Gem || reward.RewardType == RewardType::Gold)
    flights.ItemToInventoryUIActionSplit(reward, start);
  else
    flights.ItemToInventoryUIAction(reward, start);
  return true;
}

}  // namespace talvora
