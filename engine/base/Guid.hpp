#pragma once

#include <string>

namespace talvora {

class Random;

// A random identifier in its usual text form: 32 lower-case hexadecimal digits in groups of 8, 4, 4, 4 and 12.
std::string makeGuid(Random& random);

}  // namespace talvora
