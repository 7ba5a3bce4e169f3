#pragma once

#include <functional>
#include <memory>
#include <string>

#include "client/sdk/cloud/AdStates.hpp"

namespace talvora {

namespace Zumbra {
class Ads;
}

// The ad placements of one screen. Without the cloud SDK every placement has failed and no handler ever runs. Handlers
// run on the main thread, and no longer than this lives, so they may capture whoever holds it as a member.
class GameAds {
 public:
  using State = Zumbra::AdState;
  using RewardResult = Zumbra::AdRewardResult;

  GameAds();
  ~GameAds();

  void AddPlacement(const std::string& placement);
  // In fractions of the screen, from its top left.
  void AddPlacementNormalized(const std::string& placement, float x, float y, float width, float height);
  bool Show(const std::string& placement);
  void Hide(const std::string& placement);
  State GetState(const std::string& placement) const;

  // An empty handler clears the last. It also hears, without a placement, that the library is given up.
  void SetStateChangedHandler(std::function<void(const std::string& placement, State)> handler);
  void SetRewardResultHandler(std::function<void(const std::string& placement, RewardResult)> handler);

 private:
  void With(const std::function<void(Zumbra::Ads&)>& use);

  std::unique_ptr<Zumbra::Ads> ads_;  // null without the SDK
  std::function<void(const std::string&, State)> onStateChanged_;
};

}  // namespace talvora
