#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/QuestTables.hpp"
#include "client/state/Reply.hpp"
#include "engine/base/Masked.hpp"
#include "engine/base/Math.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

struct Proto_NewbieQuest;

// The missions of the player's first days.
class NewbieQuestState {
 public:
  enum class NewbieQuestStateOfDay : std::int32_t {
    None = 0,
    New = 1,    // a reward can be claimed
    Clear = 2,  // all rewards were claimed
  };

  class NewbieQuest {
   public:
    NewbieQuest(const Proto_NewbieQuest& record, RowPtr<QuestTables::NewbieQuest> row);

    std::int16_t QuestDay() const { return questDay_; }
    std::int32_t QuestId() const { return row_->Id; }
    const QuestTables::NewbieQuest& MasterDataNewbieQuest() const { return *row_; }
    // The progress since the start of the quest. Some quests also count earlier progress.
    std::int32_t CurrentValue() const;
    bool IsCompleted() const { return CurrentValue() >= row_->TargetValue; }
    bool Received() const { return received_; }          // the reward was claimed
    bool willReceived() const { return willReceived_; }  // the reward is still flying to the player

    // Claims the reward, which flies from `position` on the screen. Returns false if it can't be claimed now.
    bool ReceiveReward(Vec3 position);
    // Marks the reward as received. Call when its animation has ended.
    void Refresh();

   private:
    friend class NewbieQuestState;
    enum class Set { InProgress, Receivable, Received };

    RowPtr<QuestTables::NewbieQuest> row_;
    Masked<std::int16_t> questDay_;
    Masked<std::int64_t> startCount_;
    bool received_, willReceived_ = false;
    Set set_ = Set::InProgress;  // the last state that was signalled to the screens
    bool wasCompleted_ = false;  // was seen as complete before the reward was claimed
  };
  using NewbieQuestPtr = std::shared_ptr<NewbieQuest>;
  using NewbieQuestList = std::vector<NewbieQuestPtr>;

  // Raised when a mission is completed or claimed, when the list is replaced, and when the time for all missions is up.
  Signal<> OnChangeNewbieQuest;

  Reply<> RequestNewbieQuestList(bool sendImmediately);
  void SetNewbieQuestData(const std::vector<Proto_NewbieQuest>& newbieQuests);
  // Checks whether missions have been completed or claimed. Called once a second.
  void OnUpdate();

  std::int32_t GetNewbieQuestCurrentDay() const;  // the latest day whose missions are open, or 1
  NewbieQuestList GetNewbieQuestWithDay(std::int32_t day) const;
  NewbieQuestPtr GetNewbieQuestWithDayAndQuestId(std::int32_t day, std::int32_t questId) const;  // null if not found
  NewbieQuestStateOfDay GetNewbieQuestStateOfDay(std::int32_t day) const;
  std::int32_t GetNewbieQuestCompledCount() const;
  std::int32_t GetNewbieQuestReceivableCount() const { return CountQuests(NewbieQuest::Set::Receivable); }
  std::int32_t GetNewbieQuestReceivedCount() const { return CountQuests(NewbieQuest::Set::Received); }

  // Return the seconds since the account was created, and the seconds until the missions end. The second value is
  // negative once they have ended.
  static std::int64_t GetNewbieQuestElapsedTime();
  static std::int64_t GetNewbieQuestRemainTime();
  static bool IsNewbieQuestFinished() { return GetNewbieQuestRemainTime() <= 0; }

  // When the list was last fetched, in game local time. Stored in the preferences.
  static DateTime GetLastNewbieQuestUpdateTime();
  static void SetLastNewbieQuestUpdateTime(DateTime date);

 protected:
  void ResetNewbieQuests();

 private:
  std::int32_t CountQuests(NewbieQuest::Set set) const;

  NewbieQuestList newbieQuests_;
  bool isWatching_ = false;
};

NewbieQuestState& NewbieQuests();

}  // namespace talvora
