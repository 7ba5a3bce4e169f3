#include "client/state/social/NoticeSchedule.hpp"

#include <algorithm>
#include <utility>

#include "client/foundation/time/Timer.hpp"

namespace talvora {

void NoticeSchedule::SetNotices(const RecordList<CommunityTables::InGameNotice>& notices) {
  std::vector<Turn> turns;
  for (const auto& notice : notices) {
    const auto known =
        std::ranges::find(turns_, notice->NoticeId, [](const Turn& turn) { return turn.Notice->NoticeId; });
    turns.push_back({notice, known == turns_.end() ? Timer::GetUnixTime() : known->After});
  }
  turns_ = std::move(turns);
}

std::string NoticeSchedule::Showing() const { return Timer::GetUnixTime() < showingUntil_ ? showing_ : ""; }

void NoticeSchedule::Update() {
  constexpr std::uint64_t ShowingSeconds = 5;
  const std::uint64_t now = Timer::GetUnixTime();
  std::string text = Showing();
  for (Turn& turn : turns_) {
    if (!turn.Notice->IsActive() || turn.After >= now) continue;
    turn.After = now + static_cast<std::uint64_t>(std::max(turn.Notice->RepeatTime, 0));
    if (!text.empty()) continue;
    text = turn.Notice->Notice;
    showingUntil_ = now + ShowingSeconds;
  }
  if (std::exchange(showing_, text) != text) OnChange();
}

}  // namespace talvora
