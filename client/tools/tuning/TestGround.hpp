#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Carts drive on what lies below it, and around what stands there.
class TestGround : public Component {
 public:
  void onStart() override;

 private:
  DESCRIBE(FIELDS())
};

}  // namespace talvora
