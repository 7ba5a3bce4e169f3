#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace talvora {

// The chat server: it passes lines on to everybody in the same channel. It runs on a thread of its own and listens on
// this machine only; every function can be called from any thread.
class ChatServer {
 public:
  explicit ChatServer(std::uint16_t port = 0);  // 0 for any free one
  ~ChatServer();
  std::uint16_t Port() const;

  // Lets this player log in once. The game server hands the token out over its encrypted channel; the client sends it
  // as the SessionKey of its ChatLoginRequest.
  std::string IssueToken(std::int64_t memberId, std::string nickname);

  // Channels are numbers, open to all, or guilds. Without this check nobody gets into a guild's channel. It is called
  // on the chat thread.
  using GuildCheck = std::function<bool(std::int64_t memberId, const std::string& guildId)>;
  void SetGuildCheck(GuildCheck isMember);

  // An official line for everybody in the channel.
  void Announce(const std::string& channel, const std::string& text);
  // Tells the player that he may not chat until then (Unix seconds), because others have reported him.
  void TellReportBan(std::int64_t memberId, std::int64_t until);
  // A fault on demand.
  void DropConnections();
  // Returns when it has dealt with all that has reached it.
  void Settle();

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace talvora
