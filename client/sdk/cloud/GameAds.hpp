#pragma once

#include <functional>
#include <memory>
#include <string>

#include "client/sdk/cloud/AdStates.hpp"

namespace talvora {

namespace Zumbra {
class Ads;
}

// The ad placements of one screen: the named places where ads can appear. Without the cloud SDK, every placement is in
// the state Failed and no handler runs. Handlers run on the main thread, and never after this object is destroyed.
class GameAds {
 public:
  using State = Zumbra::AdState;
  using RewardResult = Zumbra::AdRewardResult;

  GameAds();
  ~GameAds();

  void AddPlacement(const std::string& placement);
  // Position and size are fractions of the screen, measured from its top left corner.
  void AddPlacementNormalized(const std::string& placement, float x, float y, float width, float height);
  bool Show(const std::string& placement);
  void Hide(const std::string& placement);
  State GetState(const std::string& placement) const;

  // An empty handler removes the previous one. If the SDK turns out not to support ads, the state handler is called
  // with State::Failed and an empty placement.
  void SetStateChangedHandler(std::function<void(const std::string& placement, State)> handler);
  void SetRewardResultHandler(std::function<void(const std::string& placement, RewardResult)> handler);

 private:
  void TryCall(const std::function<void(Zumbra::Ads&)>& use);

  std::unique_ptr<Zumbra::Ads> ads_;  // null without the SDK
  std::function<void(const std::string&, State)> onStateChanged_;
};

}  // namespace talvora
