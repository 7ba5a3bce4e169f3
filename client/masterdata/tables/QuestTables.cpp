/*
 * Copies newbie quests, game events and tutorial texts from their tables into rows that are looked
 * up by id. The quest and tutorial setters empty their map before they refill it, while the event
 * setter merges new rows into those already there.
 */
#include "client/masterdata/tables/QuestTables.hpp"

#include "client/masterdata/TableRows.hpp"
#include "client/protocol/messages/events/DesignEvents.hpp"
#include "client/protocol/messages/masterdata/Quests.hpp"
#include "client/protocol/messages/masterdata/Tutorials.hpp"

namespace talvora {

QuestTables::NewbieQuest::NewbieQuest(const Master_NewbieQuest& row)
    : Active(row.Active),
      Id(row.Id),
      MissionSubType(row.MissionSubType),
      TargetType(row.TargetType),
      CurrentCount(row.CurrentCount),
      TargetId(row.TargetId),
      TargetValue(row.TargetValue),
      Day(row.Day),
      RewardType(row.RewardType),
      RewardId(row.RewardId),
      RewardCount(row.RewardCount),
      Title(row.Title),
      Desc(row.Desc),
      IconName(row.IconName) {}

QuestTables::Tutorial::Tutorial(const Master_Tutorial& row)
    : id_(row.Id), script_(row.Script), npcId_(row.NPCId), npcDirection_(row.Direction), npcEmotion_(row.Emotion) {}

void QuestTables::SetNewbieQuestData(const Master_NewbieQuests& table) {
  NewbieQuests.Clear();
  for (const Master_NewbieQuest& row : table.Data) AddRow<Rows::ActiveFirst>(NewbieQuests, row.Id, row);
}

void QuestTables::SetGameEventData(GameEventSystem::Master_GameEvents table) {
  for (auto& event : table.Data) {
    // Read the id before the move below, which may leave `event` without its contents. A repeated
    // id gets a new object instead of changing the old one, so code that still holds the earlier
    // pointer keeps the earlier row intact.
    const std::int32_t id = event.ID;
    gameEvents_[id] = std::make_shared<const GameEventSystem::Master_GameEvent>(std::move(event));
  }
}

void QuestTables::SetTutorialData(const Master_Tutorials& table) {
  tutorials_.Clear();
  for (const Master_Tutorial& row : table.Data) AddRow<Rows::First>(tutorials_, row.Id, row);
}

}  // namespace talvora
