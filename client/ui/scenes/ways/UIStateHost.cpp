#include "client/ui/scenes/ways/UIStateHost.hpp"

#include <cmath>

#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "engine/app/App.hpp"
#include "engine/ui/UiSystem.hpp"

namespace talvora {
namespace {

constexpr float Scatter = 0.01f;  // as a fraction of the screen's height

// Returns a random point near the screen's centre, so that simultaneous rewards don't cover each other.
Vec3 RandomPointNearCentre(float radius) {
  Random& random = App::current().random();
  const float angle = glm::radians(random.range(0.0f, 360.0f));
  const float distance = radius * UiSystem::current().screen().y * std::sqrt(random.unit());
  return UIManager::Instance().LayerRect(UIManager::Layer::Popup).object().position() +
         distance * Vec3{std::cos(angle), std::sin(angle), 0};
}

}  // namespace

void UIStateHost::ShowWaiting(bool waiting) {
  // The UI manager may be gone if a request is still pending when the game exits.
  if (UIManager* ui = UIManager::InstanceOrNull()) ui->SetActiveUINetwork(waiting);
}
void UIStateHost::ShowAlert(const std::string& text) {
  if (UIManager::InstanceOrNull()) Popups::ShowAlertPopup(Popups::ButtonType::Confirm, text);
}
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
  const Vec3 start = from ? *from : RandomPointNearCentre(reward.RewardType == RewardType::BottleExp ? 0 : Scatter);
  if (reward.RewardType == RewardType::Gem || reward.RewardType == RewardType::Gold)
    flights.ItemToInventoryUIActionSplit(reward, start);
  else
    flights.ItemToInventoryUIAction(reward, start);
  return true;
}

}  // namespace talvora
