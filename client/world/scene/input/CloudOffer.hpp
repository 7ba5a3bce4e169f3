#pragma once

#include <cstdint>

#include "engine/scene/Object.hpp"

namespace talvora {

// What follows a tap on a cloud: why it can't be lifted yet, or the offer to lift it.
class CloudOffer : public Component {
 public:
  void OnClickBush(std::int32_t bushId);

 private:
  void SelectBush(std::int32_t bushId);
  void CallbackClickOpenBush();
  void CallbackCancelOpenBush();

  std::int32_t selectedBushId_ = 0;
};

}  // namespace talvora
