#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

// Forwards chat messages to everybody in the same channel. Runs on its own thread and only accepts connections from
// this machine. All functions can be called from any thread.
class ChatServer {
 public:
  explicit ChatServer(std::uint16_t port = 0);  // 0 for any free port
  ~ChatServer();
  std::uint16_t Port() const;

  // Returns a token with which this player can log in once. The game server sends it over its encrypted connection; the
  // client puts it into the SessionKey of its ChatLoginRequest.
  std::string IssueToken(std::int64_t memberId, std::string nickname);

  // True for public channels, which are numbered from 1 to 999. All other channels are guild ids.
  static bool IsGeneral(std::string_view channel);
  // Decides who can join a guild's channel. Without this check, nobody can. Called on the chat thread.
  using GuildCheck = std::function<bool(std::int64_t memberId, const std::string& guildId)>;
  void SetGuildCheck(GuildCheck isMember);

  // Messages are dropped if this returns true for their sender. Called on the chat thread.
  using BanCheck = std::function<bool(std::int64_t memberId)>;
  void SetBanCheck(BanCheck isBanned);

  // Called on the chat thread for each player's message that the server forwards.
  using MessageCounter = std::function<void(std::int64_t memberId)>;
  void SetMessageCounter(MessageCounter countLine);

  // A message from a simulated player.
  struct Line {
    std::int64_t MemberId = 0;
    std::string Nickname, Text;
  };
  enum class Occasion { Entered, Spoke };
  // Called on the chat thread when a real player joins a channel or writes there. The returned lines are posted to that
  // channel.
  using SimulatedReplies = std::function<std::vector<Line>(std::int64_t memberId, bool isGuild, Occasion occasion)>;
  void SetSimulatedReplies(SimulatedReplies replies);
  void PostToChannelOf(std::int64_t memberId, Line line);  // posts to the player's public channel, if any

  // Sends an official message to everybody in the channel.
  void Announce(const std::string& channel, const std::string& text);
  // Notifies a player who is banned from the chat because others reported them. `until` is a Unix time in seconds.
  void NotifyReportBan(std::int64_t memberId, std::int64_t until);
  // Closes all connections, to test whether clients reconnect.
  void DropConnections();
  // Waits until all received messages have been handled.
  void WaitUntilIdle();

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace talvora
