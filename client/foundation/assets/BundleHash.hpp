#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/platform/Files.hpp"

namespace talvora {

// Returns a bundle's hash as in the manifest: the first half of its SHA-256 digest, in hexadecimal digits.
std::string BundleHashOf(std::string_view bytes);
// Reads the file in pieces. Returns nullopt if the file can't be read.
std::optional<std::string> BundleHashOfFile(const Path& file);

}  // namespace talvora
