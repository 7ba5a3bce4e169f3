#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>

namespace talvora {

// Numbers that peers and stored rules know, the same on every system.
enum class SocketCode : int {
  None = 0,
  Aborted = 10053,  // closed from this side
  Reset = 10054,    // broken by the other side
  NotConnected = 10057,
  TimedOut = 10060,
  Refused = 10061,
  HostNotFound = 11001,
  Other = 10000
};

struct SocketResult {
  SocketCode code = SocketCode::None;
  std::string text;  // the reason; empty on success
  explicit operator bool() const { return code == SocketCode::None; }
};

// A TCP connection. Operations return at once, from any thread; each reports exactly once, on the network thread and
// without any lock held, so a callback may start further operations. One that needs the main thread posts itself to the
// MainQueue.
//
// After the socket is destroyed no callback starts, but one may still be running: let callbacks own what they touch.
class TcpSocket {
 public:
  using Done = std::function<void(const SocketResult&)>;
  // The bytes are only there during the call.
  using Received = std::function<void(const SocketResult&, std::span<const std::uint8_t> bytes)>;
  virtual ~TcpSocket() = default;

  // `host` is a name or an address; the addresses of a name are tried in turn.
  virtual void connect(const std::string& host, std::uint16_t port, Done done) = 0;
  virtual bool connected() const = 0;
  // Copies the bytes and sends all of them. Start the next send when this one has reported.
  virtual void send(std::span<const std::uint8_t> bytes, Done done) = 0;
  // Waits for 1 to `most` bytes; success without bytes means that the other side has closed. One at a time.
  virtual void receive(std::size_t most, Received done) = 0;
  // Operations under way report SocketCode::Aborted.
  virtual void close(Done done) = 0;
};

// Makes sockets, and runs the network thread that they share. It must outlive them.
class Sockets {
 public:
  virtual ~Sockets() = default;
  virtual std::unique_ptr<TcpSocket> makeTcp() = 0;
};

std::unique_ptr<Sockets> makeSockets();

// Sockets without a thread, for a game that must go the same way on every machine: they report only inside poll.
class PolledSockets : public Sockets {
 public:
  // Does all that can be done without waiting. False where that was nothing.
  virtual bool poll() = 0;
  virtual bool wereUsed() const = 0;
};

std::unique_ptr<PolledSockets> makePolledSockets();

}  // namespace talvora
