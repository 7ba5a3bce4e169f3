#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <optional>
#include <string>

#include "client/protocol/transport/XDRSocket.hpp"
#include "client/ui/community/chat/ChatLine.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

struct ChatSubscribeResponse;

// The way to the chat server: the game server tells where that is and gives a token for one login, then the channels
// are subscribed. A connection that is lost is made anew in the same way. All of it runs on the main thread.
class ChatConnection : public Tracked {
 public:
  Signal<ChatTab> OnJoined;
  Signal<const ChatMessage&> OnMessage;
  Signal<const std::string&> OnLost;  // with the socket's reason

  // Starts the session, or takes up what is left undone of it.
  void Open();
  void Close();
  // Once a frame.
  void Update();

  void EnterChannel(std::string channel);
  // From now on and for each later connection, while the player is in a guild.
  void JoinGuild();
  void LeaveGuild();

  // As the chat server has confirmed it; empty while he is in none.
  const std::string& Channel(ChatTab tab) const { return tab == ChatTab::GUILD ? guildChannel_ : channel_; }
  void Send(ChatTab tab, const ChatLine& line);

 private:
  struct Subscription {
    ChatTab Tab;
    std::string Channel;
  };
  static constexpr std::int64_t FirstPause = 1, LongestPause = 60;  // seconds before the next attempt

  // That which he has asked for, or was in last, or else any.
  const std::string& WantedChannel();
  void RequestChatServerInfo(bool isAskedByPlayer);
  void ConnectTcpSocket(const std::string& info);
  // For the socket's thread: `hear` follows on the main thread, unless that socket was dropped meanwhile.
  XDRSocket::OnConnectionCallback OnMainThread(std::function<void(int, const std::string&)> hear) const;
  void OnConnected(const std::string& token);
  void Receive(XDR::IMessage& message);
  void OnLogin(bool isAccepted);
  void Subscribe(ChatTab tab, const std::string& channel);
  void SubscribeMissing();
  void OnSubscribed(const ChatSubscribeResponse& answer);
  // The next connection would be refused again.
  void Forget(std::string refused);
  void Transmit(const XDR::IMessage& message);
  void OnError(int code, const std::string& text);
  void DropSocket();
  void RetryLater();

  std::shared_ptr<XDRSocket> socket_;  // shared so that its news can tell whether it is still this one
  bool isLogin_ = false, wantsGuild_ = false;
  std::string wantedChannel_, channel_, guildChannel_;
  std::deque<Subscription> unanswered_;  // the server answers in this order
  std::shared_ptr<void> lookup_;         // that which is under way
  std::optional<std::int64_t> retryTime_;
  std::int64_t pause_ = FirstPause;
};

}  // namespace talvora
