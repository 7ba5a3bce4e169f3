#pragma once

#include <functional>

#include "client/protocol/transport/Batch.hpp"
#include "peers/player/SocialLog.hpp"
#include "peers/population/Neighbourhood.hpp"

namespace talvora {

class ChatServer;
class GameServer;

// Makes the neighbours (simulated players) befriend the players, give them gems, buy from them and so on. They send the
// same requests as a client, so all rules apply to them. Refused requests are ignored.
class Habits {
 public:
  // `readyToBuy` must give a neighbour enough gold and space for a purchase. Throws if habits.txt contains an unknown
  // habit.
  Habits(GameServer& server, ChatServer& chat, const Neighbourhood& neighbourhood, std::uint64_t seed,
         std::function<void(std::int64_t neighbour, std::int64_t seller)> readyToBuy);

  // Makes the neighbours do what is due for this player, such as sending a gem. Called before the player's own requests
  // instead of by a timer, so that the same requests always lead to the same result.
  void RunDueHabits(std::int64_t member, const std::vector<MessagePtr>& comingRequests);

 private:
  struct Deed {
    void (Habits::*Do)(std::int64_t member);
    const XDR::MessageType* Answers;  // the player's request that restarts the waiting time; null if there is none
  };
  static Deed FindDeed(const std::string& habit);

  // Returns a random neighbour for whom `fits` returns true, or 0. `fits` receives the session of `member`.
  std::int64_t ChooseNeighbour(std::int64_t member, const std::function<bool(Session&, const Census::Person&)>& fits);
  std::int32_t Send(std::int64_t neighbour, const XDR::IMessage& request);
  template <class Request>
  bool Ask(std::int64_t neighbour, std::int64_t about);
  template <class Request>
  void DoFavour(std::int64_t member, SocialLog::Kind favour);

  void AskToBeBestFriends(std::int64_t member);
  void FollowBack(std::int64_t member);
  void AcceptBestFriend(std::int64_t member);
  void GiveGem(std::int64_t member);
  void GivePoints(std::int64_t member);
  void PostOnBoard(std::int64_t member);
  void Buy(std::int64_t member);
  void AcceptGuildApplicant(std::int64_t member);
  void Join(std::int64_t member);
  void Chat(std::int64_t member);

  GameServer& server_;
  ChatServer& chat_;
  const Neighbourhood& neighbourhood_;
  std::function<void(std::int64_t, std::int64_t)> readyToBuy_;
  std::vector<Deed> deeds_;  // in the order of habits.txt
  Random dice_;
};

}  // namespace talvora
