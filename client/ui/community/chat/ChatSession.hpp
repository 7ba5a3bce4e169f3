#pragma once

#include <array>
#include <deque>
#include <map>

#include "client/foundation/Singleton.hpp"
#include "client/ui/community/chat/ChatConnection.hpp"
#include "client/ui/community/chat/SpamRules.hpp"

namespace talvora {

// The chat without its window: the lines of both tabs, and the rules for those that the player sends. From the first
// showing of the window it runs until the game stops, whatever the player looks at.
class ChatSession : public Singleton<ChatSession>, public Tracked {
 public:
  using Lines = std::deque<std::shared_ptr<const ChatLine>>;  // the oldest first
  static constexpr std::size_t MostLines = 100;               // of a tab

  Signal<> OnChange;  // of the tab, its lines or the channels
  Signal<> OnJoined;
  Signal<const std::string&> OnLost;  // with the socket's reason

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
  // While his ban for spam is asked for, and while it runs.
  bool IsLocked() const { return banRequests_ > 0 || BanSecondsLeft() > 0; }
  static std::int64_t BanSecondsLeft();
  static std::int64_t ReportBanSecondsLeft();

  // Its sender's lines stay hidden for a while.
  void ReportSender(const ChatLine& line);
  bool IsReported(std::int64_t userId) const;

 private:
  struct TabState {
    Lines Said;
    std::optional<std::string> Last;  // as it is shown; the main display reads it in every frame
    std::size_t NextTip = 0;
  };

  void OnUpdate();
  void Greet(ChatTab tab);
  void OnChangeGuild();
  void AddRollingTip();
  void RequestChatBan();
  void RequestChatReportList();

  ChatConnection connection_;
  ChatTab tab_ = ChatTab::GENERAL;
  std::array<TabState, 2> tabs_;
  std::optional<std::int64_t> tipTime_;  // of the next one, in Unix seconds
  SpamRules spam_;
  int banRequests_ = 0;
  std::map<std::int64_t, std::int64_t> reportTimes_;  // by the id of the reported
};

}  // namespace talvora
