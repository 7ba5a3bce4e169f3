// Checks and actions before the player enters a dungeon. Battles.hpp has EnterDungeon.
#pragma once

#include "client/state/Reply.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/rules/checks/Map.hpp"

namespace talvora::Actions {

// WrongState while the dungeon's building is disabled. PlayerLevel if the player's level is too low, or the building is
// missing.
Verdict CanReachDungeon(std::int32_t dungeonId);
// The cart needs room for the spoils (CartRoom) and at least one bird (Crew).
Verdict CanFightInDungeon(const CartState::Cart& cart);
// False if the monsters are at least as strong as the cart. The player may enter anyway, after a warning.
bool IsStrongEnoughForDungeon(const CartState::Cart& cart, std::int32_t dungeonId);

Reply<> ReopenDungeon(std::int32_t dungeonId);

}  // namespace talvora::Actions
