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

// What the player's state asks of the screens and scenes above it. They override what they serve and connect
// themselves with GameState::Connect; without them the state goes on by itself.
class StateHost {
 public:
  virtual ~StateHost() = default;

  // Whether a job of that building may be finished now: not while its goods are still flying to the player.
  virtual bool MayFinish(std::int32_t /*buildingUid*/) const { return true; }

  // Counted: each true is followed by a false.
  virtual void ShowWaiting(bool /*waiting*/) {}
  virtual void ShowAlert(const std::string& /*text*/) {}
  // The callback hears whether the player has confirmed, where he is offered a way to make room.
  virtual void ShowNotEnoughInventorySpace(InventoryType /*inventory*/, std::function<void(bool)> /*onComplete*/) {}

  // Shows a reward on its way to the player, from a place in the world. False when nobody shows it: it is then his at
  // once.
  virtual bool FlyReward(const Rewards::Reward& /*reward*/, Vec3 /*from*/) { return false; }
  // The same from a place on the screen; none for its middle. Gems and gold fly as several icons.
  virtual bool FlyRewardOnScreen(const Rewards::Reward& /*reward*/, std::optional<Vec3> /*from*/) { return false; }
};

}  // namespace talvora
