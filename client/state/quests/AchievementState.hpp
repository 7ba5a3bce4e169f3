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

// The player's missions of the day and the week, the permanent ones, and those for beginners. Each is a live event.
class AchievementState {
 public:
  // All are made anew when the events change.
  class Achievement {
   public:
    explicit Achievement(QuestState::GameEventPtr gameEvent);

    std::int32_t Serial() const;
    std::int32_t AchievementId() const { return achievementId_; }
    // Its row of the table; null if there is none. It then counts as permanent and can't be claimed.
    const Record<AchievementTables::Achievement>& MasterDataAchievement() const { return row_; }
    AchievementType Type() const { return row_ ? AchievementType{row_->Type} : AchievementType::Permanently; }
    AchievementSubType SubType() const { return row_ ? AchievementSubType{row_->SubType} : AchievementSubType::None; }
    std::int32_t Group() const { return row_ ? std::int32_t{row_->Group} : 0; }
    std::string Title() const;
    std::string Desc() const;
    Rewards::Reward Reward1() const;
    Rewards::Reward Reward2() const;
    // At the phone's game service; empty for none.
    std::string GoogleID() const { return row_ ? row_->GoogleAchievement : ""; }

    // What is counted: a GameDataType and its parameter.
    std::int32_t RequirmentType() const { return row_ ? std::int32_t{row_->TargetType} : 0; }
    std::int32_t RequirmentID() const { return row_ ? std::int32_t{row_->TargetId} : 0; }
    std::int32_t RequirmentAmount() const { return row_ ? std::int32_t{row_->TargetValue} : 0; }
    std::int32_t CurrentAmount() const;  // from 0 to the one above
    float Progress() const;              // from 0 to 1
    std::int64_t StartTime() const;      // Unix seconds; 0 for none
    // The player hasn't looked at it yet.
    bool isNew() const;
    bool isCompleted() const { return isCompleted_; }
    bool isReceived() const { return isReceived_; }    // its reward was claimed
    bool willReceive() const { return willReceive_; }  // it is on its way to the player
    bool isExposed() const { return isExposed_; }
    bool IsReceivable() const { return isCompleted_ && !isReceived_ && !willReceive_; }

    // After its event has changed, and when the claimed reward has arrived.
    void Refresh();
    // With `callback` it tells when it has become complete, or is so no longer.
    bool CheckComplete(bool callback);
    // Whether the event is over and can be reported.
    bool ExcuteMain(PlayerScriptHost& host);
    // Claims the reward, which flies from that place on the screen, or from its middle.
    bool ReceiveReward(std::optional<Vec3> position);
    // Marks one without a start as seen, here and with the next batch to the server.
    void SetExposed();

   private:
    void ReadEvent();

    QuestState::GameEventPtr gameEvent_;
    std::int32_t achievementId_ = 0;
    Record<AchievementTables::Achievement> row_;
    bool isCompleted_ = false, isReceived_ = false, willReceive_ = false, isExposed_ = false;
  };
  using AchievementPtr = std::shared_ptr<Achievement>;
  using AchievementList = std::vector<AchievementPtr>;

  // Event serial and id of the one that changed, 0 for any; true when the player should be told of it.
  Signal<std::int32_t, std::int32_t, bool> OnChangeAchievement;
  // Each look at an achievement: the phone's game service follows its progress.
  Signal<const Achievement&> OnReportProgress;

  void SetAchievements();
  // For events that begin on this side. Null for others, and for achievements that the tables don't offer.
  AchievementPtr AddAchievement(const QuestState::GameEventPtr& gameEvent);

  // In the order of their events.
  AchievementList GetAchievements() const { return all_; }
  // What can be claimed comes first, what was claimed last.
  AchievementList GetAchievements(AchievementType type) const { return ListOf(type).Achievements; }
  std::int32_t GetAchievementsCount(AchievementType type) const { return std::ssize(ListOf(type).Achievements); }
  AchievementPtr GetAchievementWithSieral(std::int32_t serial) const;  // null for none
  std::vector<std::int32_t> GetGroups(AchievementType type) const;
  void SortAchievement(AchievementType type);
  void SortAchievement();
  // Whether `left` stands before `right`, for screens that sort a list of their own.
  static bool SortAchievement(const Achievement& left, const Achievement& right);

  bool HasNewAchievements() const;
  bool HasNewAchievements(AchievementType type) const { return ListOf(type).HasNew; }
  // How many can be claimed.
  std::int32_t GetCompletedAchievementsCount() const;
  std::int32_t GetCompletedAchievementsCount(AchievementType type) const;

  // When the player last looked at that kind, in Unix seconds: at first, when his account was made.
  std::int64_t GetLastSeenTime(AchievementType type) const;
  void SetLastSeenTime(AchievementType type);  // now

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
