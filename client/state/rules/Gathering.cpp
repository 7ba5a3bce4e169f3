#include "client/state/rules/Gathering.hpp"

namespace talvora {

std::int64_t GatherSeconds(std::int32_t baseSeconds, std::int32_t workingTime, std::int32_t speedUp) {
  const std::int64_t seconds = std::int64_t{baseSeconds} * workingTime / 100;
  return (100 - speedUp) * seconds / 100;
}

std::int32_t MonsterStat(std::int32_t base, std::int32_t factor, std::int32_t level) {
  return static_cast<std::int32_t>(base + std::int64_t{level} * factor / 1000);
}

}  // namespace talvora
