#pragma once

#include "client/state/StateHost.hpp"

namespace talvora {

// Lets the game's state show messages, the wait sign and flying rewards. VillageStateHost adds what depends on the
// village.
class UIStateHost : public StateHost {
 public:
  void ShowWaiting(bool waiting) override;
  void ShowAlert(const std::string& text) override;
  void ShowNotEnoughInventorySpace(InventoryType inventory, std::function<void(bool)> onComplete) override;
  bool FlyReward(const Rewards::Reward& reward, Vec3 from) override;
  bool FlyRewardOnScreen(const Rewards::Reward& reward, std::optional<Vec3> from) override;
};

}  // namespace talvora
