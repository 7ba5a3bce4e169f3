#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/platform/Files.hpp"

namespace talvora {

// What the list of bundles calls a bundle's hash: the first half of its SHA-256 digest, in hexadecimal digits.
std::string BundleHashOf(std::string_view bytes);
// Reads piece by piece. None where the file can't be read.
std::optional<std::string> BundleHashOfFile(const Path& file);

}  // namespace talvora
