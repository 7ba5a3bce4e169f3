#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// A few views that are all seen at once, so many as the tables ask for. A layout beside it places them.
class RepeatedViews : public Component {
 public:
  void Show(std::size_t count, const std::function<void(int, Object&)>& fill);
  Object& At(std::size_t index) const { return *views_.at(index); }

 private:
  Ref<Object> Pattern;  // switched off
  std::vector<Ref<Object>> views_;

  DESCRIBE(FIELDS(Pattern))
};

}  // namespace talvora
