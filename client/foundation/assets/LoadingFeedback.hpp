#pragma once

#include <functional>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// What the player sees of the work down here. The screens connect.
class LoadingFeedback : public Singleton<LoadingFeedback> {
 public:
  // Shows or hides the sign that the game waits for the network.
  Signal<bool> OnNetworkWait;
  // Another share of the loading screen's bar: a source that yields 0 to 1 until the screen drops it.
  Signal<std::function<float()>> OnAddProgress;
};

}  // namespace talvora
