/*
 * Numbers the kinds of event with explicit values that leave gaps; 0 is none of them.
 */
#pragma once

#include <cstdint>

namespace talvora::GameEventSystem {

enum class EventTypes : std::int32_t {
  RandomQuest = 1,
  SpecialRandomQuest = 2,
  WorldQuest = 3,
  Library = 100,
  Triggers = 1000,
  Tutorial = 10000,
  WorldTutorial = 10001,
  Achievement = 100000,
};

}  // namespace talvora::GameEventSystem
