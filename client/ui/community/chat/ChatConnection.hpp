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

// Fetches the chat server's address and a login token from the game server, then logs in to the chat and subscribes to
// the channels. Reconnects after errors. Main thread only.
class ChatConnection : public Tracked {
 public:
  Signal<ChatTab> OnJoined;
  Signal<const ChatMessage&> OnMessage;
  Signal<const std::string&> OnLost;  // with the socket's error message

  // Connects to the chat server. If already logged in, only subscribes to missing channels.
  void Open();
  void Close();
  // Call once per frame.
  void Update();

  void EnterChannel(std::string channel);
  // Subscribes to the guild's channel, now and after each reconnection, as long as the player is in a guild.
  void JoinGuildChannel();
  void LeaveGuildChannel();

  // The channel's name as confirmed by the chat server. Empty if not subscribed.
  const std::string& Channel(ChatTab tab) const { return tab == ChatTab::GUILD ? guildChannel_ : channel_; }
  void Send(ChatTab tab, const ChatLine& line);

 private:
  struct Subscription {
    ChatTab Tab;
    std::string Channel;
  };
  static constexpr std::int64_t FirstPause = 1, LongestPause = 60;  // seconds before reconnecting

  // Returns the channel that the player has chosen, otherwise the last one used, otherwise a random one.
  const std::string& WantedChannel();
  void RequestChatServerInfo(bool isAskedByPlayer);
  void ConnectTcpSocket(const std::string& info);
  // Returns a callback for the socket's thread. It runs `handler` on the main thread, unless the socket has been closed
  // by then.
  XDRSocket::OnConnectionCallback WrapForMainThread(std::function<void(int, const std::string&)> handler) const;
  void OnConnected(const std::string& token);
  void Receive(XDR::IMessage& message);
  void OnLogin(bool isAccepted);
  void Subscribe(ChatTab tab, const std::string& channel);
  void SubscribeToMissingChannels();
  void OnSubscribed(const ChatSubscribeResponse& answer);
  // Forgets a channel that the server has refused, so that the next connection doesn't ask for it again.
  void ForgetChannel(std::string refused);
  void Send(const XDR::IMessage& message);
  void OnError(int code, const std::string& text);
  void DropSocket();
  void RetryLater();  // does nothing if the public channel is still connected

  std::shared_ptr<XDRSocket> socket_;  // shared so that callbacks can check if it still exists
  bool isLogin_ = false, wantsGuild_ = false;
  std::string wantedChannel_, channel_, guildChannel_;
  std::deque<Subscription> unanswered_;  // the server answers in this order
  std::shared_ptr<void> lookup_;         // set while the server's address is being fetched
  std::optional<std::int64_t> retryTime_;
  std::int64_t pause_ = FirstPause;
};

}  // namespace talvora
