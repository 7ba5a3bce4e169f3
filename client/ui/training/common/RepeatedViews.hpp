#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// Clones a view as often as needed, for short lists that don't scroll. A layout on the same object arranges the clones.
class RepeatedViews : public Component {
 public:
  void Show(std::size_t count, const std::function<void(int, Object&)>& fill);
  Object& At(std::size_t index) const { return *views_.at(index); }

 private:
  Ref<Object> Pattern;  // inactive; the clones are made from it
  std::vector<Ref<Object>> views_;

  DESCRIBE(FIELDS(Pattern))
};

}  // namespace talvora
