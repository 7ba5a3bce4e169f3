#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "client/masterdata/OrderedMap.hpp"
#include "client/protocol/messages/events/EventTypes.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

namespace GameEventSystem {
class EventList;
struct GameEvents;
struct LiveEvent;
struct Variables;
}  // namespace GameEventSystem

// The player's live events, and the quests among them: four on the village's board, and those of the characters on the
// world map.
class QuestState {
 public:
  using GameEventPtr = std::shared_ptr<GameEventSystem::LiveEvent>;
  using QuestCallback = Action<>;

  static constexpr std::int32_t MAX_WORLD_QUEST_COUNT = 2;  // accepted at the same time

  enum class QuestType : std::int32_t { First = 1, RandomQuest = 1, SpecialRandomQuest = 2, WorldQuest = 3, Count = 4 };

  // All Quest objects are replaced whenever the live events change, so store a quest's serial instead of a pointer.
  class Quest {
   public:
    using Counts = OrderedMap<std::int32_t, std::int32_t>;  // by item id, in the order of the event's script

    explicit Quest(GameEventPtr gameEvent);

    std::int32_t Slot = 0;                      // 1 to 4 on the board, 5 and 6 for world quests
    std::int32_t RegenCost = 0;                 // gems for ending the wait before a new quest
    std::int32_t NPCID = 0;                     // the character who gives the quest
    std::string RequestScript, CompleteScript;  // text keys of the character's lines
    Counts ItemRequirements;
    std::int32_t RewardGold = 0, RewardExp = 0;
    Counts RewardItems;  // only for world quests

    std::int32_t Serial() const;
    std::int32_t ID() const;
    QuestType Type() const;
    bool IsSpecial() const { return Type() == QuestType::SpecialRandomQuest; }
    // True for a world quest that the player has accepted, and for all other quests.
    bool Active() const;
    // When the quest becomes available, in Unix seconds.
    std::int32_t ValidAfter() const;
    bool IsValid() const;
    std::int32_t ValidUntil() const;  // the end of the local day for world quests, 0 for others
    std::int64_t CoolTime() const;    // length of the wait before the quest, in seconds
    // Call with true while the quest's offer is on the screen, so that event scripts don't change the quest.
    void SetLocked(bool isLocked) const;

    void Activate(const QuestCallback& callBack);
    // Asks the event's script to complete the quest, and calls `onCompletion` when it has done so.
    void Complete(QuestCallback onCompletion);
    // Returns false if the quest is already being cancelled.
    bool Cancel(QuestCallback onCancellation);
    // Pays gems to end the wait before a new quest.
    void Regen(const QuestCallback& callBack);

   private:
    GameEventPtr gameEvent_;
  };
  using QuestPtr = std::shared_ptr<Quest>;
  using QuestList = std::vector<QuestPtr>;

  // Replaces the events with the server's. Events that the client already has keep their local changes.
  void SetGameEvents(const GameEventSystem::GameEvents& events);
  // Updates the quests and achievements. Call after scripts have added or removed events.
  void RefreshGameEvents();
  GameEventSystem::EventList& GetGameEvents() { return *events_; }
  void SetGlobalVariables(const GameEventSystem::Variables& variables);
  GameEventSystem::Variables& GetGlobalVariables();

  bool HasEvent(std::int32_t eventId) const;
  // Each returns false while its part of the tutorial is active.
  bool TutorialCompleted_10013() const;  // if true, finishing a piggy's growth early costs gems
  bool TutorialCompleted_10018() const;  // if true, finishing birds early costs gems
  bool TutorialCompleted_10202() const;  // if true, the garage's buttons are enabled

  void SetQuests();
  // The four quests on the board, followed by the two accepted world quests. Missing quests are null.
  QuestList GetActiveQuests() const { return activeQuests_; }
  QuestList GetActiveQuests(QuestType questType) const;
  // Return null if not found.
  QuestPtr GetQuest(std::int32_t questSerial) const;
  QuestPtr GetNPCQuest(std::int32_t npcId) const;
  std::int32_t AvailableNPCQuestSlotCount() const;
  // Returns how many of this item the player's quests require. Ignores quests that the player is still waiting for.
  std::int32_t GetRequestQuestItemCount(std::int32_t itemId) const;

  // Do nothing if there is no quest with this serial.
  void AcceptQuest(std::int32_t questSerial, const QuestCallback& callBack);
  void CompleteQuest(std::int32_t questSerial, QuestCallback callBack);
  void CancelQuest(std::int32_t questSerial, QuestCallback callBack);
  void ForceRegenQuest(std::int32_t questSerial, const QuestCallback& callBack);

 protected:
  QuestState();
  ~QuestState();
  void ResetQuests();

 private:
  std::unique_ptr<GameEventSystem::EventList> events_;
  QuestList quests_;  // in the order of the events
  QuestList activeQuests_;
};

QuestState& Quests();

}  // namespace talvora
