#pragma once

#include <vector>

#include "client/scripts/LiveEvent.hpp"
#include "engine/base/Random.hpp"

namespace talvora {

class RecordScriptHost;

// Of a list that isn't empty.
template <class T>
const T& AnyOf(const std::vector<T>& list, Random& dice) {
  return list[static_cast<std::size_t>(dice.range(std::int64_t{0}, std::ssize(list)))];
}

// Makes a quest of an event that has just been added and has its "NPC". By its locals "Kinds" and "Worth" it draws what
// is wanted among what the player can make or gather, and what the character says and gives. Then the formulas among
// the locals, such as "RewardGold", are worked out for good.
void FillInOrder(RecordScriptHost& host, GameEventSystem::LiveEvent& quest);

}  // namespace talvora
