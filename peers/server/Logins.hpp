#pragma once

#include <optional>
#include <string>
#include <vector>

#include "peers/server/StoredFields.hpp"

namespace talvora {

// The sessions of one player. A new login ends the earlier ones when it is first used: until then its answer may have
// been lost on the way, and the player goes on with what he has.
class Logins final : public StoredFields<Logins> {
 public:
  static constexpr const char* Name = "logins";
  static constexpr bool OutlivesVillage = true;

  struct Session {
    std::string Id, Key;  // GUIDs
    auto Fields() { return std::tie(Id, Key); }
  };

  std::int32_t NextTransaction = 1;

  Session Open();
  const Session* Find(const std::string& id) const;
  // False for a session that was ended by a later one.
  bool Use(const Session& session);

  auto Fields() {
    return std::make_tuple(std::ref(NextTransaction), std::ref(ended_), Rest<std::vector<Session>>{sessions_});
  }

 private:
  static constexpr std::size_t Remembered = 20;

  std::vector<Session> sessions_;  // the oldest first
  std::int32_t ended_ = 0;         // how many of them
};

}  // namespace talvora
