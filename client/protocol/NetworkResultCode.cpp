/*
 * Maps a result code to its name with a switch generated from the NETWORK_RESULT_CODES list.
 */
#include "client/protocol/NetworkResultCode.hpp"

namespace talvora {

std::string_view GetName(NetworkResultCode code) {
  switch (code) {
#define CODE(NAME, VALUE)       \
  case NetworkResultCode::NAME: \
    return #NAME;
    NETWORK_RESULT_CODES(CODE)
#undef CODE
  }
  return {};
}

}  // namespace talvora
