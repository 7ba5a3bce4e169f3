#include "peers/player/SocialLog.hpp"

#include <algorithm>

#include "peers/player/Calendar.hpp"

namespace talvora {

SocialLog& SocialLog::GetCurrent(Session& session) {
  constexpr std::int32_t DaysKept = 3;  // including today
  SocialLog& log = session.SharedState<SocialLog>();
  log.today_ = DayOf(session.Now);
  std::erase_if(log.deeds_, [&](const Deed& deed) { return deed.Day <= log.today_ - DaysKept; });
  return log;
}

bool SocialLog::HasDone(Kind what, std::int64_t from, std::int64_t to) const {
  return std::ranges::any_of(
      deeds_, [&](const Deed& deed) { return IsToday(deed, what) && deed.From == from && deed.To == to; });
}

std::int32_t SocialLog::CountGiven(Kind what, std::int64_t from) const {
  return static_cast<std::int32_t>(
      std::ranges::count_if(deeds_, [&](const Deed& deed) { return IsToday(deed, what) && deed.From == from; }));
}

std::vector<SocialLog::Deed*> SocialLog::Received(Kind what, std::int64_t to) {
  std::vector<Deed*> received;
  for (Deed& deed : deeds_)
    if (IsToday(deed, what) && deed.To == to) received.push_back(&deed);
  return received;
}

void SocialLog::RemovePlayer(std::int64_t member) {
  std::erase_if(deeds_, [member](const Deed& deed) { return deed.From == member || deed.To == member; });
}

}  // namespace talvora
