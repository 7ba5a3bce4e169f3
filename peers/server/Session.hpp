#pragma once

#include <cstdint>
#include <stdexcept>

#include "client/protocol/NetworkResultCode.hpp"
#include "peers/server/States.hpp"

namespace talvora {

class GameServer;

// The player who acts, while one request of his is carried out. It is always the one who has logged in, whatever
// numbers the request names.
class Session {
 public:
  Session(GameServer& server, States& states, std::int64_t memberId, std::int64_t now)
      : Server(server), MemberId(memberId), Now(now), states_(states) {}

  GameServer& Server;
  const std::int64_t MemberId;
  const std::int64_t Now;  // Unix seconds by the server's clock

  // The same moment for another member.
  Session Of(std::int64_t memberId) const { return {Server, states_, memberId, Now}; }

  template <class Stored>
  Stored& State() {
    return StateOf<Stored>(MemberId);
  }
  template <class Stored>
  Stored& StateOf(std::int64_t memberId) {
    return states_.Get<Stored>(memberId);
  }
  // Null where he has none.
  template <class Stored>
  Stored* FindStateOf(std::int64_t memberId) {
    return states_.Find<Stored>(memberId);
  }
  // What belongs to nobody alone, such as the market.
  template <class Stored>
  Stored& SharedState() {
    return StateOf<Stored>(0);
  }
  template <class Stored>
  std::vector<std::int64_t> MembersWith() {
    return states_.Owners(Stored::Name);
  }
  // All that he has begins anew with the next request, but for what outlives a village.
  void GiveUpVillage() { states_.GiveUpVillage(MemberId); }

 private:
  States& states_;
};

// Thrown by a handler to refuse its request; whatever it has changed is undone.
class Refusal : public std::runtime_error {
 public:
  explicit Refusal(NetworkResultCode code, const std::string& text = "") : std::runtime_error(text), Code(code) {}
  NetworkResultCode Code;
};

// A row of the tables. Whatever names one that they don't have is refused.
template <class Row>
Row OrRefuse(Row row, const char* why = "") {
  if (!row) throw Refusal(NetworkResultCode::MISSING_MASTER_DATA, why);
  return row;
}

}  // namespace talvora
