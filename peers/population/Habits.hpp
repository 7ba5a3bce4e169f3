#pragma once

#include <functional>

#include "client/protocol/transport/Batch.hpp"
#include "peers/player/SocialLog.hpp"
#include "peers/population/Neighbourhood.hpp"

namespace talvora {

class ChatServer;
class GameServer;

// What the neighbours do for and with the players. They send the game server the requests that a client would, so no
// rule is theirs to break; what it refuses, they let go.
class Habits {
 public:
  // `readyToBuy` gives a neighbour the gold and the room for a purchase. Throws for a habit that nobody knows.
  Habits(GameServer& server, ChatServer& chat, const Neighbourhood& neighbourhood, std::uint64_t seed,
         std::function<void(std::int64_t neighbour, std::int64_t seller)> readyToBuy);

  // Does what is due for the player. Nothing runs by a timer: he sees the others only through his own requests, so
  // they act right before these, and the same play meets the same neighbours.
  void TakeTurns(std::int64_t member, const std::vector<MessagePtr>& comingRequests);

 private:
  struct Deed {
    void (Habits::*Do)(std::int64_t member);
    const XDR::MessageType* Answers;  // the request that starts its wait anew; null for none
  };
  static Deed DeedOf(const std::string& habit);

  // Any neighbour for whom the test holds, which sees the player's session; 0 for none.
  std::int64_t Choose(std::int64_t member, const std::function<bool(Session&, const Census::Person&)>& fits);
  std::int32_t Send(std::int64_t neighbour, const XDR::IMessage& request);
  template <class Request>
  bool Ask(std::int64_t neighbour, std::int64_t about);
  template <class Request>
  void DoFavour(std::int64_t member, SocialLog::Kind favour);

  void Befriend(std::int64_t member);
  void FollowBack(std::int64_t member);
  void Agree(std::int64_t member);
  void GiveGem(std::int64_t member);
  void GivePoints(std::int64_t member);
  void Post(std::int64_t member);
  void Buy(std::int64_t member);
  void Admit(std::int64_t member);
  void Join(std::int64_t member);
  void Chat(std::int64_t member);

  GameServer& server_;
  ChatServer& chat_;
  const Neighbourhood& neighbourhood_;
  std::function<void(std::int64_t, std::int64_t)> readyToBuy_;
  std::vector<Deed> deeds_;  // by the rows of the habits
  Random dice_;
};

}  // namespace talvora
