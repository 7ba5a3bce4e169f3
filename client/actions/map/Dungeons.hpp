// Checks and actions before the player enters a dungeon. Battles.hpp has EnterDungeon.
#pragma once

#include "client/state/Reply.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/rules/checks/Map.hpp"

namespace talvora::Actions {

// Fails with WrongState if the dungeon's building is disabled, or with PlayerLevel if the building is missing or the
// player's level is too low.
Verdict CanReachDungeon(std::int32_t dungeonId);
// Fails with CartRoom if the cart has no room for the spoils, or with Crew if there is no bird in the cart.
Verdict CanFightInDungeon(const CartState::Cart& cart);
// False if the monsters are at least as strong as the cart. The player may enter anyway, after a warning.
bool IsStrongEnoughForDungeon(const CartState::Cart& cart, std::int32_t dungeonId);

Reply<> ReopenDungeon(std::int32_t dungeonId);

}  // namespace talvora::Actions
