#pragma once

#include <functional>
#include <memory>
#include <string>

#include "client/protocol/transport/Batch.hpp"

namespace talvora {

class Sockets;

// The connection to the chat server. Callbacks run on the network thread without any lock held, or directly in the call
// if it fails immediately. On success, they receive code 0 and no message. Errors always have a message, but their code
// can be 0, too.
class XDRSocket {
 public:
  using OnConnectionCallback = std::function<void(int errCode, const std::string& errMessage)>;
  using OnDisConnectCallback = OnConnectionCallback;
  using OnSendCallback = OnConnectionCallback;  // called for errors only
  // Receives a message, or null and an error. After an error, the callback isn't called again.
  using OnReceiveCallback = std::function<void(MessagePtr message, int errCode, const std::string& errMessage)>;

  XDRSocket(Sockets& sockets, std::string host, int port);
  ~XDRSocket();

  // Does nothing if the socket is already connected. While it is connecting, the callback receives the error "Socket is
  // already connected".
  void Connect(OnConnectionCallback callback);
  bool IsConnected() const;
  // Call once after connecting. The callback then receives every message.
  void Receive(OnReceiveCallback callback);
  void Send(const XDR::IMessage& message, OnSendCallback callback);
  // Closes the connection for good. No other callback is called afterwards. `callback` may be null.
  void Disconnect(OnDisConnectCallback callback);
  bool CheckSameHost(const std::string& host, int port) const { return host == host_ && port == port_; }

 private:
  struct State;
  std::string host_;
  int port_;
  std::shared_ptr<State> state_;
};

}  // namespace talvora
