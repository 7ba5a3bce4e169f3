#pragma once

#include <functional>
#include <memory>
#include <string>

#include "client/protocol/transport/Batch.hpp"

namespace talvora {

class Sockets;

// The connection to the chat server. All callbacks run on the network thread, without any lock held. Success is code 0
// without a text; the socket's own refusals have code 0 and a text.
class XDRSocket {
 public:
  using OnConnectionCallback = std::function<void(int errCode, const std::string& errMessage)>;
  using OnDisConnectCallback = OnConnectionCallback;
  using OnSendCallback = OnConnectionCallback;  // hears of refusals and failures only
  // A message, or none and the failure that ends the receiving.
  using OnReceiveCallback = std::function<void(MessagePtr message, int errCode, const std::string& errMessage)>;

  XDRSocket(Sockets& sockets, std::string host, int port);
  ~XDRSocket();

  // Nothing happens on a connected socket; one that is connecting refuses with "Socket is already connected".
  void Connect(OnConnectionCallback callback);
  bool IsConnected() const;
  // Once after connecting: from then on the callback gets every message.
  void Receive(OnReceiveCallback callback);
  void Send(const XDR::IMessage& message, OnSendCallback callback);
  // For good. Only this callback, if there is one, hears of it: to the others it would read as a lost connection.
  void Disconnect(OnDisConnectCallback callback);
  bool CheckSameHost(const std::string& host, int port) const { return host == host_ && port == port_; }

 private:
  struct State;
  std::string host_;
  int port_;
  std::shared_ptr<State> state_;
};

}  // namespace talvora
