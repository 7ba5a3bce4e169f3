/*
 * Keeps the quests for new players, grouped by day, and follows each from in progress through
 * receivable to received. The server's list replaces all quests in SetNewbieQuestData(), which
 * also starts the watching. OnUpdate() then compares each quest with the player's counts, moves it
 * on and raises OnChangeNewbieQuest, until all is finished. A claim goes through ReceiveReward()
 * and then Refresh(), and the next OnUpdate() moves the quest to the received set.
 */
#include "client/state/quests/NewbieQuestState.hpp"

#include <algorithm>
#include <limits>

#include "client/protocol/messages/community/NewbieQuests.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/PlayerScriptHost.hpp"
#include "client/state/rules/checks/Quests.hpp"
#include "engine/app/App.hpp"
#include "engine/base/ParseNumber.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

using NewbieQuest = NewbieQuestState::NewbieQuest;

constexpr const char* UpdateTimeKey = "LastNewbieQuestUpdateTime";
// The stored time counts ticks of 0.1 microseconds since the year 1.
constexpr std::int64_t TicksPerMicrosecond = 10, TicksAtUnixEpoch = 621'355'968'000'000'000;

}  // namespace

// The row must not be null, since the count is read through it. The set is chosen here so that
// OnUpdate() doesn't announce quests that were already completed when they arrived.
NewbieQuest::NewbieQuest(const Proto_NewbieQuest& record, RowPtr<QuestTables::NewbieQuest> row)
    : row_(std::move(row)),
      questDay_(record.QuestDay),
      startCount_(record.CurrentCount),
      received_(record.Received > 0) {
  if (received_) {
    set_ = Set::Received;
  } else if (IsCompleted()) {
    set_ = Set::Receivable;
    wasCompleted_ = true;
  }
}

// Counts from the value that the server sent as the start: a present count of 12 with a start of 5
// gives 7. The result can be negative. There is no live event behind these quests, hence the null.
std::int32_t NewbieQuest::CurrentValue() const {
  using Limits = std::numeric_limits<std::int32_t>;
  const std::int64_t value = PlayerScriptHost().Progress(nullptr, row_->TargetType, row_->TargetId) - startCount_;
  return static_cast<std::int32_t>(std::clamp<std::int64_t>(value, Limits::min(), Limits::max()));
}

bool NewbieQuest::ReceiveReward(Vec3 position) {
  if (received_ || willReceived_ || !IsCompleted()) return false;
  // Set before anything is sent, so that a second call is refused while the reward is on its way.
  // The quest counts as received only after Refresh().
  willReceived_ = true;
  GetNewbieRewardRequest request;
  request.questId = row_->Id;
  request.day = questDay_;
  Report(request);  // must be sent before the level-up that the reward may cause
  Game().FlyRewardOnScreen({row_->RewardType, row_->RewardId, row_->RewardCount}, position);
  return true;
}

// Without a pending claim this changes nothing. The quest stays in its set until the next
// OnUpdate().
void NewbieQuest::Refresh() {
  if (!willReceived_) return;
  willReceived_ = false;
  received_ = true;
}

// Also stops OnUpdate() until a new list arrives. No signal is raised.
void NewbieQuestState::ResetNewbieQuests() {
  newbieQuests_.clear();
  isWatching_ = false;
}

Reply<> NewbieQuestState::RequestNewbieQuestList(bool sendImmediately) {
  return Ask(GetNewbieQuestListRequest(),
             {.IsOnErrorRestart = true, .SendImmediately = sendImmediately, .ShowWaiting = sendImmediately},
             [](const GetNewbieQuestListResponse& answer) { NewbieQuests().SetNewbieQuestData(answer.mylist); });
}

// Quests that the tables don't have are left out. The others become new objects, so a pointer kept
// from before refers to a quest that OnUpdate() no longer moves on.
void NewbieQuestState::SetNewbieQuestData(const std::vector<Proto_NewbieQuest>& newbieQuests) {
  SetLastNewbieQuestUpdateTime(Timer::GetLocalDateTime());
  newbieQuests_.clear();
  for (const Proto_NewbieQuest& record : newbieQuests)
    if (auto row = QuestRows().GetNewbieQuest(record.QuestId))
      newbieQuests_.push_back(std::make_shared<NewbieQuest>(record, std::move(row)));
  isWatching_ = true;
  OnChangeNewbieQuest();
}

// A quest moves by one set at most in each call, and one signal covers all changes. A receivable
// quest doesn't go back if its count falls later.
void NewbieQuestState::OnUpdate() {
  if (!isWatching_) return;
  using Set = NewbieQuest::Set;
  bool hasChanged = false;
  for (const NewbieQuestPtr& quest : newbieQuests_) {
    if (quest->set_ == Set::InProgress && quest->IsCompleted()) {
      quest->set_ = Set::Receivable;
      quest->wasCompleted_ = true;
      hasChanged = true;
    } else if (quest->set_ == Set::Receivable && quest->received_) {
      quest->set_ = Set::Received;
      hasChanged = true;
    }
  }
  // Worked out after the moves, so that it sees their result. When the watching ends, the signal
  // is raised once more even if no quest has moved.
  isWatching_ = !IsNewbieQuestFinished();
  if (hasChanged || !isWatching_) OnChangeNewbieQuest();
}

// The highest day among the quests, or 1 if there are none. Quests of days 1, 2 and 3 give 3.
std::int32_t NewbieQuestState::GetNewbieQuestCurrentDay() const {
  std::int32_t day = 1;
  for (const NewbieQuestPtr& quest : newbieQuests_) day = std::max<std::int32_t>(day, quest->QuestDay());
  return day;
}

NewbieQuestState::NewbieQuestList NewbieQuestState::GetNewbieQuestWithDay(std::int32_t day) const {
  NewbieQuestList quests;
  for (const NewbieQuestPtr& quest : newbieQuests_)
    if (quest->QuestDay() == day) quests.push_back(quest);
  return quests;
}

NewbieQuestState::NewbieQuestPtr NewbieQuestState::GetNewbieQuestWithDayAndQuestId(std::int32_t day,
                                                                                   std::int32_t questId) const {
  for (const NewbieQuestPtr& quest : newbieQuests_)
    if (quest->QuestDay() == day && quest->QuestId() == questId) return quest;
  return nullptr;
}

NewbieQuestState::NewbieQuestStateOfDay NewbieQuestState::GetNewbieQuestStateOfDay(std::int32_t day) const {
  const NewbieQuestList quests = GetNewbieQuestWithDay(day);
  // Must come first, because all_of is true for an empty list and the day would count as cleared.
  if (quests.empty()) return NewbieQuestStateOfDay::None;
  if (std::ranges::all_of(quests, [](const auto& quest) { return quest->Received(); }))
    return NewbieQuestStateOfDay::Clear;
  // Asks for the present completion, not the set, so it can be ahead of OnUpdate(). With two
  // quests received and a third completed, the day is New; with the third unfinished, it is None.
  const bool isReceivable =
      std::ranges::any_of(quests, [](const auto& quest) { return !quest->Received() && quest->IsCompleted(); });
  return isReceivable ? NewbieQuestStateOfDay::New : NewbieQuestStateOfDay::None;
}

// Nothing here clears the flag, so claiming a reward doesn't lower this count.
std::int32_t NewbieQuestState::GetNewbieQuestCompledCount() const {
  return static_cast<std::int32_t>(
      std::ranges::count_if(newbieQuests_, [](const auto& each) { return each->wasCompleted_; }));
}

// Goes by the sets as OnUpdate() last left them.
std::int32_t NewbieQuestState::CountQuests(NewbieQuest::Set set) const {
  return static_cast<std::int32_t>(
      std::ranges::count_if(newbieQuests_, [&](const auto& each) { return each->set_ == set; }));
}

std::int64_t NewbieQuestState::GetNewbieQuestElapsedTime() {
  return static_cast<std::int64_t>(Timer::GetUnixTime()) - Self().CreateTime;
}

std::int64_t NewbieQuestState::GetNewbieQuestRemainTime() { return Actions::NewbieSecondsLeft(); }

// A missing or unreadable time gives 0 ticks, which is the year 1 and so older than any real
// update. A stored value of 621355968000000010 is 1 microsecond after the start of 1970.
DateTime NewbieQuestState::GetLastNewbieQuestUpdateTime() {
  const std::string text = App::current().preferences().getText(UpdateTimeKey).value_or("");
  const std::int64_t ticks = parseNumber<std::int64_t>(text).value_or(0);
  return DateTime(std::chrono::microseconds((ticks - TicksAtUnixEpoch) / TicksPerMicrosecond));
}

// The reverse of the reading above, and the two must change together. One second after the start
// of 1970 adds 10,000,000 ticks.
void NewbieQuestState::SetLastNewbieQuestUpdateTime(DateTime date) {
  const std::int64_t ticks = date.time_since_epoch().count() * TicksPerMicrosecond + TicksAtUnixEpoch;
  App::current().preferences().setTextAndSave(UpdateTimeKey, std::to_string(ticks));
}

}  // namespace talvora
