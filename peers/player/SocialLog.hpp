#pragma once

#include <vector>

#include "peers/server/Session.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {

// What players have done for each other in the last few days, such as gifts and visits.
class SocialLog final : public StoredFields<SocialLog> {
 public:
  static constexpr const char* Name = "social log";

  // The first three values are those in the table of social actions. Parting means that the player has removed a
  // friend.
  enum class Kind : std::int8_t { Gem = 1, Piggy = 2, FriendPoint = 3, Visit = 100, Parting = 101 };
  struct Deed {
    Kind What;
    std::int64_t From, To;
    std::int32_t Day;
    bool IsCollected = false;  // only for gems
    auto Fields() { return std::tie(What, From, To, Day, IsCollected); }
  };

  // Returns the shared log, after removing outdated entries.
  static SocialLog& GetCurrent(Session& session);

  std::int32_t Today() const { return today_; }  // days since 1970, in the game's time zone
  std::vector<Deed> GetRecentDeeds() const;      // of the last three days, including today
  // Returns the gems that the owner hasn't collected yet, and all of today's. The earliest come first.
  std::vector<Deed*> GetGemsInNest(std::int64_t owner);

  // The next four functions add or search today's entries only.
  void AddDeed(Kind what, std::int64_t from, std::int64_t to) { deeds_.push_back({what, from, to, today_}); }
  bool HasDone(Kind what, std::int64_t from, std::int64_t to) const;
  std::int32_t CountGiven(Kind what, std::int64_t from) const;
  std::int32_t CountReceived(Kind what, std::int64_t to) const;

  void RemovePlayer(std::int64_t member);

  auto Fields() { return std::make_tuple(Rest<std::vector<Deed>>{deeds_}); }

 private:
  static bool IsWaitingGem(const Deed& deed) { return deed.What == Kind::Gem && !deed.IsCollected; }
  bool IsRecent(const Deed& deed) const { return deed.Day > today_ - 3; }
  bool IsToday(const Deed& deed, Kind what) const { return deed.What == what && deed.Day == today_; }

  std::vector<Deed> deeds_;
  std::int32_t today_ = 0;
};

}  // namespace talvora
