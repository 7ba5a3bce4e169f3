#pragma once

#include <string_view>

#include "engine/scene/Object.hpp"

namespace talvora {

// Seats a bird in a cart as its driver. Belongs on the root of every cart's model.
class CartModel : public Component {
 public:
  // Replaces the driver with a bird from "Character/Bird". Returns null and leaves the seat empty if there is no such
  // model.
  Object* RideDriver(std::string_view driverName, float scale);
  void RemoveDriver();

  Ref<Object> DriverSeatTransform;

 private:
  Ref<Object> driver_;

  DESCRIBE(FIELDS(DriverSeatTransform))
};

}  // namespace talvora
