#pragma once

#include <optional>
#include <string>
#include <vector>

#include "peers/server/StoredFields.hpp"

namespace talvora {

// The sessions of one player. A new session ends the earlier ones only when it is first used, because the answer to the
// login may be lost.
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
  // Ends all earlier sessions. Returns false if a later session has ended this one.
  bool Activate(const Session& session);

  auto Fields() {
    return std::make_tuple(std::ref(NextTransaction), std::ref(ended_), Rest<std::vector<Session>>{sessions_});
  }

 private:
  static constexpr std::size_t Remembered = 20;

  std::vector<Session> sessions_;  // the oldest first
  std::int32_t ended_ = 0;         // number of sessions that have ended
};

}  // namespace talvora
