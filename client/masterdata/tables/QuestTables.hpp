/*
 * Holds three maps keyed by id and hands out their rows as RowPtr values. The setters fill the
 * maps and the lookups are const, so code that reaches the tables through QuestRows() can read
 * them but not load them. Quests and tutorials are copied into classes of their own, while an
 * event stays in its protocol type.
 */
#pragma once

#include "client/masterdata/RowPtr.hpp"

namespace talvora {

namespace GameEventSystem {
// Declarations are enough here, even for SetGameEventData, which takes its table by value. Code
// that calls it needs the full definition of Master_GameEvents.
struct Master_GameEvent;
struct Master_GameEvents;
}  // namespace GameEventSystem
struct Master_NewbieQuest;
struct Master_NewbieQuests;
struct Master_PeriodEvents;
struct Master_Tutorial;
struct Master_Tutorials;

// The tables of the newbie quests, the live events and the tutorial's texts.
class QuestTables {
 public:
  class NewbieQuest {
   public:
    explicit NewbieQuest(const Master_NewbieQuest& row);

    Masked<std::int32_t> Active;
    Masked<std::int32_t> Id;
    Masked<std::int32_t> MissionSubType;
    Masked<std::int32_t> TargetType;
    Masked<std::int32_t> CurrentCount;
    Masked<std::int32_t> TargetId;
    Masked<std::int32_t> TargetValue;
    Masked<std::int32_t> Day;
    // The type is written with its namespace because the member has the same name, which would
    // otherwise change its meaning inside the class.
    MaskedEnum<talvora::RewardType> RewardType;
    Masked<std::int32_t> RewardId;
    Masked<std::int32_t> RewardCount;
    std::string Title;
    std::string Desc;
    std::string IconName;
  };

  class Tutorial {
   public:
    explicit Tutorial(const Master_Tutorial& row);

    std::int32_t GetId() const { return id_; }
    const std::string& GetString() const { return script_; }
    std::int32_t GetNPCId() const { return npcId_; }
    std::int32_t GetNPCEmotion() const { return npcEmotion_; }
    std::int32_t GetNPCDirection() const { return npcDirection_; }

   private:
    std::int32_t id_;
    std::string script_;
    std::int32_t npcId_;
    std::int32_t npcDirection_;
    std::int32_t npcEmotion_;
  };

  void SetNewbieQuestData(const Master_NewbieQuests& table);
  void SetPeriodEventData(const Master_PeriodEvents&) {}  // not used by the game
  // Keeps events that are no longer in the table, because the player may be in the middle of such an event.
  void SetGameEventData(GameEventSystem::Master_GameEvents table);
  void SetTutorialData(const Master_Tutorials& table);

  // Public, so that callers can walk all quests. The reference from QuestRows() is const and gives
  // them no way to change the map.
  OrderedMap<std::int32_t, RowPtr<NewbieQuest>> NewbieQuests;
  RowPtr<NewbieQuest> GetNewbieQuest(std::int32_t id) const { return NewbieQuests.Get(id); }
  std::int32_t GetNewbieQuestCount() const { return static_cast<std::int32_t>(NewbieQuests.Size()); }
  RowPtr<GameEventSystem::Master_GameEvent> GetGameEvent(std::int32_t typeID) const { return gameEvents_.Get(typeID); }
  const auto& GameEvents() const { return gameEvents_; }
  RowPtr<Tutorial> GetTutorial(std::int32_t id) const { return tutorials_.Get(id); }

 private:
  OrderedMap<std::int32_t, RowPtr<GameEventSystem::Master_GameEvent>> gameEvents_;
  OrderedMap<std::int32_t, RowPtr<Tutorial>> tutorials_;
};

const QuestTables& QuestRows();

}  // namespace talvora
