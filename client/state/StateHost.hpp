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

// What the player's state needs from the screens and scenes above it. They override these functions and connect with
// GameState::Connect. The defaults let the state work without them.
class StateHost {
 public:
  virtual ~StateHost() = default;

  // Returns false while products of the building are still flying to the player. Its next job must not be finished
  // then.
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
