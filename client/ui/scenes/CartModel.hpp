#pragma once

#include <string_view>

#include "engine/scene/Object.hpp"

namespace talvora {

// On the root of every cart's model, wherever it is shown: on its lot, in a screen, on a map.
class CartModel : public Component {
 public:
  // Seats a bird of "Character/Bird" in place of the one that sits there. Null, and the seat stays empty, where there
  // is no such model.
  Object* RideDriver(std::string_view driverName, float scale);
  void RemoveDriver();

  Ref<Object> DriverSeatTransform;

 private:
  Ref<Object> driver_;

  DESCRIBE(FIELDS(DriverSeatTransform))
};

}  // namespace talvora
