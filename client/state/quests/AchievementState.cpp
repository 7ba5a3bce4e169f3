/*
 * Turns the player's achievement events into missions, sorts them into four lists and handles
 * their completion and rewards. Each mission joins a live event, which holds the changing values,
 * with a table row, which holds the target and the rewards. Both SetAchievements() and
 * AddAchievement() build missions through AddAchievementWithoutCallback(), then sort and raise
 * OnChangeAchievement. Completion and claims are decided by library scripts that run on the event,
 * and the results are kept in flags that Refresh() brings up to date. Changing a mission's flags
 * doesn't sort its list again.
 */
#include "client/state/quests/AchievementState.hpp"

#include <algorithm>
#include <tuple>

#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/protocol/ScriptValues.hpp"
#include "client/protocol/messages/events/LiveEvents.hpp"
#include "client/protocol/messages/events/ProtectedScripts.hpp"
#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/state/Ask.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/PlayerScriptHost.hpp"
#include "engine/app/App.hpp"
#include "engine/base/ParseNumber.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

using Achievement = AchievementState::Achievement;
using GameEventSystem::ReadVariable;

// The types of missions that have their own list. Missions of other types are in the list of permanent missions.
constexpr AchievementType ListedTypes[] = {AchievementType::Daily, AchievementType::Weekly,
                                           AchievementType::Permanently, AchievementType::Beginer};

// The times are stored on the device under these keys. If a key changes, the stored time is no
// longer found and GetLastSeenTime() falls back to the creation of the account.
const char* LastSeenKey(AchievementType type) {
  switch (type) {
    case AchievementType::Daily:
      return "LastSeenTime_Daily";
    case AchievementType::Weekly:
      return "LastSeenTime_Weekly";
    case AchievementType::Permanently:
      return "LastSeenTime_Permanently";
    default:
      return "LastSeenTime_Beginer";
  }
}

}  // namespace

// Passes false because the mission isn't in any list yet, so a listener couldn't find it by its
// serial. OnReportProgress is raised even so if the tables have the mission.
Achievement::Achievement(QuestState::GameEventPtr gameEvent) : gameEvent_(std::move(gameEvent)) {
  ReadEvent();
  CheckComplete(false);
}

// The row is looked up by the event's own AchievementId variable, so it must be read before
// anything that needs the target, the type or the rewards.
void Achievement::ReadEvent() {
  GameEventSystem::VariableMap& variables = gameEvent_->LocalVariables.values;
  achievementId_ = static_cast<std::int32_t>(ReadVariable(variables, "AchievementId", std::int64_t{}));
  isReceived_ = ReadVariable(variables, "IsRewardReceived", false);
  row_ = AchievementRows().GetAchievementData(achievementId_);
  CurrentAmount();  // stores the initial count, unless the event has one already
}

std::int32_t Achievement::Serial() const { return gameEvent_->Serial; }

std::string Achievement::Title() const { return row_ ? TextManager::Instance().GetText(row_->Title) : ""; }
std::string Achievement::Desc() const { return row_ ? TextManager::Instance().GetText(row_->Desc) : ""; }

Rewards::Reward Achievement::Reward1() const {
  if (!row_) return {RewardType::None, 0, 0};
  return {RewardType{std::int32_t{row_->Reward1_Type}}, row_->Reward1_Id, row_->Reward1_Count};
}

Rewards::Reward Achievement::Reward2() const {
  if (!row_) return {RewardType::None, 0, 0};
  return {RewardType{std::int32_t{row_->Reward2_Type}}, row_->Reward2_Id, row_->Reward2_Count};
}

// The upper limit is raised to 0 at least, since std::clamp needs limits in the right order. With
// a target of 10, a count of 14 gives 10 and a count of -2 gives 0.
std::int32_t Achievement::CurrentAmount() const {
  if (!row_) return 0;
  const std::int64_t count = PlayerScriptHost().Progress(gameEvent_.get(), RequirmentType(), RequirmentID());
  return static_cast<std::int32_t>(std::clamp<std::int64_t>(count, 0, std::max(RequirmentAmount(), 0)));
}

// A target of 0 counts as reached, which also avoids a division by zero. A mission without a row
// has that target too. A count of 3 with a target of 12 gives 0.25.
float Achievement::Progress() const {
  const std::int32_t target = RequirmentAmount();
  return target > 0 ? static_cast<float>(CurrentAmount()) / static_cast<float>(target) : 1;
}

std::int64_t Achievement::StartTime() const {
  return ReadVariable(gameEvent_->LocalVariables.values, "StartTime", std::int64_t{});
}

// Missions with a start time are compared with the last view of their whole list, and one that
// started in the very second of that view counts as seen. The others carry their own flag in the
// event.
bool Achievement::isNew() const {
  if (StartTime() > 0) return Achievements().GetLastSeenTime(Type()) < StartTime();
  return ReadVariable(gameEvent_->LocalVariables.values, "IsNew", false);
}

// The event is read first because CheckComplete() relies on isReceived_. After a claim, this is
// where isReceived_ takes over from willReceive_.
void Achievement::Refresh() {
  ReadEvent();
  isExposed_ = willReceive_ = false;
  CheckComplete(true);
}

// Without a row the old value stays and no signal is raised. Otherwise OnReportProgress is raised
// on each call, even if nothing has changed.
bool Achievement::CheckComplete(bool callback) {
  if (!row_) return isCompleted_;
  const bool wasCompleted = isCompleted_;
  // A claimed mission counts as completed without running the script.
  isCompleted_ =
      isReceived_ || PlayerScriptHost().ExecuteLibraryScript(gameEvent_.get(), AchievementScripts::CheckComplete);
  Achievements().OnReportProgress(*this);
  if (callback && isCompleted_ != wasCompleted) Achievements().OnChangeAchievement(Serial(), gameEvent_->ID, false);
  return isCompleted_;
}

bool Achievement::ExcuteMain(PlayerScriptHost& host) { return host.Execute(*gameEvent_, PrivateScripts::Main); }

// Runs the reward script on the client first and reports it to the server only if it succeeded.
// IsReceivable() refuses a second claim while the first reward is still flying.
bool Achievement::ReceiveReward(std::optional<Vec3> position) {
  if (!row_ || !IsReceivable()) return false;
  const std::string script = RewardScriptOf(*gameEvent_);
  PlayerScriptHost host(position);
  const bool isRewarded = host.ExecuteLibraryScript(gameEvent_.get(), script);
  if (isRewarded) {
    willReceive_ = ReadVariable(gameEvent_->LocalVariables.values, "IsRewardReceived", false);
    // The script has paid a reward but left the mission open. It can't be claimed again until
    // CheckComplete() finds it completed once more.
    if (!willReceive_) isCompleted_ = false;
    GameEventSystem::ExecuteProtectedScriptRequest request;
    request.EventSerial = Serial();
    request.ScriptName = script;
    request.Time = gameEvent_->ID;
    Report(request);
  }
  // Raised after a failed script too, so that screens show the present state.
  Achievements().OnChangeAchievement(Serial(), gameEvent_->ID, false);
  return isRewarded;
}

// Does nothing for missions with a start time, which count as seen through the time of their list.
// isExposed_ prevents further requests until Refresh() clears it; if the script fails it stays
// false, and a later call can try again.
void Achievement::SetExposed() {
  if (isExposed_ || StartTime() != 0 || !isNew()) return;
  const std::string script = AchievementScripts::SetExposed;
  GameEventSystem::ExecuteProtectedScriptRequest request;
  request.EventSerial = Serial();
  request.ScriptName = script;
  Ask(request, {.SendImmediately = false, .ShowAlert = false});

  isExposed_ = PlayerScriptHost().ExecuteLibraryScript(gameEvent_.get(), script);
  Achievements().OnChangeAchievement(Serial(), gameEvent_->ID, false);
}

// The index follows the order of ListedTypes, so daily is 0 and beginner 3, and lists_ needs one
// entry for each. An unlisted type gives 2, after a single recursion, because Permanently is
// itself listed.
std::size_t AchievementState::IndexOf(AchievementType type) {
  const auto listed = std::ranges::find(ListedTypes, type);
  return listed == std::end(ListedTypes) ? IndexOf(AchievementType::Permanently)
                                         : static_cast<std::size_t>(listed - std::begin(ListedTypes));
}

// Clears the HasNew flags along with the lists, and raises no signal. SetAchievements() does that
// once the new missions are in place.
void AchievementState::ResetAchievements() {
  all_.clear();
  lists_ = {};
}

void AchievementState::SetAchievements() {
  ResetAchievements();
  const std::vector events = Quests().GetGameEvents().All();  // a copy, since a mission's script may add events
  for (const auto& event : events) AddAchievementWithoutCallback(event);
  SortAchievement();
  OnChangeAchievement(0, 0, false);
}

AchievementState::AchievementPtr AchievementState::AddAchievement(const QuestState::GameEventPtr& gameEvent) {
  AchievementPtr added = AddAchievementWithoutCallback(gameEvent);
  if (!added) return nullptr;
  SortAchievement(added->Type());
  OnChangeAchievement(added->Serial(), added->AchievementId(), added->Type() == AchievementType::Beginer);
  return added;
}

// Skips a serial that is already present, so the same event can't make two missions. The caller
// must sort the list and raise the signal.
AchievementState::AchievementPtr AchievementState::AddAchievementWithoutCallback(
    const QuestState::GameEventPtr& gameEvent) {
  if (gameEvent->Type != GameEventSystem::EventTypes::Achievement) return nullptr;
  if (GetAchievementWithSieral(gameEvent->Serial)) return nullptr;
  const auto offered = AchievementRows().GetAchievementData(gameEvent->ID);
  if (!offered || offered->Active != 1) return nullptr;

  const auto achievement = std::make_shared<Achievement>(gameEvent);
  all_.push_back(achievement);
  List& list = ListOf(achievement->Type());
  list.Achievements.push_back(achievement);
  // The flag is only ever set here, so one new mission is enough to mark the list. Viewing the
  // list or resetting all missions clears it.
  list.HasNew |= achievement->isNew();
  return achievement;
}

AchievementState::AchievementPtr AchievementState::GetAchievementWithSieral(std::int32_t serial) const {
  const auto found = std::ranges::find(all_, serial, [](const AchievementPtr& each) { return each->Serial(); });
  return found == all_.end() ? nullptr : *found;
}

// Groups are listed once each, in the order of the sorted missions. Missions of groups 2, 1 and 2
// give 2, 1.
std::vector<std::int32_t> AchievementState::GetGroups(AchievementType type) const {
  std::vector<std::int32_t> groups;
  for (const AchievementPtr& achievement : ListOf(type).Achievements)
    if (std::ranges::find(groups, achievement->Group()) == groups.end()) groups.push_back(achievement->Group());
  return groups;
}

void AchievementState::SortAchievement(AchievementType type) {
  std::ranges::stable_sort(ListOf(type).Achievements,
                           [](const auto& left, const auto& right) { return SortAchievement(*left, *right); });
}

void AchievementState::SortAchievement() {
  for (const AchievementType type : ListedTypes) SortAchievement(type);
}

// False sorts before true, hence the negations: unclaimed, completed and new missions come first,
// then lower groups and ids. A completed mission of group 5 thus precedes an unfinished one of
// group 1. While a reward is flying, the mission still ranks as completed and unclaimed.
bool AchievementState::SortAchievement(const Achievement& left, const Achievement& right) {
  const auto rank = [](const Achievement& each) {
    return std::tuple(each.isReceived(), !each.isCompleted(), !each.isNew(), each.Group(), each.AchievementId());
  };
  return rank(left) < rank(right);
}

bool AchievementState::HasNewAchievements() const { return std::ranges::any_of(lists_, &List::HasNew); }

std::int32_t AchievementState::GetCompletedAchievementsCount() const {
  std::int32_t count = 0;
  for (const AchievementType type : ListedTypes) count += GetCompletedAchievementsCount(type);
  return count;
}

std::int32_t AchievementState::GetCompletedAchievementsCount(AchievementType type) const {
  return static_cast<std::int32_t>(
      std::ranges::count_if(ListOf(type).Achievements, [](const auto& each) { return each->IsReceivable(); }));
}

// With no stored time, missions that began before the account was created don't count as new. Text
// that can't be parsed gives 0, so every mission with a start time is new.
std::int64_t AchievementState::GetLastSeenTime(AchievementType type) const {
  const auto text = App::current().preferences().getText(LastSeenKey(type));
  if (!text) return Self().CreateTime;
  return parseNumber<std::int64_t>(*text).value_or(0);
}

// The time is saved before the signal because isNew() reads it from the preferences, and listeners
// may call it.
void AchievementState::SetLastSeenTime(AchievementType type) {
  App::current().preferences().setTextAndSave(LastSeenKey(type), std::to_string(Timer::GetUnixTime()));
  ListOf(type).HasNew = false;
  OnChangeAchievement(0, 0, false);
}

}  // namespace talvora
