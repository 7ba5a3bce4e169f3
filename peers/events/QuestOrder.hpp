#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <vector>

#include "client/scripts/LiveEvent.hpp"

namespace talvora {

class RecordScriptHost;

// Those of a list that `count` finds the least often.
template <class T, class Count>
std::vector<T> LeastOf(std::vector<T> list, const Count& count) {
  if (list.empty()) return list;
  const std::int64_t least = std::invoke(count, *std::ranges::min_element(list, {}, count));
  std::erase_if(list, [&](const T& each) { return std::invoke(count, each) > least; });
  return list;
}

// How many of the quests that he has on his board fulfil a condition on their locals.
std::int64_t CountOnBoard(RecordScriptHost& host, const std::function<bool(const GameEventSystem::VariableMap&)>& has);

// Makes a quest of an event that has just been added and has its "NPC". By its locals "Kinds" and "Worth" it draws what
// is wanted among what the player can make or gather, and what the character says and gives. Then the formulas among
// the locals, such as "RewardGold", are worked out for good.
void FillInOrder(RecordScriptHost& host, GameEventSystem::LiveEvent& quest);

}  // namespace talvora
