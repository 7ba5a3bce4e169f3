#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

// Passes chat messages on to everybody in the same channel. Runs on its own thread and only listens on this machine.
// All functions can be called from any thread.
class ChatServer {
 public:
  explicit ChatServer(std::uint16_t port = 0);  // 0 for any free port
  ~ChatServer();
  std::uint16_t Port() const;

  // Returns a token with which this player can log in once. The game server sends it over its encrypted connection; the
  // client puts it into the SessionKey of its ChatLoginRequest.
  std::string IssueToken(std::int64_t memberId, std::string nickname);

  // True for a channel that is open to all: the numbers from 1 to 999. Every other channel is a guild's id.
  static bool IsGeneral(std::string_view channel);
  // Decides who may enter a guild's channel; without this check, nobody may. Called on the chat thread.
  using GuildCheck = std::function<bool(std::int64_t memberId, const std::string& guildId)>;
  void SetGuildCheck(GuildCheck isMember);

  // Decides whose messages are dropped; without this check, nobody's are. Called on the chat thread.
  using BanCheck = std::function<bool(std::int64_t memberId)>;
  void SetBanCheck(BanCheck isBanned);

  // Called on the chat thread for each message of a player that is passed on.
  using Tally = std::function<void(std::int64_t memberId)>;
  void SetTally(Tally countLine);

  // For simulated players, who have no client. When a player has entered a channel or written something there, the
  // callback is called on the chat thread, and returns what the simulated players write.
  struct Line {
    std::int64_t MemberId = 0;
    std::string Nickname, Text;
  };
  enum class Occasion { Entered, Spoke };
  using Company = std::function<std::vector<Line>(std::int64_t memberId, bool isGuild, Occasion occasion)>;
  void SetCompany(Company company);
  void SayNear(std::int64_t memberId, Line line);  // in the player's open channel, if any

  // Sends an official message to everybody in the channel.
  void Announce(const std::string& channel, const std::string& text);
  // Tells the player about a chat ban after reports by others. `until` is in Unix seconds.
  void TellReportBan(std::int64_t memberId, std::int64_t until);
  // Closes all connections, for tests.
  void DropConnections();
  // Returns when all received messages have been handled.
  void Settle();

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace talvora
