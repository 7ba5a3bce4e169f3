/*
 * Turns build macros into paths, so they are fixed when this file is compiled.
 */
#include "tests/support/TestPaths.hpp"

namespace talvora {

std::filesystem::path TestPaths::Sources() { return TALVORA_SOURCES; }
std::filesystem::path TestPaths::PackedContent() { return TALVORA_BUILD "/content"; }
std::filesystem::path TestPaths::Programs() { return TALVORA_BUILD "/bin"; }

}  // namespace talvora
