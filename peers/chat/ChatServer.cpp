/*
 * Runs a chat relay on one thread that executes an asio context. AcceptClients starts a Serve
 * coroutine for each connection; Serve cuts the received bytes into frames, and HandleFrame passes
 * them to the login, subscription or message handler. A client logs in with a token from
 * IssueToken, then subscribes, and only then can its messages reach Push, which sends them to the
 * subscribers of the channel. Public functions that need the client list post their work to the
 * context, while tokens and callbacks are shared through a mutex.
 */
#include "peers/chat/ChatServer.hpp"

#include <algorithm>
#include <array>
#include <asio.hpp>
#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <random>
#include <thread>
#include <vector>

#include "client/protocol/NetworkResultCode.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/messages/community/Chat.hpp"
#include "client/protocol/transport/ChatFrames.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/ParseNumber.hpp"
#include "engine/json/Json.hpp"

namespace talvora {
namespace {

using asio::ip::tcp;
using Json = nlohmann::ordered_json;

constexpr std::string_view GuildPrefix = "Guild:";  // prefix of guild channels in messages, but not in subscriptions
constexpr int PlainLine = 0, GuildLine = 4;
constexpr std::size_t LongestLine = 1536;  // bytes of JSON; enough for 150 accented letters or emoji flags
constexpr std::size_t MaxWaiting = 1000;   // maximum number of frames queued for a slow client
constexpr std::chrono::milliseconds AcceptPause{100};

// The 32 hexadecimal digits hold 128 bits. Since 16 divides the number of values that
// random_device can return, the remainder favours no digit.
std::string GenerateToken() {
  std::random_device device;
  std::string token;
  for (int i = 0; i < 32; ++i) token += "0123456789abcdef"[device() % 16];
  return token;
}

}  // namespace

// The client list and the clients' fields are used only by code that runs on the context, so they
// have no lock. New code on other threads must reach them through asio::post.
struct ChatServer::Impl {
  struct Player {
    std::int64_t memberId = 0;
    std::string nickname;
  };
  struct Client {
    explicit Client(tcp::socket accepted) : socket(std::move(accepted)) {}
    tcp::socket socket;
    std::optional<Player> player;  // set after the login
    std::string general, guild;    // the player's channels
    // A deque, because push_back must not move the first frame while asio is still reading it.
    std::deque<Bytes> waiting;     // frames to send; the first is being sent
  };
  using ClientPtr = std::shared_ptr<Client>;

  asio::io_context context;
  tcp::acceptor acceptor;
  std::vector<ClientPtr> clients;
  std::mutex mutex;  // guards `tokens` and the callbacks below
  std::map<std::string, Player> tokens;
  GuildCheck isMember;
  BanCheck isBanned;
  MessageCounter countLine;
  SimulatedReplies simulatedReplies;
  std::thread thread;

  explicit Impl(std::uint16_t port) : acceptor(context, {asio::ip::address_v4::loopback(), port}) {
    // Spawned before the thread starts, since run() returns at once when the context has no work.
    // The accept loop then keeps it running.
    asio::co_spawn(context, AcceptClients(), asio::detached);
    thread = std::thread([this] { context.run(); });
  }
  ~Impl() {
    // Handlers still queued are discarded. Joining before the members are destroyed is what lets
    // posted handlers hold a plain pointer to this object.
    context.stop();
    thread.join();
  }

  asio::awaitable<void> AcceptClients() {
    asio::steady_timer pause(context);
    // Holds the result of the last round. After a success the pause is 0 ms, after an error 100
    // ms.
    for (std::error_code error;;) {
      // Retry after a pause, because errors such as too many open files are temporary.
      pause.expires_after(error ? AcceptPause : std::chrono::milliseconds(0));
      co_await pause.async_wait(asio::use_awaitable);
      tcp::socket socket = co_await acceptor.async_accept(asio::redirect_error(asio::use_awaitable, error));
      if (error) continue;
      // Small frames go out at once instead of waiting to be merged. If setting this fails, the
      // client is served anyway and only the next accept is delayed.
      socket.set_option(tcp::no_delay(true), error);
      auto client = std::make_shared<Client>(std::move(socket));
      clients.push_back(client);
      asio::co_spawn(context, Serve(client), asio::detached);
    }
  }

  asio::awaitable<void> Serve(ClientPtr client) {
    ChatFrames frames;
    std::array<std::uint8_t, 4096> buffer;
    try {
      while (true) {
        // One read may deliver part of a frame or several frames. `frames` keeps the unfinished
        // rest until the next read.
        const std::size_t count = co_await client->socket.async_read_some(asio::buffer(buffer), asio::use_awaitable);
        frames.Append({buffer.data(), count});
        while (const auto frame = frames.Next()) HandleFrame(client, *frame);
      }
    } catch (const std::system_error&) {
      // The client has disconnected.
    } catch (const std::exception& error) {
      // An exception while handling a frame ends only this connection; the other clients go on.
      Log::warning("the chat server disconnects a client: ", error.what());
    }
    // From here on, Push no longer finds the client. A write that is still pending holds its own
    // pointer, so the object lives until that write has finished.
    std::erase(clients, client);
  }

  void HandleFrame(const ClientPtr& client, std::span<const std::uint8_t> bytes) {
    XDR::Reader reader(bytes);
    const auto id = reader.Read<std::int32_t>();
    // The three calls share one reader, and only the call with the matching id reads on from it.
    // The ids must therefore differ. A frame with an unknown id is ignored.
    const auto handle = [&]<class Message>(Message message, auto function) {
      if (id != Message::nMsgID) return;
      message.LoadFields(reader);
      (this->*function)(client, message);
    };
    handle(ChatLoginRequest(), &Impl::Login);
    handle(ChatSubscribeRequest(), &Impl::Subscribe);
    handle(SendChatMessage(), &Impl::HandleChatMessage);
  }

  void Login(const ClientPtr& client, const ChatLoginRequest& request) {
    ChatLoginResponse answer;
    {
      const std::lock_guard lock(mutex);
      const auto token = tokens.find(request.SessionKey);
      // The token must belong to the member who presents it. A wrong member number fails the login
      // but leaves the token usable for its owner.
      if (token != tokens.end() && token->second.memberId == request.MemberNo) {
        client->player = std::move(token->second);
        tokens.erase(token);
      } else {
        answer.ResultCode = static_cast<int>(NetworkResultCode::CHATSERVER_LOGIN_FAIL);
      }
    }
    Send(client, answer);
  }

  void Subscribe(const ClientPtr& client, const ChatSubscribeRequest& request) {
    ChatSubscribeResponse answer;
    answer.Channel = request.Channel;
    // A client has one public and one guild channel. Subscribing to "5" and then "7" leaves only
    // "7" as the public one, while the guild channel stays.
    if (client->player && IsGeneral(request.Channel))
      client->general = request.Channel;
    else if (client->player && IsGuildMember(client->player->memberId, request.Channel))
      client->guild = request.Channel;
    else
      answer.ResultCode = static_cast<int>(NetworkResultCode::CHATSERVER_INVALID_CHANNEL);
    // The answer is queued first, so the client learns that it has joined before it gets the
    // simulated greetings.
    Send(client, answer);
    if (answer.ResultCode == 0) PostSimulatedReplies(*client->player, request.Channel, Occasion::Entered);
  }

  // Returns a copy of a callback, so that it can be called without holding the lock.
  template <class Function>
  Function Current(const Function& function) {
    // The mutex isn't recursive. If it were held during the call, a callback that uses IssueToken
    // or one of the setters would block forever.
    const std::lock_guard lock(mutex);
    return function;
  }

  void PostSimulatedReplies(const Player& player, const std::string& channel, Occasion occasion) {
    const SimulatedReplies others = Current(simulatedReplies);
    if (!others) return;
    // The lines go to the whole channel, not just to the player who caused them.
    for (const Line& line : others(player.memberId, !IsGeneral(channel), occasion)) PostSimulatedMessage(channel, line);
  }

  void PostSimulatedMessage(const std::string& channel, const Line& line) {
    // Bypasses HandleChatMessage, so simulated lines are neither counted nor checked for bans, and
    // they cause no further replies.
    PostPlayerMessage(channel, {line.MemberId, line.Nickname}, {{"Message", line.Text}});
  }

  bool IsGuildMember(std::int64_t memberId, const std::string& guildId) {
    const GuildCheck check = Current(isMember);
    // Calling an empty std::function throws, so the check is tested first. Without one, the answer
    // is no.
    return !guildId.empty() && check && check(memberId, guildId);
  }

  void UnsubscribeFormerMembers(const std::string& guildId) {
    for (const ClientPtr& client : clients) {
      // A guild channel is only set after a login, so a client that passes the comparison has a
      // player.
      if (!guildId.empty() && client->guild == guildId && !IsGuildMember(client->player->memberId, guildId))
        client->guild.clear();
    }
  }

  void HandleChatMessage(const ClientPtr& client, const SendChatMessage& line) {
    if (!client->player || line.Message.size() > LongestLine) return;
    const bool isGuild = line.Channel.starts_with(GuildPrefix);
    // "Guild:42" becomes "42", the form in which Subscribe stored the channel.
    const std::string channel = isGuild ? line.Channel.substr(GuildPrefix.size()) : line.Channel;
    // Members may have left since they subscribed. Asking again before each guild message stops
    // them from reading it. If the sender has left, their own channel is cleared too and the next
    // test drops the message.
    if (isGuild && channel == client->guild) UnsubscribeFormerMembers(channel);
    // The test for an empty channel matters because a client without a subscription has an empty
    // string there, which would match.
    if (channel.empty() || channel != (isGuild ? client->guild : client->general)) return;
    Json text = parseJson(line.Message).value_or(nullptr);
    // Only a flat object is forwarded. Text that can't be parsed becomes null and is dropped here,
    // as are objects that contain arrays or other objects.
    if (!text.is_object() || std::ranges::any_of(text, [](const Json& value) { return value.is_structured(); })) return;
    if (const BanCheck check = Current(isBanned); check && check(client->player->memberId)) return;
    PostPlayerMessage(channel, *client->player, std::move(text));
    if (const MessageCounter count = Current(countLine)) count(client->player->memberId);
    PostSimulatedReplies(*client->player, channel, Occasion::Spoke);
  }

  // Sets the sender and the channel, so that clients can't forge them.
  void PostPlayerMessage(const std::string& channel, const Player& speaker, Json text) {
    // Assigning by key replaces values that the client sent under the same names; its other fields
    // pass through unchanged.
    text["Type"] = IsGeneral(channel) ? PlainLine : GuildLine;
    text["Channel"] = channel;
    text["Sender"] = speaker.nickname;
    text["UserId"] = speaker.memberId;
    Push(channel, speaker.memberId, speaker.nickname, text);
  }

  void Push(const std::string& channel, std::int64_t senderId, const std::string& senderName, const Json& text) {
    ChatMessage message;
    message.Channel = channel;
    message.SenderID = senderId;
    message.SenderName = senderName;
    // By default dump throws on invalid UTF-8, for instance in a nickname. Replacing the bad bytes
    // keeps the message deliverable.
    message.Message = text.dump(-1, ' ', false, Json::error_handler_t::replace);
    for (const ClientPtr& client : clients) {
      // The sender is subscribed as well and gets their own message back. Send may close a socket
      // here, but the client leaves the list later, in Serve, so this loop's iterators stay valid.
      if (client->general == channel || client->guild == channel) Send(client, message);
    }
  }

  void Send(const ClientPtr& client, const XDR::IMessage& message) {
    // A client that doesn't read fast enough is disconnected, which bounds the memory its queue
    // can take.
    if (client->waiting.size() >= MaxWaiting) return Close(client);
    client->waiting.push_back(WriteChatFrame(message));
    // With a single frame in the queue, no write is running and one must be started. Otherwise the
    // handler of the running write goes on to the next frame. Two writes at once could mix their
    // bytes.
    if (client->waiting.size() == 1) SendNextFrame(client);
  }
  void SendNextFrame(const ClientPtr& client) {
    asio::async_write(client->socket, asio::buffer(client->waiting.front()),
                      [this, client](const std::error_code& error, std::size_t) {
                        if (error) return Close(client);
                        // The frame can only be removed now, because the write was reading from
                        // its memory.
                        client->waiting.pop_front();
                        if (!client->waiting.empty()) SendNextFrame(client);
                      });
  }

  // The pending read then fails, which removes the client.
  static void Close(const ClientPtr& client) {
    std::error_code ignored;
    client->socket.close(ignored);
  }
};

ChatServer::ChatServer(std::uint16_t port) : impl_(std::make_unique<Impl>(port)) {}
ChatServer::~ChatServer() = default;

// For port 0 the system chose the number, so it is read back from the acceptor.
std::uint16_t ChatServer::Port() const { return impl_->acceptor.local_endpoint().port(); }

bool ChatServer::IsGeneral(std::string_view channel) {
  const auto number = parseNumber<int>(channel);
  return number && *number >= 1 && *number <= 999;
}

std::string ChatServer::IssueToken(std::int64_t memberId, std::string nickname) {
  std::string token = GenerateToken();
  const std::lock_guard lock(impl_->mutex);
  impl_->tokens[token] = {memberId, std::move(nickname)};
  return token;
}

void ChatServer::SetGuildCheck(GuildCheck isMember) {
  const std::lock_guard lock(impl_->mutex);
  impl_->isMember = std::move(isMember);
}

void ChatServer::SetBanCheck(BanCheck isBanned) {
  const std::lock_guard lock(impl_->mutex);
  impl_->isBanned = std::move(isBanned);
}

void ChatServer::SetMessageCounter(MessageCounter countLine) {
  const std::lock_guard lock(impl_->mutex);
  impl_->countLine = std::move(countLine);
}

void ChatServer::SetSimulatedReplies(SimulatedReplies simulatedReplies) {
  const std::lock_guard lock(impl_->mutex);
  impl_->simulatedReplies = std::move(simulatedReplies);
}

void ChatServer::PostToChannelOf(std::int64_t memberId, Line line) {
  asio::post(impl_->context, [impl = impl_.get(), memberId, line = std::move(line)] {
    // Takes the first connection of this member that has a public channel. If there is none, the
    // line is dropped.
    const auto near = std::ranges::find_if(impl->clients, [&](const auto& client) {
      return client->player && client->player->memberId == memberId && !client->general.empty();
    });
    if (near != impl->clients.end()) impl->PostSimulatedMessage((*near)->general, line);
  });
}

void ChatServer::Announce(const std::string& channel, const std::string& text) {
  asio::post(impl_->context, [impl = impl_.get(), channel, text] {
    // Uses Push directly, because PostPlayerMessage would overwrite the type and the channel in
    // the JSON. The real channel still selects the receivers.
    impl->Push(channel, 0, "",
               {{"Type", 1}, {"Channel", "ANNOUNCE"}, {"Sender", ""}, {"UserId", 0}, {"Message", text}});
  });
}

void ChatServer::NotifyReportBan(std::int64_t memberId, std::int64_t until) {
  asio::post(impl_->context, [impl = impl_.get(), memberId, until] {
    ChatMessage notice;  // has no text
    notice.ChatReportBanCompleteTime = until;
    for (const auto& client : impl->clients) {
      // Goes to each connection of the member, whether or not it has subscribed to a channel.
      if (client->player && client->player->memberId == memberId) impl->Send(client, notice);
    }
  });
}

void ChatServer::WaitUntilIdle() {
  // The posted handler runs other ready handlers from within itself until none is left. Only then
  // does the future release the caller.
  asio::post(impl_->context, asio::use_future([impl = impl_.get()] { impl->context.poll(); })).get();
}

void ChatServer::DropConnections() {
  asio::post(impl_->context, [impl = impl_.get()] {
    for (const auto& client : impl->clients) Impl::Close(client);
  });
}

}  // namespace talvora
