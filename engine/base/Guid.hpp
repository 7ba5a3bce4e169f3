#pragma once

#include <string>

namespace talvora {

class Random;

// Returns a random identifier: 32 lower-case hexadecimal digits in groups of 8, 4, 4, 4 and 12.
std::string makeGuid(Random& random);

}  // namespace talvora
