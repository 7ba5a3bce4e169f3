#pragma once

#include "engine/scene/Describe.hpp"

namespace talvora {

// Turns its object towards the main camera.
class EF_Billboard : public Component {
 public:
  enum class Billboard_type {
    none = 0,
    ALL = 1,
    X = 2,  // turns about this world axis only
    Y = 3,
    Z = 4,
    LocalY = 5,  // turns about the object's own y axis only
    Bar = 6,     // parallel to the screen
  };

  Billboard_type Axis = Billboard_type::none;
  bool Mirror = false;
  Vec2 RandomRotX{0}, RandomRotY{0}, RandomRotZ{0};  // ranges for a random extra rotation, in degrees

  void onStart() override;
  void onUpdate() override;

 private:
  void RotateAboutLocalY(Vec3 direction);

  Vec3 rotate_{0};
  bool isBarMirrored_ = false;

  DESCRIBE(FIELDS(Axis, Mirror, RandomRotX, RandomRotY, RandomRotZ))
};

}  // namespace talvora
