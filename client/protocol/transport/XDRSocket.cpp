#include "client/protocol/transport/XDRSocket.hpp"

#include <atomic>
#include <mutex>
#include <utility>

#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/messages/community/Chat.hpp"
#include "client/protocol/transport/ChatFrames.hpp"
#include "engine/platform/TcpSocket.hpp"

namespace talvora {
namespace {

constexpr std::size_t MaxPacketSize = 1024, QueueSize = 2048;
constexpr int AlreadyConnected = 10056;  // reported to callbacks in place of a SocketCode

// Returns null for messages that the chat server doesn't send.
MessagePtr Decode(std::span<const std::uint8_t> bytes) {
  XDR::Reader reader(bytes);
  const auto id = reader.Read<std::int32_t>();
  if (id != ChatMessage::nMsgID && id != ChatSubscribeResponse::nMsgID && id != ChatLoginResponse::nMsgID)
    return nullptr;
  MessagePtr message = XDR::FindMessageType(id)->Create();
  message->LoadFields(reader);
  return message;
}

}  // namespace

// Operations that are still running share this state, so it may outlive the XDRSocket.
struct XDRSocket::State : std::enable_shared_from_this<State> {
  std::unique_ptr<TcpSocket> socket;
  std::atomic<bool> connecting = false;
  std::atomic<bool> closed = false;  // set by Disconnect; errors are no longer reported
  std::mutex mutex;
  Bytes queued;  // frames that wait for the current send to end
  bool sending = false;
  ChatFrames received;  // needs no lock, because only one receive runs at a time

  void ReceiveNext(const OnReceiveCallback& callback) {
    socket->receive(MaxPacketSize, [self = shared_from_this(), callback](const SocketResult& result, auto bytes) {
      self->OnReceived(callback, result, bytes);
    });
  }

  void OnReceived(const OnReceiveCallback& callback, const SocketResult& result, std::span<const std::uint8_t> bytes) {
    if (closed) return;
    if (!result) return callback(nullptr, static_cast<int>(result.code), result.text);
    if (bytes.empty()) {
      return callback(nullptr, static_cast<int>(SocketCode::Reset), "The chat server has closed the connection");
    }
    std::vector<MessagePtr> messages;
    std::string damage;
    try {
      received.Append(bytes);
      while (const auto frame = received.Next()) {
        if (MessagePtr message = Decode(*frame)) messages.push_back(std::move(message));
      }
    } catch (const XDR::XDRException& error) {
      damage = error.what();
    }
    for (MessagePtr& message : messages) callback(std::move(message), 0, "");
    if (damage.empty())
      ReceiveNext(callback);
    else
      callback(nullptr, static_cast<int>(SocketCode::Other), damage);
  }

  // Sends all queued frames, including those that are added while it is sending. Don't hold the lock when calling this
  // function.
  void SendQueued(const OnSendCallback& callback) {
    Bytes bytes;
    {
      const std::lock_guard lock(mutex);
      bytes = std::exchange(queued, {});
      sending = !bytes.empty();
      if (!sending) return;
    }
    socket->send(bytes, [self = shared_from_this(), callback](const SocketResult& result) {
      if (result) return self->SendQueued(callback);
      // After an error, the remaining frames aren't sent, because the socket is unusable.
      if (!self->closed) callback(static_cast<int>(result.code), result.text);
    });
  }
};

XDRSocket::XDRSocket(Sockets& sockets, std::string host, int port)
    : host_(std::move(host)), port_(port), state_(std::make_shared<State>()) {
  state_->socket = sockets.makeTcpSocket();
}

XDRSocket::~XDRSocket() { Disconnect(nullptr); }

void XDRSocket::Connect(OnConnectionCallback callback) {
  if (IsConnected()) return;
  if (state_->closed) return callback(0, "Invalid socket state");
  if (state_->connecting.exchange(true)) return callback(AlreadyConnected, "Socket is already connected");
  const auto report = [state = state_, callback](const SocketResult& result) {
    state->connecting = false;
    if (!state->closed) callback(static_cast<int>(result.code), result.text);
  };
  state_->socket->connect(host_, static_cast<std::uint16_t>(port_), report);
}

bool XDRSocket::IsConnected() const { return state_->socket->connected(); }

void XDRSocket::Receive(OnReceiveCallback callback) {
  if (!IsConnected()) return callback(nullptr, 0, "Invalid socket state");
  state_->ReceiveNext(callback);
}

void XDRSocket::Send(const XDR::IMessage& message, OnSendCallback callback) {
  if (!IsConnected()) return callback(0, "Not connected");
  const Bytes frame = WriteChatFrame(message);
  bool full = false, idle = false;
  {
    const std::lock_guard lock(state_->mutex);
    full = state_->queued.size() + frame.size() > QueueSize;
    if (!full) state_->queued.insert(state_->queued.end(), frame.begin(), frame.end());
    idle = !state_->sending;
    if (!full) state_->sending = true;
  }
  if (full) return callback(0, "Buffer full");
  if (idle) state_->SendQueued(callback);
}

void XDRSocket::Disconnect(OnDisConnectCallback callback) {
  state_->closed = true;
  // Keep the state until the callback, because a destroyed socket never calls back.
  state_->socket->close([state = state_, callback](const SocketResult& result) {
    if (callback) callback(static_cast<int>(result.code), result.text);
  });
}

}  // namespace talvora
