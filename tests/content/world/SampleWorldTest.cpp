/*
 * Passes if the sample world in the content folder loads without throwing; nothing about its
 * contents is compared.
 */
#include <gtest/gtest.h>

#include "content/world/SampleWorld.hpp"

namespace talvora {
namespace {

// The test data path leads up to content/world; lexically_normal resolves the ".." parts as text,
// without touching the disk.
const std::filesystem::path kWorldFolder =
    (std::filesystem::path(TALVORA_TEST_DATA) / "../../../../content/world").lexically_normal();

TEST(SampleWorldTest, Loads) { SampleWorld::load(kWorldFolder); }

}  // namespace
}  // namespace talvora
