#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.hpp"

namespace talvora {

// Shows pictures with counts in a row. The row is centred, and scrolls only if it doesn't fit.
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
