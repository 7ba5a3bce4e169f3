#pragma once

#include <array>
#include <deque>
#include <map>

#include "client/foundation/Singleton.hpp"
#include "client/state/Reply.hpp"
#include "client/ui/community/chat/ChatConnection.hpp"
#include "client/ui/community/chat/SpamRules.hpp"

namespace talvora {

// The chat without its window: keeps the lines of both tabs, and checks what the player sends. Runs from the first time
// the chat is opened until the game stops.
class ChatSession : public Singleton<ChatSession>, public Tracked {
 public:
  using Lines = std::deque<std::shared_ptr<const ChatLine>>;  // oldest first
  static constexpr std::size_t MaxLines = 100;                // per tab

  Signal<> OnChange;  // the tab, its channel or its lines have changed
  Signal<> OnJoined;
  Signal<const std::string&> OnLost;  // with the socket's error message

  ChatSession();
  void Open();
  void ClearData();

  ChatTab Tab() const { return tab_; }
  void SetTab(ChatTab tab);
  const std::string& Channel(ChatTab tab) const { return connection_.Channel(tab); }
  void EnterChannel(std::string channel) { connection_.EnterChannel(std::move(channel)); }

  const Lines& LinesOf(ChatTab tab) const { return tabs_[static_cast<std::size_t>(tab)].Said; }
  const std::optional<std::string>& GetLastMessage() const { return tabs_[static_cast<std::size_t>(tab_)].Last; }
  void AddMessage(ChatTab tab, ChatLine line);
  void AddOfficialAnnouncement(const std::string& text);
  void ReceiveChatMessage(const ChatMessage& received);

  enum class Sending { Sent, Nothing, BannedByReports };
  Sending Send(std::string_view text);
  // True while the player is banned for spam, or while a ban is being requested.
  bool IsLocked() const { return banRequests_ > 0 || BanSecondsLeft() > 0; }
  static std::int64_t BanSecondsLeft();
  static std::int64_t BanByReportsSecondsLeft();

  // Reports a line, and ignores its sender's new lines for a while.
  void ReportSender(const ChatLine& line);
  bool IsReported(std::int64_t userId) const;

 private:
  struct TabState {
    Lines Said;
    std::optional<std::string> Last;  // latest line as displayed; cached, because the main display reads it every frame
    std::size_t NextTip = 0;
  };

  void OnUpdate();
  void ShowWelcome(ChatTab tab);
  void OnChangeGuild();
  void AddRollingTip();
  void CheckGuildMembership();
  void RequestChatBan();
  void RequestChatReportList();

  ChatConnection connection_;
  ChatTab tab_ = ChatTab::GENERAL;
  std::array<TabState, 2> tabs_;
  std::optional<std::int64_t> tipTime_;  // Unix seconds when the next tip is due
  Reply<> membershipCheck_ = Reply<>::of({});
  SpamRules spam_;
  int banRequests_ = 0;
  std::map<std::int64_t, std::int64_t> reportTimes_;  // Unix seconds, by the id of the reported player
};

}  // namespace talvora
