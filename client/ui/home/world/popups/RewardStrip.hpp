#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.hpp"

namespace talvora {

// A row of pictures with counts, cloned from the template's sample (UI/Parts/RewardSlot). The row is centred in the
// surrounding scroll view, and scrolls only if it doesn't fit.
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
