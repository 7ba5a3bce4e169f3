#pragma once

#include <cstdint>

namespace talvora::sample {

// Ids of rows in the sample world that many tests use.
constexpr std::int32_t MossyHollow = 2, GriffinCellar = 501;
constexpr std::int16_t Goose = 1, Robin = 2;
constexpr std::int32_t Timber = 10000;
constexpr std::int32_t Woodcutter = 11;    // a piggy
constexpr std::int32_t BerryPicker = 201;  // a cart

}  // namespace talvora::sample
