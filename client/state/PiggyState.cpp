/*
 * Owns the piggy manager. A reset replaces it, so old references dangle.
 */
#include "client/state/PiggyState.hpp"

namespace talvora {

PiggyState::PiggyState() : piggies_(std::make_unique<PiggyManager>()) {}
PiggyState::~PiggyState() = default;

void PiggyState::ResetPiggies() { piggies_ = std::make_unique<PiggyManager>(); }

}  // namespace talvora
