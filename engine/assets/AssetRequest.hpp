#pragma once

#include <memory>
#include <vector>

#include "engine/base/Asset.hpp"

namespace talvora {

class Bundle;

// A load that goes on over several frames. A routine can wait for it; it always ends, also without a result.
class AssetRequest {
 public:
  bool isDone() const { return done_ == planned_; }
  bool running() const { return !isDone(); }
  float progress() const { return planned_ == 0 ? 1.0f : static_cast<float>(done_) / static_cast<float>(planned_); }

  // The assets loaded so far, in the bundle's order. What can't be loaded is left out.
  const std::vector<Asset>& allAssets() const { return assets_; }
  // The only asset of Assets::loadAsync; none until it is done, and where it is of another type.
  template <class T>
  std::shared_ptr<T> asset() const {
    return assets_.empty() ? nullptr : assets_.front().as<T>();
  }
  // The bundle of Assets::openBundleAsync; none until it is done, and where the file is no bundle.
  const std::shared_ptr<Bundle>& bundle() const { return bundle_; }

 private:
  friend class Assets;
  std::size_t done_ = 0, planned_ = 1;
  std::vector<Asset> assets_;
  std::shared_ptr<Bundle> bundle_;
};

using AssetRequestPtr = std::shared_ptr<AssetRequest>;

}  // namespace talvora
