#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.hpp"

namespace talvora {

// Pictures with counts, side by side: as many copies of its sample (UI/Parts/RewardSlot) as it takes. They stand
// in the middle of the scroll view around them, which scrolls only when there are more than it shows.
class RewardStrip : public Component {
 public:
  struct Entry {
    std::string Sprite;
    std::int64_t Count = 0;
  };
  void Show(const std::vector<Entry>& entries);

 private:
  Ref<Object> Sample;
  int SlotsInView = 6;
  std::vector<Ref<Object>> slots_;

  DESCRIBE(FIELDS(Sample, SlotsInView))
};

}  // namespace talvora
