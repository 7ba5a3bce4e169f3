#pragma once

#include <string>

namespace talvora {

// Any error in the log fails the test, because the game itself would continue. Call this before an expected error, with
// a part of its text. The error must be logged at least once.
void ExpectLoggedError(std::string part);
// Like ExpectLoggedError, but the error may also not occur, for example with random input.
void AllowLoggedError(std::string part);

}  // namespace talvora
