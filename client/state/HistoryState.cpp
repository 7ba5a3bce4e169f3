/*
 * Forgets the player's actions, purchases and function data before a new load.
 */
#include "client/state/HistoryState.hpp"

namespace talvora {

void HistoryState::ResetHistory() {
  actions_.clear();
  purchases_.clear();
  functions_ = {};
}

}  // namespace talvora
