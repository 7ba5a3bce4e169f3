#pragma once

#include <cstdint>
#include <stdexcept>

#include "client/protocol/NetworkResultCode.hpp"
#include "peers/server/States.hpp"

namespace talvora {

class GameServer;

// The player who has sent the current request. Always the player who is logged in, even if the request contains another
// id.
class Session {
 public:
  Session(GameServer& server, States& states, std::int64_t memberId, std::int64_t now)
      : Server(server), MemberId(memberId), Now(now), states_(states) {}

  GameServer& Server;
  const std::int64_t MemberId;
  const std::int64_t Now;  // the server's clock, in Unix seconds

  // Returns the session of another member, with the same Now.
  Session ForMember(std::int64_t memberId) const { return {Server, states_, memberId, Now}; }

  template <class Stored>
  Stored& State() {
    return StateOf<Stored>(MemberId);
  }
  template <class Stored>
  Stored& StateOf(std::int64_t memberId) {
    return states_.Get<Stored>(memberId);
  }
  // Null if the member has no such state.
  template <class Stored>
  Stored* FindStateOf(std::int64_t memberId) {
    return states_.Find<Stored>(memberId);
  }
  // Returns a state that all players share, such as the guilds.
  template <class Stored>
  Stored& SharedState() {
    return StateOf<Stored>(0);
  }
  template <class Stored>
  std::vector<std::int64_t> FindMembersWithState() {
    return states_.FindOwners(Stored::Name);
  }
  // Deletes the player's states if the request succeeds. Keeps those whose class sets OutlivesVillage.
  void GiveUpVillage() { states_.GiveUpVillage(MemberId); }

 private:
  States& states_;
};

// Handlers throw this to refuse a request. All changes made by the request are then undone.
class Refusal : public std::runtime_error {
 public:
  explicit Refusal(NetworkResultCode code, const std::string& text = "") : std::runtime_error(text), Code(code) {}
  NetworkResultCode Code;
};

// Returns the row, or refuses the request if it is null.
template <class Row>
Row RequireRow(Row row, const char* why = "") {
  if (!row) throw Refusal(NetworkResultCode::MISSING_MASTER_DATA, why);
  return row;
}

}  // namespace talvora
