#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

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

  // Channels are the numbers from 1 to 999, open to all, or guilds.
  static bool IsGeneral(std::string_view channel);
  // Without this check nobody gets into a guild's channel. It is called on the chat thread.
  using GuildCheck = std::function<bool(std::int64_t memberId, const std::string& guildId)>;
  void SetGuildCheck(GuildCheck isMember);

  // Without this check nobody is banned. The lines of a banned player go nowhere. It is called on the chat thread.
  using BanCheck = std::function<bool(std::int64_t memberId)>;
  void SetBanCheck(BanCheck isBanned);

  // Hears, on the chat thread, of each line of a player that is passed on.
  using Tally = std::function<void(std::int64_t memberId)>;
  void SetTally(Tally countLine);

  // Members without a client take part through these two. The company is asked, on the chat thread, what is said in
  // the channel that a player has just entered or spoken in.
  struct Line {
    std::int64_t MemberId = 0;
    std::string Nickname, Text;
  };
  enum class Occasion { Entered, Spoke };
  using Company = std::function<std::vector<Line>(std::int64_t memberId, bool isGuild, Occasion occasion)>;
  void SetCompany(Company company);
  void SayNear(std::int64_t memberId, Line line);  // in the open channel that he is in, if any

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
