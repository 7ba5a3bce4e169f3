#pragma once

#include <cstdint>

#include "engine/scene/Object.hpp"

namespace talvora {

// Handles taps on clouds. Shows a prompt to clear the cloud, or the reason why that isn't possible yet.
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
