#pragma once

#include <cstdint>
#include <string_view>

namespace talvora {

// The game servers. Players use KIVO, whose address comes from the platform. The others are for development.
enum class ServerList : std::int32_t {
  DEV,
  QA,
  TEST,
  TEST_BALANCE,
  TEST_FEATURED,
  MORVALE,
  DEV_1,
  DEV_2,
  LOCAL,
  BUILDMACHINE,
  MANUAL,
  DESIGN,
  TEST417,
  KIVO,
  Max,
};

std::string_view NameOf(ServerList server);

}  // namespace talvora
