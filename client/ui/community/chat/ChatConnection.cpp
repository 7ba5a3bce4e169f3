/*
 * Runs the chat connection as a chain of asynchronous steps: RequestChatServerInfo() gets address
 * and token, ConnectTcpSocket() opens the socket, OnConnected() logs in, OnLogin() subscribes, and
 * OnSubscribed() stores the confirmed channel. Most failures along the way lead to RetryLater(),
 * whose time Update() checks. The wanted channels outlive a lost socket, whereas the confirmed
 * names, the login flag and the unanswered subscriptions belong to one socket and are reset with
 * it by DropSocket(). Callbacks from a replaced socket or lookup are ignored through weak
 * pointers.
 */
#include "client/ui/community/chat/ChatConnection.hpp"

#include <algorithm>
#include <limits>

#include "client/foundation/time/Timer.hpp"
#include "client/protocol/messages/community/Chat.hpp"
#include "client/state/Ask.hpp"
#include "client/state/player/PlayerState.hpp"
#include "engine/app/App.hpp"
#include "engine/json/Json.hpp"
#include "engine/platform/TcpSocket.hpp"

namespace talvora {
namespace {

struct ServerInfo {
  std::string Host, Token;
  int Port = 0;
};

std::optional<ServerInfo> ReadServerInfo(const std::string& text) {
  auto json = parseJson(text).value_or(nullptr);
  // Looking up a missing key in a non-const JSON object yields null, so absent members fail these
  // type checks instead of throwing.
  if (!json.is_object() || !json["ServerPort"].is_number_unsigned() ||
      json["ServerPort"] > std::numeric_limits<std::uint16_t>::max()) {
    return std::nullopt;
  }
  const auto member = [&](const char* name) { return json[name].is_string() ? json[name].get<std::string>() : ""; };
  const std::string domain = member("ServerDomain");
  // The domain takes precedence, and the address is used only if there is none.
  return ServerInfo{domain.empty() ? member("ServerAddress") : domain, member("Token"), json["ServerPort"].get<int>()};
}

// Returns the second part of a name such as "General:12". Returns names without a colon unchanged.
std::string ParseChannelNumber(const std::string& channel) {
  const std::size_t colon = channel.find(':');
  if (colon == std::string::npos) return channel;
  const std::string rest = channel.substr(colon + 1);
  // Cuts off a third part, so "General:12:5" also gives "12".
  return rest.substr(0, rest.find(':'));
}

// Empty if the player isn't in a guild.
std::string OwnGuildId() {
  const PlayerState::Player& player = Self();
  return player.HasJoinedGuild ? player.GuildGUID : "";
}

}  // namespace

void ChatConnection::Open() {
  if (isLogin_) return SubscribeToMissingChannels();
  // Does nothing while a socket or a lookup exists, so repeated calls don't start a second
  // connection.
  if (!socket_ && !lookup_) RequestChatServerInfo(true);
}

const std::string& ChatConnection::WantedChannel() {
  if (wantedChannel_.empty()) wantedChannel_ = Self().ChatChannel;
  if (wantedChannel_.empty())
    wantedChannel_ = std::to_string(App::current().random().range(std::int64_t{1}, std::int64_t{999}));
  return wantedChannel_;
}

void ChatConnection::Close() {
  DropSocket();
  // Makes the answer to a pending request expire, so that it can't reopen the connection after
  // Close().
  lookup_.reset();
  retryTime_.reset();
  wantedChannel_.clear();
  wantsGuild_ = false;
  pause_ = FirstPause;
}

void ChatConnection::Update() {
  // While the network is down the retry time stays set, so the request goes out in the first
  // update after it returns.
  if (retryTime_ && Timer::Now() >= *retryTime_ && App::current().network().connected()) RequestChatServerInfo(false);
}

void ChatConnection::EnterChannel(std::string channel) {
  wantedChannel_ = std::move(channel);
  // Keeps the current socket for now, since the answer may name the same server.
  // ConnectTcpSocket() decides whether it is replaced.
  RequestChatServerInfo(true);
}

void ChatConnection::JoinGuildChannel() {
  wantsGuild_ = true;
  // If this can't happen yet, wantsGuild_ makes SubscribeToMissingChannels() try again after the
  // login.
  if (isLogin_ && guildChannel_.empty() && !OwnGuildId().empty()) Subscribe(ChatTab::GUILD, OwnGuildId());
}

void ChatConnection::LeaveGuildChannel() { guildChannel_.clear(); }

void ChatConnection::Send(ChatTab tab, const ChatLine& line) {
  SendChatMessage message;
  message.Channel = tab == ChatTab::GUILD ? "Guild:" + OwnGuildId() : channel_;
  message.Message = line.ToJson();
  Send(message);
}

// Automatic reconnections show neither a wait sign nor errors, and don't ask the player to retry.
void ChatConnection::RequestChatServerInfo(bool isAskedByPlayer) {
  retryTime_.reset();
  // Replaces the token of any earlier request, whose answer then finds its weak pointer expired
  // and is dropped.
  lookup_ = std::make_shared<bool>();
  ChatServerInfoRequest request;
  request.channel = ParseChannelNumber(WantedChannel());
  const AskOptions options =
      isAskedByPlayer
          ? AskOptions{.ShowWaiting = true, .Alerts = {{NetworkResultCode::CHANNEL_FULLED, "CHAT_CHANNEL_FULL"}}}
          : AskOptions{.OfferRetry = false, .ShowAlert = false};
  Ask(request, options).then(*this, [this, isAskedByPlayer, lookup = std::weak_ptr(lookup_)](const auto& answer) {
    if (lookup.expired()) return;
    lookup_.reset();
    if (answer) return ConnectTcpSocket(answer->info);
    // A full channel is always given up. Other refusals give it up only if the player asked, and a
    // request without any answer keeps it.
    if (answer.Is(NetworkResultCode::CHANNEL_FULLED) || (isAskedByPlayer && answer.IsAnswered()))
      ForgetChannel(WantedChannel());
    RetryLater();
  });
}

void ChatConnection::ConnectTcpSocket(const std::string& info) {
  const auto server = ReadServerInfo(info);
  if (!server) return RetryLater();
  // The old socket may have failed during the lookup and scheduled a retry, which would now start
  // a needless second request.
  retryTime_.reset();
  if (socket_ && socket_->CheckSameHost(server->Host, server->Port)) {
    if (isLogin_) Subscribe(ChatTab::GENERAL, WantedChannel());  // otherwise OnLogin() subscribes
    return;
  }
  DropSocket();
  socket_ = std::make_shared<XDRSocket>(App::current().sockets(), server->Host, server->Port);
  // socket_ must be set before this call, because WrapForMainThread() ties the callback to the
  // socket held at that moment.
  socket_->Connect(WrapForMainThread([this, token = server->Token](int code, const std::string& error) {
    error.empty() ? OnConnected(token) : OnError(code, error);
  }));
}

XDRSocket::OnConnectionCallback ChatConnection::WrapForMainThread(
    std::function<void(int, const std::string&)> handler) const {
  return [main = App::current().mainQueue().sender(), socket = std::weak_ptr(socket_), handler](
             int code, const std::string& text) { main.post(socket, [=] { handler(code, text); }); };
}

void ChatConnection::OnConnected(const std::string& token) {
  // Starts receiving before the login is sent, so that a handler is ready for the reply.
  socket_->Receive([this, main = App::current().mainQueue().sender(), socket = std::weak_ptr(socket_)](
                       std::shared_ptr<XDR::IMessage> message, int code, const std::string& error) {
    main.post(socket, [this, message, code, error] { message ? Receive(*message) : OnError(code, error); });
  });
  ChatLoginRequest login;
  login.MemberNo = Self().MemberId;
  login.SessionKey = token;  // never the game's session key: this connection isn't encrypted
  Send(login);
}

void ChatConnection::Receive(XDR::IMessage& message) {
  if (const auto* line = XDR::As<ChatMessage>(message)) OnMessage(*line);
  if (const auto* login = XDR::As<ChatLoginResponse>(message)) OnLogin(login->ResultCode == 0);
  if (const auto* subscription = XDR::As<ChatSubscribeResponse>(message)) OnSubscribed(*subscription);
}

void ChatConnection::OnLogin(bool isAccepted) {
  if (!isAccepted) {
    DropSocket();
    return RetryLater();  // with a new token, because the login has used this one up
  }
  isLogin_ = true;
  SubscribeToMissingChannels();
}

void ChatConnection::SubscribeToMissingChannels() {
  if (channel_.empty()) Subscribe(ChatTab::GENERAL, WantedChannel());
  if (wantsGuild_) JoinGuildChannel();
}

void ChatConnection::Subscribe(ChatTab tab, const std::string& channel) {
  // At most one open request per channel name.
  if (std::ranges::count(unanswered_, channel, &Subscription::Channel) > 0) return;
  // Must be queued in sending order, because answers are matched to requests by position alone.
  unanswered_.push_back({tab, channel});
  ChatSubscribeRequest request;
  request.Channel = channel;
  Send(request);
}

void ChatConnection::OnSubscribed(const ChatSubscribeResponse& answer) {
  if (unanswered_.empty()) return;
  const Subscription asked = std::move(unanswered_.front());
  unanswered_.pop_front();
  if (answer.ResultCode != 0) {
    // If another public channel is still connected, for instance after a refused switch on the
    // same server, RetryLater() does nothing and that channel stays in use.
    ForgetChannel(asked.Channel);
    return RetryLater();
  }
  if (asked.Tab == ChatTab::GUILD) {
    if (asked.Channel != OwnGuildId()) return;  // the player has left that guild
    guildChannel_ = answer.Channel;
  } else {
    // Also saved in the player's state, from where WantedChannel() takes it after Close() has
    // cleared the choice.
    channel_ = Self().ChatChannel = answer.Channel;
  }
  pause_ = FirstPause;
  OnJoined(asked.Tab);
}

void ChatConnection::ForgetChannel(std::string refused) {
  // Both places must be cleared, or WantedChannel() would pick the refused name up again from the
  // other one.
  if (Self().ChatChannel == refused) Self().ChatChannel.clear();
  if (wantedChannel_ == refused) wantedChannel_.clear();
}

void ChatConnection::Send(const XDR::IMessage& message) {
  if (socket_)
    socket_->Send(message, WrapForMainThread([this](int code, const std::string& text) { OnError(code, text); }));
}

void ChatConnection::OnError(int code, const std::string& text) {
  if (code == 0) return;  // a message wasn't sent, but the connection still works
  // Must come before RetryLater(), which returns early while channel_ is set. Listeners of OnLost
  // run last and find the retry already scheduled.
  DropSocket();
  if (code == static_cast<int>(SocketCode::Refused)) wantedChannel_.clear();
  RetryLater();
  OnLost(text);
}

void ChatConnection::DropSocket() {
  socket_.reset();
  isLogin_ = false;
  channel_.clear();
  guildChannel_.clear();
  unanswered_.clear();
}

void ChatConnection::RetryLater() {
  if (!channel_.empty()) return;
  retryTime_ = Timer::Now() + pause_;
  // Successive failures wait 1, 2, 4, 8, 16, 32 and then 60 seconds. A successful subscription or
  // Close() starts again at 1.
  pause_ = std::min(pause_ * 2, LongestPause);
}

}  // namespace talvora
