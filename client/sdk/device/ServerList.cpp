/*
 * Looks names up by position, so the table must keep the order of ServerList.
 */
#include "client/sdk/device/ServerList.hpp"

#include <array>

namespace talvora {

// KIVO is 13, the last valid index. Max or a negative value makes at() throw std::out_of_range.
std::string_view NameOf(ServerList server) {
  static constexpr std::array<std::string_view, 14> names{
      "DEV",   "QA",    "TEST",         "TEST_BALANCE", "TEST_FEATURED", "MORVALE", "DEV_1",
      "DEV_2", "LOCAL", "BUILDMACHINE", "MANUAL",       "DESIGN",        "TEST417", "KIVO"};
  // Catches a changed number of servers, but not a changed order.
  static_assert(names.size() == static_cast<std::size_t>(ServerList::Max));
  return names.at(static_cast<std::size_t>(server));
}

}  // namespace talvora
