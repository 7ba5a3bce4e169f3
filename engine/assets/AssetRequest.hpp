#pragma once

#include <memory>
#include <vector>

#include "engine/base/Asset.hpp"

namespace talvora {

class Bundle;

// Loads assets or a bundle over several frames. Routines can wait for it. Always completes, even if loading fails.
class AssetRequest {
 public:
  bool isDone() const { return done_ == planned_; }
  bool running() const { return !isDone(); }
  float progress() const { return planned_ == 0 ? 1.0f : static_cast<float>(done_) / static_cast<float>(planned_); }

  // The assets loaded so far, in the bundle's order. Assets that can't be loaded are left out.
  const std::vector<Asset>& allAssets() const { return assets_; }
  // The result of Assets::loadAsync. Null until it is loaded, or if the asset has another type.
  template <class T>
  std::shared_ptr<T> asset() const {
    return assets_.empty() ? nullptr : assets_.front().as<T>();
  }
  // The result of Assets::openBundleAsync. Null until it is open, or if the file isn't a bundle.
  const std::shared_ptr<Bundle>& bundle() const { return bundle_; }

 private:
  friend class Assets;
  std::size_t done_ = 0, planned_ = 1;
  std::vector<Asset> assets_;
  std::shared_ptr<Bundle> bundle_;
};

using AssetRequestPtr = std::shared_ptr<AssetRequest>;

}  // namespace talvora
