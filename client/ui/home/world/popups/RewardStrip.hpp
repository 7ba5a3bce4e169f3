#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.hpp"

namespace talvora {

// Pictures with counts, side by side: as many copies of its sample (UI/Parts/RewardSlot) as it takes.
class RewardStrip : public Component {
 public:
  struct Entry {
    std::string Sprite;
    std::int64_t Count = 0;
  };
  void Show(const std::vector<Entry>& entries);

 private:
  Ref<Object> Sample;
  std::vector<Ref<Object>> slots_;

  DESCRIBE(FIELDS(Sample))
};

}  // namespace talvora
