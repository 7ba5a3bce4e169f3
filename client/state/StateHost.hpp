#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "client/masterdata/Currency.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/state/rules/InventoryType.hpp"
#include "engine/base/Math.hpp"

namespace talvora {

// Lets the game state use screens and scenes. GameState::Connect sets the implementation. By default, the functions do
// nothing, so the state also works without any screen.
class StateHost {
 public:
  virtual ~StateHost() = default;

  // Returns false while products of the building are still flying to the player. The building's next job must wait
  // until then.
  virtual bool CanFinishJob(std::int32_t /*buildingUid*/) const { return true; }

  // Calls are counted: each true must be followed by a false.
  virtual void ShowWaiting(bool /*waiting*/) {}
  virtual void ShowAlert(const std::string& /*text*/) {}
  // `onComplete` receives true if the player has chosen to make room.
  virtual void ShowNotEnoughInventorySpace(InventoryType /*inventory*/, std::function<void(bool)> /*onComplete*/) {}

  // Shows a reward flying from a position in the world, and credits it. If this returns false, the caller credits the
  // reward immediately.
  virtual bool FlyReward(const Rewards::Reward& /*reward*/, Vec3 /*from*/) { return false; }
  // Like FlyReward, but starts from a position on the screen, or from its middle if `from` is empty. Gems and gold fly
  // as several icons.
  virtual bool FlyRewardOnScreen(const Rewards::Reward& /*reward*/, std::optional<Vec3> /*from*/) { return false; }
};

}  // namespace talvora
