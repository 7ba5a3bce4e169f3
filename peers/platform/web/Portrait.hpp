#pragma once

#include <cstdint>
#include <string>

namespace talvora {

// A square picture of a piggy or a bird, always the same for the same number. 0 is a grey nobody.
std::string PortraitPng(std::uint64_t look, int size);

}  // namespace talvora
