/*
 * Gives the banner one text at a time: Update clears a notice whose time is up, lets the first due
 * one take the free place, and raises OnChange once for both.
 */
#include "client/state/social/NoticeSchedule.hpp"

#include <algorithm>

#include "client/foundation/time/Timer.hpp"

namespace talvora {
namespace {

constexpr std::uint64_t ShowingSeconds = 5;

}  // namespace

void NoticeSchedule::SetNotices(const RowList<CommunityTables::InGameNotice>& notices) {
  std::vector<Turn> turns;
  for (const auto& notice : notices) {
    const auto known =
        std::ranges::find(turns_, notice->NoticeId, [](const Turn& turn) { return turn.Notice->NoticeId; });
    // A new notice is due from the next second, because Update needs a time later than After.
    turns.push_back({notice, known == turns_.end() ? Timer::GetUnixTime() : known->After});
  }
  turns_ = std::move(turns);
}

void NoticeSchedule::Postpone() { showingUntil_ = Timer::GetUnixTime() + ShowingSeconds; }

void NoticeSchedule::Update() {
  const std::uint64_t now = Timer::GetUnixTime();
  bool hasChanged = !showing_.empty() && now >= showingUntil_;
  if (hasChanged) showing_.clear();
  for (Turn& turn : turns_) {
    if (!turn.Notice->IsActive() || turn.After >= now) continue;
    // With RepeatTime 60 and now = 1000, After becomes 1060 and the notice is due again from 1061.
    // A negative interval counts as 0.
    turn.After = now + static_cast<std::uint64_t>(std::max(turn.Notice->RepeatTime, 0));
    if (!showing_.empty()) continue;
    showing_ = turn.Notice->Notice;
    showingUntil_ = now + ShowingSeconds;
    hasChanged = true;
  }
  if (hasChanged) OnChange();
}

}  // namespace talvora
