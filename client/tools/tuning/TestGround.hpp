#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Builds the navigation mesh from the colliders of its object and all descendants.
class TestGround : public Component {
 public:
  void onStart() override;

 private:
  DESCRIBE(FIELDS())
};

}  // namespace talvora
