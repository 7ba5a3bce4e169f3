#pragma once

#include "client/state/StateHost.hpp"

namespace talvora {

// Shows what the player's state has to say: waiting, messages, shortages, and rewards on their way. Rooms above derive
// from it for what belongs to them.
class UIStateHost : public StateHost {
 public:
  void ShowWaiting(bool waiting) override;
  void ShowAlert(const std::string& text) override;
  void ShowNotEnoughInventorySpace(InventoryType inventory, std::function<void(bool)> onComplete) override;
  bool FlyReward(const Rewards::Reward& reward, Vec3 from) override;
  bool FlyRewardOnScreen(const Rewards::Reward& reward, std::optional<Vec3> from) override;
};

}  // namespace talvora
