#pragma once

#include <string>

namespace talvora {

// The game logs an error and goes on, so a test would not notice it: each error that is logged fails the test, unless
// the test has announced it here by a part of its text. It may come any number of times, but it has to come.
void ExpectLoggedError(std::string part);
// The same for errors that may as well stay away, such as those of input that is broken at random.
void AllowLoggedError(std::string part);

}  // namespace talvora
