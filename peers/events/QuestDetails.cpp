/*
 * Turns a newly added quest into a concrete request. FillInQuestDetails looks up the character,
 * has the wanted items chosen, draws a reward if the quest is the character's own, and picks the
 * dialogue. The steps hand their results on through the quest's local variables, and the last step
 * replaces formulas among these with values. CountBoardQuests compares a candidate with the quests
 * already on the board, so that new quests differ from them.
 */
#include "peers/events/QuestDetails.hpp"

#include <algorithm>

#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/Evaluator.hpp"
#include "client/scripts/values/GameDataType.hpp"
#include "peers/events/RecordScriptHost.hpp"
#include "peers/player/OneOf.hpp"

namespace talvora {
namespace questdetails {

using namespace GameEventSystem;
using Items = RowList<ItemRow>;

constexpr std::int64_t MaxKinds = 4;  // a quest on the board has this many slots for items
constexpr std::int64_t MaxOfOneKind = 12;

// At least 1, because PickWantedItems divides by the price.
std::int64_t PriceOf(const RowPtr<ItemRow>& item) { return std::max<std::int64_t>(item->GetSellPrice(), 1); }

// Keeps the items of the list that a quest may ask for and of which at least one fits into the
// price limit. Ids without a table row are skipped.
Items FindQuestItems(Evaluator& evaluator, GameDataType source, std::int64_t highestPrice) {
  Items items;
  const NodePointer list = MakeValue(EvaluableType::GAME_DATA, {static_cast<std::int32_t>(source)}, {});
  for (const std::int64_t id : evaluator.Get<LongList>(*list)) {
    const auto item = ItemRows().GetItem(static_cast<std::int32_t>(id));
    if (item && item->IsQuestItem() && PriceOf(item) <= highestPrice) items.push_back(item);
  }
  return items;
}

// Picks one of the character's favourite item groups at random, weighted by its rate, and returns the products in it.
// Empty if the player can't make any of them.
Items PickFavouriteItems(const DungeonTables::Npc& npc, const Items& products, Random& dice) {
  std::vector<Items> groups;
  std::vector<std::size_t> lots;
  for (std::int32_t index = 0; index < DungeonTables::Npc::WorldQuestListCount; ++index) {
    // The reference is only good within this pass, because the next emplace_back may move the
    // groups. That is why the lots hold indices.
    Items& group = groups.emplace_back(products);
    std::erase_if(group, [&](const auto& item) { return item->GetGroupId() != npc.GetWorldQuestItemGroupId(index); });
    // Rates of 3 and 1 for the first two groups give the lots 0, 0, 0, 1. A group without products
    // gets no lot, so it can't be drawn.
    for (std::int32_t lot = npc.GetWorldQuestItemGroupIdRate(index); lot > 0 && !group.empty(); --lot)
      lots.push_back(groups.size() - 1);
  }
  return lots.empty() ? Items() : groups[PickRandom(lots, dice)];
}

// Without a character, or if none of the favourites can be made, the choice falls back to
// everything that the player can gather or make within the quest's worth.
void PickWantedItems(RecordScriptHost& host, Evaluator& evaluator, const DungeonTables::Npc* character) {
  // Evaluates the variable, so it may hold a formula. A result that isn't an integer counts as 1.
  const auto number = [&](const char* key) {
    const ScriptValue value = evaluator.GetLocalVariable(key);
    return TypeOf(value) == ValueType::LONG ? std::get<std::int64_t>(value) : 1;
  };
  Random& dice = host.GetRandom();
  const std::int64_t worth = number("Worth");
  const Items products = FindQuestItems(evaluator, GameDataType::CRAFTABLE_ITEMS, worth);
  Items choice = character ? PickFavouriteItems(*character, products, dice) : Items();
  if (choice.empty()) {
    choice = FindQuestItems(evaluator, GameDataType::GATHERABLE_ITEMS, worth);
    choice.insert(choice.end(), products.begin(), products.end());
  }

  // Prefer items that few other quests ask for. Otherwise, all quests on the board could ask for the same item.
  const auto askers = [&](const RowPtr<ItemRow>& item) {
    return CountBoardQuests(host, [&](const VariableMap& locals) {
      return std::ranges::count(ReadVariable(locals, "RequiredItems", LongList{}), item->GetId()) > 0;
    });
  };
  // With zero kinds the loop doesn't run, so its division by the number of kinds is never reached
  // and both lists stay empty.
  const std::int64_t kinds = std::min({number("Kinds"), MaxKinds, std::int64_t{std::ssize(choice)}});
  LongList ids, amounts;
  while (std::ssize(ids) < kinds) {
    const auto item = PickRandom(SelectWithLowestCount(choice, askers), dice);
    // Remove the item, so that the quest doesn't ask for it twice.
    std::erase(choice, item);
    ids.push_back(item->GetId());
    // Each kind gets an equal share of the worth. For a worth of 100 and 2 kinds, the share is 50:
    // a price of 20 gives 2 items, a price of 60 gives 0, raised to 1, and a price of 1 gives 50,
    // cut to 12.
    amounts.push_back(std::clamp<std::int64_t>(worth / kinds / PriceOf(item), 1, MaxOfOneKind));
  }
  WriteVariable(evaluator.Locals(), "RequiredItems", std::move(ids));
  WriteVariable(evaluator.Locals(), "RequiredItemsAmount", std::move(amounts));
}

// Draws the contents of the character's reward box. Keeps only the gold and one kind of item, because a quest can't
// give anything else.
void AddRandomReward(ActingPlayer& player, const DungeonTables::Npc& character, VariableMap& locals) {
  std::int64_t gold = 0;
  LongList ids, amounts;
  for (const Rewards::Reward& reward : player.DrawRewards(character.GetWorldQuestRewardRandomBoxId())) {
    if (reward.RewardType == RewardType::Gold) gold += reward.RewardCount;
    // Takes the first item and passes over later ones, while gold from all rewards is added up.
    // Gold 50, an item, gold 30 and another item become 80 gold and the first item.
    if (reward.RewardType != RewardType::Item || !ids.empty()) continue;
    ids.push_back(reward.RewardId);
    amounts.push_back(reward.RewardCount);
  }
  WriteVariable(locals, "ExtraGold", gold);
  WriteVariable(locals, "RewardItems", std::move(ids));
  WriteVariable(locals, "RewardItemsAmount", std::move(amounts));
}

}  // namespace questdetails

// Only quests with a "Slot" above 0 are on the board. Quests without the variable read as 0 and
// are left out before the condition is called.
std::int64_t CountBoardQuests(RecordScriptHost& host,
                              const std::function<bool(const GameEventSystem::VariableMap&)>& has) {
  return std::ranges::count_if(host.Events().All(), [&](const GameEventSystem::LiveEventPtr& event) {
    const GameEventSystem::VariableMap& locals = event->LocalVariables.values;
    return GameEventSystem::IsQuest(event->Type) && ReadVariable(locals, "Slot", std::int64_t{}) > 0 && has(locals);
  });
}

void FillInQuestDetails(RecordScriptHost& host, GameEventSystem::LiveEvent& quest) {
  GameEventSystem::VariableMap& locals = quest.LocalVariables.values;
  const auto npc = DungeonRows().GetNpc(static_cast<std::int32_t>(ReadVariable(locals, "NPC", std::int64_t{})));
  // Thrown before any of the quest's variables change. A quest without "NPC" ends up looking for
  // id 0.
  if (!npc) throw GameEventSystem::ScriptError("the quest's character doesn't exist");
  const bool isHisOwn = quest.Type == GameEventSystem::EventTypes::WorldQuest;
  GameEventSystem::Evaluator evaluator(host, &quest);
  questdetails::PickWantedItems(host, evaluator, isHisOwn ? npc.get() : nullptr);
  if (isHisOwn) questdetails::AddRandomReward(host.Player, *npc, locals);

  const auto line = [&](const std::vector<std::string>& lines) {
    return lines.empty() ? "" : PickRandom(lines, host.GetRandom());
  };
  WriteVariable(locals, "Script", line(npc->GetQuestRequestScripts()));
  WriteVariable(locals, "SuccessScript", line(npc->GetQuestCompleteScripts()));

  // Pass the timer's name to the scripts, because they can't concatenate strings to build it.
  const std::string timer = QuestTimerKeyOf(quest);
  WriteVariable(locals, "Timer", timer);
  GameEventSystem::VariableMap& globals = host.Events().Globals.values;
  // Keep a timer that already exists. Only a missing one starts at 0.
  if (!globals.Find(timer)) WriteVariable(globals, timer, std::int64_t{0});

  // Loop over a copy, because the loop writes to the original. This comes last so that the
  // variables written above are evaluated as well.
  for (const auto& [key, variable] : GameEventSystem::VariableMap(locals))
    WriteVariable(locals, key, evaluator.GetLocalVariable(key));
}

}  // namespace talvora
