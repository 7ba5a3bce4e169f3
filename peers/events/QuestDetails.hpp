#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <vector>

#include "client/scripts/LiveEvent.hpp"

namespace talvora {

class RecordScriptHost;

// Returns all elements with the lowest count.
template <class T, class Count>
std::vector<T> SelectWithLowestCount(std::vector<T> list, const Count& count) {
  if (list.empty()) return list;
  const std::int64_t least = std::invoke(count, *std::ranges::min_element(list, {}, count));
  std::erase_if(list, [&](const T& each) { return std::invoke(count, each) > least; });
  return list;
}

// Counts the quests on the player's board whose local variables meet the condition.
std::int64_t CountBoardQuests(RecordScriptHost& host,
                              const std::function<bool(const GameEventSystem::VariableMap&)>& has);

// Fills in a new quest whose variable "NPC" is set: the items that the character wants, the dialogue and the reward.
// The variables "Kinds" and "Worth" limit the wanted items. Replaces formulas in the quest's variables, such as
// "RewardGold", with their values.
void FillInQuestDetails(RecordScriptHost& host, GameEventSystem::LiveEvent& quest);

}  // namespace talvora
