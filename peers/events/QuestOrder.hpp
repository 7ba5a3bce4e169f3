#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <vector>

#include "client/scripts/LiveEvent.hpp"

namespace talvora {

class RecordScriptHost;

// Returns the elements for which `count` is the smallest.
template <class T, class Count>
std::vector<T> LeastOf(std::vector<T> list, const Count& count) {
  if (list.empty()) return list;
  const std::int64_t least = std::invoke(count, *std::ranges::min_element(list, {}, count));
  std::erase_if(list, [&](const T& each) { return std::invoke(count, each) > least; });
  return list;
}

// Counts the quests on the player's board whose local variables fulfil the condition.
std::int64_t CountOnBoard(RecordScriptHost& host, const std::function<bool(const GameEventSystem::VariableMap&)>& has);

// Completes a new quest whose "NPC" is set. Draws the wanted items from those that the player can make or gather,
// limited by the local variables "Kinds" and "Worth", and what the character says and gives. Then replaces the formulas
// in local variables, such as "RewardGold", with their values.
void FillInOrder(RecordScriptHost& host, GameEventSystem::LiveEvent& quest);

}  // namespace talvora
