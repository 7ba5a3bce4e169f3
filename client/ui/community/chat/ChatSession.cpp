/*
 * Collects the lines of the connection, the tips and the announcements in a list per tab. They all
 * pass through AddMessage, which raises OnChange if the tab is open. Once Open has registered
 * OnUpdate, it drives the connection and the tips. Text from the player goes through Send, which
 * filters it, sends it, and then schedules ban requests if SpamRules finds broken rules. ClearData
 * empties the tabs and the reports when the game stops or restarts.
 */
#include "client/ui/community/chat/ChatSession.hpp"

#include "client/actions/social/Guild.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/foundation/time/UpdateEventManager.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/protocol/messages/community/Chat.hpp"
#include "client/state/Ask.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildMembership.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "engine/base/Format.hpp"
#include "engine/visual/text/Clusters.hpp"

namespace talvora {
namespace {

constexpr std::int64_t TipSeconds = 180;
// Seconds between a line that breaks a spam rule and the request to ban the player. If the ban came first, the chat
// server would drop the line.
constexpr float HeadStart = 0.3f;

std::string WithHeader(std::string_view headKey, const std::string& text) {
  return "[" + TextOf(headKey) + "] " + text;
}

}  // namespace

ChatSession::ChatSession() {
  connection_.OnJoined.Add({this, &ChatSession::ShowWelcome});
  connection_.OnMessage.Add({this, &ChatSession::ReceiveChatMessage});
  connection_.OnLost.Add({this, [this](const std::string& reason) {
                            OnChange();
                            OnLost(reason);
                          }});
  GuildMembership::Instance().OnChangeGuild.Add({this, &ChatSession::OnChangeGuild});
  GameControl::Instance().Stopping.Add({this, &ChatSession::ClearData});
  GameControl::Instance().Restarting.Add({this, &ChatSession::ClearData});
}

void ChatSession::Open() {
  UpdateEventManager::Instance().AddUpdate(Action<>::of<&ChatSession::OnUpdate>(this));
  connection_.Open();
}

void ChatSession::ClearData() {
  connection_.Close();
  tab_ = ChatTab::GENERAL;
  tabs_ = {};
  tipTime_.reset();
  reportTimes_.clear();
  OnChange();
}

void ChatSession::OnUpdate() {
  if (tipTime_ && Timer::Now() >= *tipTime_) AddRollingTip();
  if (BanSecondsLeft() == 0) Self().ChatBanCompleteTime = 0;
  connection_.Update();
}

void ChatSession::SetTab(ChatTab tab) {
  tab_ = tab;
  if (tab == ChatTab::GUILD) {
    connection_.JoinGuildChannel();
    CheckGuildMembership();
  }
  OnChange();
}

void ChatSession::ShowWelcome(ChatTab tab) {
  const char* key = tab == ChatTab::GUILD ? "CHAT_JOIN_GUILD" : "CHAT_JOIN_CHANNEL";
  AddMessage(tab, ChatLine::CreateMessage(ChatType::TIP, Channel(tab), formatText(TextOf(key), Channel(tab))));
  tipTime_ = Timer::Now() + TipSeconds;
  RequestChatReportList();
  OnJoined();
}

// Lines of the old guild must not stay, so the guild tab starts empty. Setting the open tab again
// joins the guild channel anew if that tab is the guild's, and otherwise just raises OnChange.
void ChatSession::OnChangeGuild() {
  connection_.LeaveGuildChannel();
  tabs_[static_cast<std::size_t>(ChatTab::GUILD)] = {};
  SetTab(tab_);
}

void ChatSession::AddMessage(ChatTab tab, ChatLine line) {
  TabState& state = tabs_[static_cast<std::size_t>(tab)];
  // Dropping the oldest line before adding one keeps a tab at 100 lines or fewer.
  if (state.Said.size() >= MaxLines) state.Said.pop_front();
  // With the sender's name, because players could otherwise write lines that look like the game's own notices.
  state.Last = (line.IsFromPlayer() ? line.Sender + ": " : "") + line.Shown();
  // The move must come after Last is built, because it empties the line. Lines are shared and
  // constant, so the window's copy of the list survives removals here.
  state.Said.push_back(std::make_shared<const ChatLine>(std::move(line)));
  if (tab == tab_) OnChange();
}

void ChatSession::AddOfficialAnnouncement(const std::string& text) {
  AddMessage(tab_, ChatLine::CreateMessage(ChatType::NOTICE, Channel(ChatTab::GENERAL),
                                           WithHeader("OFFICIAL_ANNOUNCEMENT", text)));
}

void ChatSession::AddRollingTip() {
  // Set before the early return, so that an empty list or a missing tip waits another 180 seconds
  // instead of being tried again on each update.
  tipTime_ = Timer::Now() + TipSeconds;
  const auto& ids =
      tab_ == ChatTab::GUILD ? ScreenRows().GetRollingTipIdListToGuild() : ScreenRows().GetRollingTipIdListToNormal();
  std::size_t& next = tabs_[static_cast<std::size_t>(tab_)].NextTip;
  // Each tab keeps its own position and starts over at the end: three tips run 0, 1, 2, 0.
  if (next >= ids.size()) next = 0;
  const auto tip = ids.empty() ? nullptr : ScreenRows().GetRollingTip(ids[next++]);
  if (!tip) return;
  AddMessage(tab_,
             ChatLine::CreateMessage(ChatType::TIP, Channel(ChatTab::GENERAL), WithHeader("NOTICE", tip->Text())));
}

void ChatSession::ReceiveChatMessage(const ChatMessage& received) {
  // A message without text only updates the end of the ban by reports, which Send checks.
  if (received.Message.empty()) {
    Self().ChatReportBanCompleteTime = received.ChatReportBanCompleteTime;
    return;
  }
  const auto line = ChatLine::Read(received);
  // An empty channel is dropped because it would equal the channel of a tab that has none.
  if (!line || IsReported(received.SenderID) || received.Channel.empty()) return;
  for (const ChatTab tab : {ChatTab::GENERAL, ChatTab::GUILD})
    if (received.Channel == Channel(tab)) return AddMessage(tab, *line);
}

ChatSession::Sending ChatSession::Send(std::string_view text) {
  if (isBlank(text) || IsLocked()) return Sending::Nothing;
  if (tab_ == ChatTab::GUILD) CheckGuildMembership();  // the chat server ignores lines of former members
  if (Channel(tab_).empty() || Channel(ChatTab::GENERAL).empty()) return Sending::Nothing;
  if (BanByReportsSecondsLeft() > 0) return Sending::BannedByReports;
  // The spam rules below compare this filtered text, not what the player typed.
  const std::string message = ChatLine::Filter(std::string(text));
  const ChatType type = tab_ == ChatTab::GUILD ? ChatType::GUILD : ChatType::NONE;
  connection_.Send(tab_, ChatLine::CreateMessage(type, Channel(tab_), message));
  Self().IncreaseChatCount();
  // Each broken rule makes its own request, so two rules add 2 to banRequests_. It is raised here
  // and not in RequestChatBan, so that IsLocked is already true during the delay.
  for (int tripped = spam_.Count(message, Timer::Now(), *PlayerRows().PlayerSettings()); tripped > 0; --tripped) {
    ++banRequests_;
    UpdateEventManager::Instance().ExecuteAfterTime({this, &ChatSession::RequestChatBan}, HeadStart);
  }
  return Sending::Sent;
}

std::int64_t ChatSession::BanSecondsLeft() {
  return std::max<std::int64_t>(Self().ChatBanCompleteTime - Timer::Now(), 0);
}

// IsLocked ignores this ban, so it doesn't disable the input field. Send refuses the line with
// BannedByReports instead.
std::int64_t ChatSession::BanByReportsSecondsLeft() {
  return std::max<std::int64_t>(Self().ChatReportBanCompleteTime - Timer::Now(), 0);
}

// Sends one check at a time, because the player's other requests wait for each.
void ChatSession::CheckGuildMembership() {
  if (Self().HasJoinedGuild && !membershipCheck_.running()) membershipCheck_ = Actions::CheckGuildMembership();
}

void ChatSession::RequestChatBan() {
  Ask(ChatBanRequest(), {.ShowWaiting = true, .ShowAlert = false})
      .then(*this, [this](const Outcome<ChatBanResponse>& answer) {
        // Lowered on failure too, or the chat would stay locked without a ban.
        --banRequests_;
        if (!answer) return;
        Self().ChatBanCompleteTime = answer->BanCompleteTime;
        spam_.OnBanned();
      });
}

void ChatSession::ReportSender(const ChatLine& line) {
  if (line.UserId <= 0 || line.UserId == Self().MemberId) return;  // the server would refuse, which stops the game
  ChatReportRequest request;
  request.reportUserId = line.UserId;
  request.message = line.ToJson();
  Report(request);
  // Noted without waiting for an answer, so that the popup's next Refresh already sees the report.
  reportTimes_[line.UserId] = Timer::Now();
}

// With a ChatBanResetTime of 86400, a report at 1000 blocks the sender's new lines until 87400.
bool ChatSession::IsReported(std::int64_t userId) const {
  const auto report = reportTimes_.find(userId);
  return report != reportTimes_.end() &&
         Timer::Now() < report->second + PlayerRows().PlayerSettings()->ChatBanResetTime;
}

// Called after a join, because reportTimes_ starts empty and ClearData empties it again.
void ChatSession::RequestChatReportList() {
  Ask(ChatReportListRequest(), {.ShowAlert = false}).then(*this, [this](const Outcome<ChatReportListResponse>& answer) {
    if (!answer) return;
    // Keep the known reports, because the player may have reported somebody since the request.
    for (const Proto_ChatReportUser& user : answer->users) reportTimes_.emplace(user.UserId, user.ReportedTime);
  });
}

}  // namespace talvora
