#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/state/quests/QuestState.hpp"
#include "engine/base/Math.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

class PlayerScriptHost;

// The player's missions: daily, weekly, permanent and for beginners. Each is a live event.
class AchievementState {
 public:
  // One mission. SetAchievements() replaces all missions with new objects.
  class Achievement {
   public:
    explicit Achievement(QuestState::GameEventPtr gameEvent);

    std::int32_t Serial() const;
    std::int32_t AchievementId() const { return achievementId_; }
    // Null if the tables don't have this achievement. The achievement then counts as permanent and can't be claimed.
    const RowPtr<AchievementTables::Achievement>& MasterDataAchievement() const { return row_; }
    AchievementType Type() const { return row_ ? AchievementType{row_->Type} : AchievementType::Permanently; }
    AchievementSubType SubType() const { return row_ ? AchievementSubType{row_->SubType} : AchievementSubType::None; }
    std::int32_t Group() const { return row_ ? std::int32_t{row_->Group} : 0; }
    std::string Title() const;
    std::string Desc() const;
    Rewards::Reward Reward1() const;
    Rewards::Reward Reward2() const;
    // The achievement's id in the phone's game service, or empty.
    std::string GoogleID() const { return row_ ? row_->GoogleAchievement : ""; }

    // The target: a GameDataType, its parameter, and the amount to reach.
    std::int32_t RequirmentType() const { return row_ ? std::int32_t{row_->TargetType} : 0; }
    std::int32_t RequirmentID() const { return row_ ? std::int32_t{row_->TargetId} : 0; }
    std::int32_t RequirmentAmount() const { return row_ ? std::int32_t{row_->TargetValue} : 0; }
    std::int32_t CurrentAmount() const;  // from 0 to RequirmentAmount()
    float Progress() const;              // from 0 to 1
    std::int64_t StartTime() const;      // in Unix seconds, or 0
    // True if the player hasn't seen the achievement yet.
    bool isNew() const;
    bool isCompleted() const { return isCompleted_; }
    bool isReceived() const { return isReceived_; }    // the reward was claimed
    bool willReceive() const { return willReceive_; }  // the reward is still flying to the player
    bool isExposed() const { return isExposed_; }
    bool IsReceivable() const { return isCompleted_ && !isReceived_ && !willReceive_; }

    // Updates the achievement from its live event. Call after the event has changed, and when a claimed reward has
    // arrived.
    void Refresh();
    // Updates and returns isCompleted(). With `callback`, raises OnChangeAchievement if the value has changed.
    bool CheckComplete(bool callback);
    // Runs one tick of the event's main script. Returns true if the event can be reported as complete.
    bool ExcuteMain(PlayerScriptHost& host);
    // Claims the reward, which flies from `position` on the screen. If `position` is empty, it flies from the middle.
    bool ReceiveReward(std::optional<Vec3> position);
    // Marks an achievement as seen, on both client and server. Achievements with a start time use SetLastSeenTime
    // instead.
    void SetExposed();

   private:
    void ReadEvent();

    QuestState::GameEventPtr gameEvent_;
    std::int32_t achievementId_ = 0;
    RowPtr<AchievementTables::Achievement> row_;
    bool isCompleted_ = false, isReceived_ = false, willReceive_ = false, isExposed_ = false;
  };
  using AchievementPtr = std::shared_ptr<Achievement>;
  using AchievementList = std::vector<AchievementPtr>;

  // Raised with the event's serial and id, or with 0 if any achievement may have changed. The last value is true if the
  // player should see a message.
  Signal<std::int32_t, std::int32_t, bool> OnChangeAchievement;
  // Raised whenever an achievement is checked, to report its progress to the phone's game service.
  Signal<const Achievement&> OnReportProgress;

  void SetAchievements();
  // Returns null if the event isn't an achievement, has already been added, or isn't active in the tables.
  AchievementPtr AddAchievement(const QuestState::GameEventPtr& gameEvent);

  // Returns all achievements, unsorted.
  AchievementList GetAchievements() const { return all_; }
  // Sorted: achievements with a reward to claim come first, claimed ones last.
  AchievementList GetAchievements(AchievementType type) const { return ListOf(type).Achievements; }
  std::int32_t GetAchievementsCount(AchievementType type) const { return std::ssize(ListOf(type).Achievements); }
  AchievementPtr GetAchievementWithSieral(std::int32_t serial) const;  // null if not found
  std::vector<std::int32_t> GetGroups(AchievementType type) const;
  void SortAchievement(AchievementType type);
  void SortAchievement();
  // Returns true if `left` comes before `right`. For screens that sort their own lists.
  static bool SortAchievement(const Achievement& left, const Achievement& right);

  bool HasNewAchievements() const;
  bool HasNewAchievements(AchievementType type) const { return ListOf(type).HasNew; }
  // Count the achievements with a reward to claim.
  std::int32_t GetCompletedAchievementsCount() const;
  std::int32_t GetCompletedAchievementsCount(AchievementType type) const;

  // Returns when the player last viewed this list, in Unix seconds. If the player never has, returns when the account
  // was created.
  std::int64_t GetLastSeenTime(AchievementType type) const;
  void SetLastSeenTime(AchievementType type);  // sets it to now

 protected:
  void ResetAchievements();

 private:
  struct List {
    AchievementList Achievements;
    bool HasNew = false;
  };
  static std::size_t IndexOf(AchievementType type);
  const List& ListOf(AchievementType type) const { return lists_[IndexOf(type)]; }
  List& ListOf(AchievementType type) { return lists_[IndexOf(type)]; }
  AchievementPtr AddAchievementWithoutCallback(const QuestState::GameEventPtr& gameEvent);

  AchievementList all_;
  std::array<List, 4> lists_;
};

AchievementState& Achievements();

}  // namespace talvora
