#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>

namespace talvora {

// Error codes that are the same on every system.
enum class SocketCode : int {
  None = 0,
  Aborted = 10053,  // closed by this side
  Reset = 10054,    // closed by the other side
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

// A TCP connection. Its functions can be called on any thread and return immediately. Each calls its callback exactly
// once, on the network thread and without holding a lock, so callbacks may start further operations. To get to the main
// thread, post to the MainQueue.
//
// After the socket is destroyed, no callback starts, but one may still be running: callbacks must own what they use.
class TcpSocket {
 public:
  using Done = std::function<void(const SocketResult&)>;
  // The bytes are only valid during the call.
  using Received = std::function<void(const SocketResult&, std::span<const std::uint8_t> bytes)>;
  virtual ~TcpSocket() = default;

  // `host` is a name or an address. Tries all addresses of a name.
  virtual void connect(const std::string& host, std::uint16_t port, Done done) = 0;
  virtual bool connected() const = 0;
  // Copies the bytes and sends all of them. Call again only after `done` was called.
  virtual void send(std::span<const std::uint8_t> bytes, Done done) = 0;
  // Waits for 1 to `most` bytes. Success without bytes means that the other side has closed the connection. Call again
  // only after `done` was called.
  virtual void receive(std::size_t most, Received done) = 0;
  // Pending operations end with SocketCode::Aborted.
  virtual void close(Done done) = 0;
};

// Creates sockets and runs their network thread. Must outlive the sockets.
class Sockets {
 public:
  virtual ~Sockets() = default;
  virtual std::unique_ptr<TcpSocket> makeTcpSocket() = 0;
};

std::unique_ptr<Sockets> makeSockets();

// Sockets without a thread, for play-throughs that must be repeatable. Callbacks run only inside poll().
class PolledSockets : public Sockets {
 public:
  // Runs all operations that are ready. Returns false if there were none.
  virtual bool poll() = 0;
  virtual bool wereUsed() const = 0;
};

std::unique_ptr<PolledSockets> makePolledSockets();

}  // namespace talvora
