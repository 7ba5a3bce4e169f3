/*
 * Implements TCP sockets with Asio. The functions of a socket copy their arguments and post the
 * work to an io_context, so the shared Connection is used by one thread at a time and needs no
 * lock. Each handler holds a shared_ptr to the Connection, which therefore outlives the socket
 * object while operations are pending. The io_context runs either on a thread of its own or inside
 * poll(), and the socket code is the same for both.
 */
#include "engine/platform/TcpSocket.hpp"

#include <asio.hpp>
#include <atomic>
#include <thread>
#include <vector>

#include "engine/base/Log.hpp"

namespace talvora {
namespace {

using Tcp = asio::ip::tcp;

// Asio's error values differ between systems, so they are compared with a table of constants
// instead of being passed on as numbers. An error that isn't in the table becomes Other, and
// resultOf still adds its message.
SocketCode codeOf(const std::error_code& error) {
  const struct {
    std::error_code error;
    SocketCode code;
  } known[] = {
      {asio::error::operation_aborted, SocketCode::Aborted},
      {asio::error::connection_aborted, SocketCode::Aborted},
      {asio::error::connection_reset, SocketCode::Reset},
      {asio::error::broken_pipe, SocketCode::Reset},
      {asio::error::not_connected, SocketCode::NotConnected},
      {asio::error::bad_descriptor, SocketCode::NotConnected},
      {asio::error::timed_out, SocketCode::TimedOut},
      {asio::error::connection_refused, SocketCode::Refused},
      {asio::error::host_not_found, SocketCode::HostNotFound},
      {asio::error::host_not_found_try_again, SocketCode::HostNotFound},
  };
  if (!error) return SocketCode::None;
  for (const auto& entry : known) {
    if (entry.error == error) return entry.code;
  }
  return SocketCode::Other;
}

SocketResult resultOf(const std::error_code& error) { return {codeOf(error), error ? error.message() : ""}; }

// Used on the network thread only, except for the atomic flags. Pending operations keep the connection alive.
struct Connection {
  explicit Connection(asio::io_context& context) : socket(context), resolver(context) {}

  template <class Callback, class... Bytes>
  void report(const Callback& callback, const std::error_code& error, const Bytes&... bytes) const {
    // `dropped` is read right before the call, because the socket may have been destroyed on
    // another thread while this handler was queued.
    if (callback && !dropped) runGuarded("socket", [&] { callback(resultOf(error), bytes...); });
  }

  void close() {
    connected = false;
    // Cancelling can't recall a lookup whose handler is already queued with a success. connect()
    // compares this count to notice that case.
    ++timesClosed;
    resolver.cancel();
    std::error_code ignored;
    // Shutting down fails if the socket isn't connected, which is normal here, so the errors of
    // both calls are dropped.
    socket.shutdown(Tcp::socket::shutdown_both, ignored);
    socket.close(ignored);
  }

  Tcp::socket socket;
  Tcp::resolver resolver;
  std::vector<std::uint8_t> received;
  int timesClosed = 0;
  std::atomic<bool> connected = false, dropped = false;
};

class AsioSocket : public TcpSocket {
 public:
  explicit AsioSocket(asio::io_context& context)
      : context_(context), connection_(std::make_shared<Connection>(context)) {}

  ~AsioSocket() override {
    // Set at once on the calling thread, so that handlers which are still queued stay silent.
    // Closing has to wait for its turn on the network thread, and the posted lambda keeps the
    // connection alive until then.
    connection_->dropped = true;
    asio::post(context_, [connection = connection_] { connection->close(); });
  }

  void connect(const std::string& host, std::uint16_t port, Done done) override {
    asio::post(context_, [connection = connection_, host, port, done = std::move(done)]() mutable {
      // Continues after the lookup. For example, `before` is 0, close() raises the count to 1, and
      // the late result then ends as Aborted instead of connecting a closed socket.
      auto resolved = [connection, done = std::move(done), before = connection->timesClosed](
                          std::error_code error, const Tcp::resolver::results_type& found) {
        // The socket may have been closed while its callback was queued.
        if (connection->timesClosed != before) error = asio::error::operation_aborted;
        if (error) return connection->report(done, error);
        asio::async_connect(connection->socket, found,
                            [connection, done](std::error_code failure, const Tcp::endpoint&) {
                              // Set before the report, so that the callback already sees the new
                              // state in connected().
                              connection->connected = !failure;
                              std::error_code ignored;
                              // Sends small writes at once instead of collecting them. The
                              // connection also works without this option, so a failure is
                              // ignored.
                              connection->socket.set_option(Tcp::no_delay(true), ignored);
                              connection->report(done, failure);
                            });
      };
      // Don't look up numeric addresses, because a lookup starts a thread.
      std::error_code isName;
      const asio::ip::address address = asio::ip::make_address(host, isName);
      // Wraps the address in a list with one entry, so that numeric addresses and names share the
      // same path from here on.
      if (!isName) return resolved({}, Tcp::resolver::results_type::create(Tcp::endpoint(address, port), host, ""));
      connection->resolver.async_resolve(host, std::to_string(port), std::move(resolved));
    });
  }

  bool connected() const override { return connection_->connected; }

  void send(std::span<const std::uint8_t> bytes, Done done) override {
    // The caller's bytes may be gone before the network thread runs. The handler shares this copy,
    // which keeps it at the same address until the last byte is written.
    auto copy = std::make_shared<std::vector<std::uint8_t>>(bytes.begin(), bytes.end());
    asio::post(context_, [connection = connection_, copy = std::move(copy), done = std::move(done)] {
      asio::async_write(
          connection->socket, asio::buffer(*copy),
          [connection, copy, done](std::error_code error, std::size_t) { connection->report(done, error); });
    });
  }

  void receive(std::size_t most, Received done) override {
    asio::post(context_, [connection = connection_, most, done = std::move(done)] {
      // There is one buffer per connection, which the next receive overwrites. Because receive()
      // posts its work, a callback can ask for more while it still reads its span.
      connection->received.resize(most);
      connection->socket.async_receive(asio::buffer(connection->received),
                                       [connection, done](std::error_code error, std::size_t count) {
                                         // The end of the stream isn't reported as an error but as
                                         // a success with 0 bytes. Otherwise `count` tells how
                                         // much of the buffer is filled: with `most` = 4096 and
                                         // 100 bytes received, the span covers the first 100.
                                         const bool closedByPeer = error == asio::error::eof;
                                         if (error) connection->connected = false;
                                         connection->report(done, closedByPeer ? std::error_code() : error,
                                                            std::span(connection->received).first(count));
                                       });
    });
  }

  void close(Done done) override {
    asio::post(context_, [connection = connection_, done = std::move(done)] {
      connection->close();
      // Call back later, so that the aborted operations report first.
      asio::post(connection->socket.get_executor(), [connection, done] { connection->report(done, {}); });
    });
  }

 private:
  asio::io_context& context_;
  const std::shared_ptr<Connection> connection_;
};

class AsioSockets : public Sockets {
 public:
  // Without the work guard, run() would return as soon as no operation is pending, and the thread
  // would end before the first socket is used.
  AsioSockets() : work_(asio::make_work_guard(context_)), thread_([this] { context_.run(); }) {}
  ~AsioSockets() override {
    // Makes run() return without waiting for pending operations. The thread must be joined before
    // the members that it uses are destroyed.
    context_.stop();
    thread_.join();
  }
  std::unique_ptr<TcpSocket> makeTcpSocket() override { return std::make_unique<AsioSocket>(context_); }

 private:
  asio::io_context context_{1};
  asio::executor_work_guard<asio::io_context::executor_type> work_;
  // Must stay the last member: the thread starts in its initializer and uses context_ immediately.
  std::thread thread_;
};

class PolledAsioSockets : public PolledSockets {
 public:
  std::unique_ptr<TcpSocket> makeTcpSocket() override {
    wereUsed_ = true;
    return std::make_unique<AsioSocket>(context_);
  }
  bool poll() override {
    // There is no work guard here, so the context stops whenever it runs out of work. Without a
    // restart, later polls would run nothing.
    context_.restart();
    return context_.poll() > 0;
  }
  bool wereUsed() const override { return wereUsed_; }

 private:
  asio::io_context context_{1};
  bool wereUsed_ = false;
};

}  // namespace

std::unique_ptr<Sockets> makeSockets() { return std::make_unique<AsioSockets>(); }
std::unique_ptr<PolledSockets> makePolledSockets() { return std::make_unique<PolledAsioSockets>(); }

}  // namespace talvora
