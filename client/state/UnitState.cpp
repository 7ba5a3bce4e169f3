/*
 * Owns a UnitManager from construction on; a reset replaces the whole object, invalidating
 * pointers to it.
 */
#include "client/state/UnitState.hpp"

namespace talvora {

UnitState::UnitState() : units_(std::make_unique<UnitManager>()) {}
UnitState::~UnitState() = default;

void UnitState::ResetUnits() { units_ = std::make_unique<UnitManager>(); }

}  // namespace talvora
