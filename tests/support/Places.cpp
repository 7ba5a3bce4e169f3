/*
 * Forms paths from build macros; TALVORA_BUILD must be a string literal to join its neighbour.
 */
#include "tests/support/Places.hpp"

namespace talvora {

std::filesystem::path Places::Sources() { return TALVORA_SOURCES; }
std::filesystem::path Places::PackedContent() { return TALVORA_BUILD "/content"; }
std::filesystem::path Places::Programs() { return TALVORA_BUILD "/bin"; }

}  // namespace talvora
