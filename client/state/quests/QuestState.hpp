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

  static constexpr std::int32_t MAX_WORLD_QUEST_COUNT = 2;  // that he can have accepted at a time

  enum class QuestType : std::int32_t { First = 1, RandomQuest = 1, SpecialRandomQuest = 2, WorldQuest = 3, Count = 4 };

  // Every change of the events makes new ones: keep serials, not quests.
  class Quest {
   public:
    using Counts = OrderedMap<std::int32_t, std::int32_t>;  // by item id, in the order of its script

    explicit Quest(GameEventPtr gameEvent);

    std::int32_t Slot = 0;                      // 1 to 4 on the board, 5 and 6 for those of the world map
    std::int32_t RegenCost = 0;                 // gems for a new quest at once
    std::int32_t NPCID = 0;                     // who gives it
    std::string RequestScript, CompleteScript;  // text keys of what he says
    Counts ItemRequirements;
    std::int32_t RewardGold = 0, RewardExp = 0;
    Counts RewardItems;  // of world quests

    std::int32_t Serial() const;
    std::int32_t ID() const;
    QuestType Type() const;
    bool IsSpecial() const { return Type() == QuestType::SpecialRandomQuest; }
    // Quests of the world map are active once he has accepted them, all others always.
    bool Active() const;
    // The quest waits until then; in Unix seconds.
    std::int32_t ValidAfter() const;
    bool IsValid() const;
    std::int32_t ValidUntil() const;  // the end of the local day for world quests, 0 for others
    std::int64_t CoolTime() const;    // how long it waits, in seconds
    // Keeps the event scripts from changing it while the player decides.
    void SetLocked(bool isLocked) const;

    void Activate(const QuestCallback& callBack);
    // The scripts decide whether it is complete. The callback runs when they have agreed.
    void Complete(QuestCallback onCompletion);
    // False where it is being cancelled already.
    bool Cancel(QuestCallback onCancellation);
    // Pays for a new quest in the place of one that still waits.
    void Regen(const QuestCallback& callBack);

   private:
    GameEventPtr gameEvent_;
  };
  using QuestPtr = std::shared_ptr<Quest>;
  using QuestList = std::vector<QuestPtr>;

  // Events that are known stay as they are, with all that has changed in them here.
  void SetGameEvents(const GameEventSystem::GameEvents& events);
  // After scripts have added events or dropped them: indexes, quests and achievements follow.
  void RefreshGameEvents();
  GameEventSystem::EventList& GetGameEvents() { return *events_; }
  void SetGlobalVariables(const GameEventSystem::Variables& variables);
  GameEventSystem::Variables& GetGlobalVariables();

  bool HasEvent(std::int32_t eventId) const;
  // Each is false while that event of the tutorial is live.
  bool TutorialCompleted_10013() const;  // piggies that grow up early are paid for
  bool TutorialCompleted_10018() const;  // and so are birds that come early
  bool TutorialCompleted_10202() const;  // the garage's buttons are free

  void SetQuests();
  // Four places of the board and two of the world map; null where no quest stands.
  QuestList GetActiveQuests() const { return activeQuests_; }
  QuestList GetActiveQuests(QuestType questType) const;
  // Both null for none.
  QuestPtr GetQuest(std::int32_t questSerial) const;
  QuestPtr GetNPCQuest(std::int32_t npcId) const;
  std::int32_t AvailableNPCQuestSlotCount() const;
  // How many of an item the quests ask for that are valid now.
  std::int32_t GetRequestQuestItemCount(std::int32_t itemId) const;

  // By serial; nothing for an unknown one.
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
