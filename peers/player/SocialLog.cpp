/*
 * Searches and tidies the shared list of what players did for each other. GetCurrent must come
 * first, because it sets the day that the other methods compare with and drops old deeds. Deeds
 * are appended, so the list stays in order of time.
 */
#include "peers/player/SocialLog.hpp"

#include <algorithm>
#include <iterator>

#include "peers/player/Calendar.hpp"

namespace talvora {

SocialLog& SocialLog::GetCurrent(Session& session) {
  constexpr std::int32_t DaysInNest = 30;
  SocialLog& log = session.SharedState<SocialLog>();
  // Must precede the clean-up, since IsRecent reads today_, which isn't stored.
  log.today_ = DayOf(session.Now);
  std::erase_if(log.deeds_, [&](const Deed& deed) {
    // On day 100, deeds from day 98 on stay. Uncollected gems stay longer, from day 71 on.
    return !log.IsRecent(deed) && (!IsWaitingGem(deed) || deed.Day <= log.today_ - DaysInNest);
  });
  return log;
}

std::vector<SocialLog::Deed> SocialLog::GetRecentDeeds() const {
  std::vector<Deed> recent;
  std::ranges::copy_if(deeds_, std::back_inserter(recent), [this](const Deed& deed) { return IsRecent(deed); });
  return recent;
}

bool SocialLog::HasDone(Kind what, std::int64_t from, std::int64_t to) const {
  return std::ranges::any_of(
      deeds_, [&](const Deed& deed) { return IsToday(deed, what) && deed.From == from && deed.To == to; });
}

std::int32_t SocialLog::CountGiven(Kind what, std::int64_t from) const {
  return static_cast<std::int32_t>(
      std::ranges::count_if(deeds_, [&](const Deed& deed) { return IsToday(deed, what) && deed.From == from; }));
}

std::int32_t SocialLog::CountReceived(Kind what, std::int64_t to) const {
  return static_cast<std::int32_t>(
      std::ranges::count_if(deeds_, [&](const Deed& deed) { return IsToday(deed, what) && deed.To == to; }));
}

// The pointers let the caller mark gems as collected, but adding or removing deeds invalidates
// them.
std::vector<SocialLog::Deed*> SocialLog::GetGemsInNest(std::int64_t owner) {
  std::vector<Deed*> gems;
  for (Deed& deed : deeds_)
    if (deed.To == owner && (IsWaitingGem(deed) || IsToday(deed, Kind::Gem))) gems.push_back(&deed);
  return gems;
}

// Removes deeds in both directions, given and received.
void SocialLog::RemovePlayer(std::int64_t member) {
  std::erase_if(deeds_, [member](const Deed& deed) { return deed.From == member || deed.To == member; });
}

}  // namespace talvora
