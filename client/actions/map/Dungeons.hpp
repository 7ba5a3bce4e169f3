// What comes before a dungeon is entered. Battles.hpp has the entry itself.
#pragma once

#include "client/state/Reply.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/rules/checks/Map.hpp"

namespace talvora::Actions {

// WrongState while its building sleeps; PlayerLevel where he is too young for it, or hasn't got that building.
Verdict CanReachDungeon(std::int32_t dungeonId);
// It needs room for the spoils (CartRoom), and a bird (Crew).
Verdict IsFitForDungeon(const CartState::Cart& cart);
// A weaker cart may enter too, after a warning.
bool OutmatchesDungeon(const CartState::Cart& cart, std::int32_t dungeonId);

Reply<> ReopenDungeon(std::int32_t dungeonId);

}  // namespace talvora::Actions
