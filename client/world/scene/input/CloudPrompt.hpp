#pragma once

#include <cstdint>

#include "engine/scene/Object.hpp"

namespace talvora {

// Handles taps on clouds: shows a prompt to clear the cloud, or why that isn't possible yet.
class CloudPrompt : public Component {
 public:
  void OnClickBush(std::int32_t bushId);

 private:
  void SelectBush(std::int32_t bushId);
  void CallbackClickOpenBush();
  void CallbackCancelOpenBush();

  std::int32_t selectedBushId_ = 0;
};

}  // namespace talvora
