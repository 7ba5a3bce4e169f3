#pragma once

#include <functional>

#include "client/foundation/Singleton.hpp"

namespace talvora {

// Signals that report the progress of downloads and scene loads. The screens connect to them.
class LoadingFeedback : public Singleton<LoadingFeedback> {
 public:
  // Shows or hides the network waiting indicator.
  Signal<bool> OnNetworkWait;
  // Adds a part to the loading screen's progress bar. The function returns its progress from 0 to 1.
  Signal<std::function<float()>> OnAddProgress;
};

}  // namespace talvora
