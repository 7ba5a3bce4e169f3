/*
 * Connects TcpSocket to a plain asio acceptor on this machine. The sockets report through
 * callbacks, which the tests turn into futures, so that the test thread can block until a result
 * is there. The other side is driven with blocking asio calls, in the order that each test needs.
 */
#include <gtest/gtest.h>

#include <asio.hpp>
#include <future>

#include "engine/platform/TcpSocket.hpp"

namespace talvora {
namespace {

using Tcp = asio::ip::tcp;

// Only a view: the text must live until the bytes have been used.
std::span<const std::uint8_t> bytesOf(std::string_view text) {
  return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

class TcpSocketTest : public testing::Test {
 protected:
  // The callback refers to a local promise. That works because the function doesn't return before
  // the callback has set it.
  SocketCode connect(TcpSocket& client, std::uint16_t at) {
    std::promise<SocketCode> code;
    client.connect("127.0.0.1", at, [&](const SocketResult& result) { code.set_value(result.code); });
    return code.get_future().get();
  }
  struct Received {
    SocketCode code;
    std::string bytes;
  };
  // Returns while the receive is still waiting, so the callback shares ownership of the promise
  // instead of referring to a local one.
  std::future<Received> receive(TcpSocket& client, std::size_t most) {
    auto answer = std::make_shared<std::promise<Received>>();
    client.receive(most, [answer](const SocketResult& result, std::span<const std::uint8_t> bytes) {
      answer->set_value({result.code, std::string(bytes.begin(), bytes.end())});
    });
    return answer->get_future();
  }

  asio::io_context context;
  // Port 0 lets the system choose a free port, which is read back below. The acceptor listens from
  // its construction, so clients can connect before accept() is called.
  Tcp::acceptor acceptor{context, Tcp::endpoint(asio::ip::address_v4::loopback(), 0)};
  const std::uint16_t port = acceptor.local_endpoint().port();
  const std::unique_ptr<Sockets> sockets = makeSockets();
  const std::unique_ptr<TcpSocket> socket = sockets->makeTcpSocket();
};

TEST_F(TcpSocketTest, SendsAndReceivesUntilTheOtherSideCloses) {
  ASSERT_EQ(connect(*socket, port), SocketCode::None);
  EXPECT_TRUE(socket->connected());
  Tcp::socket peer = acceptor.accept();

  std::promise<bool> sent;
  socket->send(bytesOf("hello"), [&](const SocketResult& result) { sent.set_value(bool(result)); });
  EXPECT_TRUE(sent.get_future().get());
  std::string heard(5, ' ');
  asio::read(peer, asio::buffer(heard));
  EXPECT_EQ(heard, "hello");

  asio::write(peer, asio::buffer("answer", 6));
  // The limit of 4 splits the 6 bytes; the rest stays for the next call.
  EXPECT_EQ(receive(*socket, 4).get().bytes, "answ");
  EXPECT_EQ(receive(*socket, 4).get().bytes, "er");

  peer.close();
  const Received end = receive(*socket, 4).get();
  // A close by the other side is no error: the code is None, and connected() tells that the
  // connection has ended.
  EXPECT_EQ(end.code, SocketCode::None);
  EXPECT_EQ(end.bytes, "");
  EXPECT_FALSE(socket->connected());
}

TEST_F(TcpSocketTest, ReportsRefusalsAndClosing) {
  EXPECT_EQ(receive(*socket, 4).get().code, SocketCode::NotConnected);
  ASSERT_EQ(connect(*socket, port), SocketCode::None);
  auto waiting = receive(*socket, 4);
  std::promise<bool> closed;
  socket->close([&](const SocketResult& result) { closed.set_value(bool(result)); });
  EXPECT_TRUE(closed.get_future().get());
  // Closing ends the pending receive with a callback of its own, so whoever waits for it isn't
  // left hanging.
  EXPECT_EQ(waiting.get().code, SocketCode::Aborted);
  EXPECT_FALSE(socket->connected());

  // Nothing listens on the port any more, so a new socket is turned away.
  acceptor.close();
  EXPECT_EQ(connect(*sockets->makeTcpSocket(), port), SocketCode::Refused);
}

TEST_F(TcpSocketTest, ADestroyedSocketNeverCallsBack) {
  auto dropped = sockets->makeTcpSocket();
  ASSERT_EQ(connect(*dropped, port), SocketCode::None);
  // The other side sends nothing, so this receive is still pending when the socket is destroyed.
  dropped->receive(4, [](const SocketResult&, auto) { FAIL() << "called back after the socket was destroyed"; });
  dropped.reset();
  EXPECT_EQ(connect(*socket, port), SocketCode::None);  // after this, the other socket has been closed
}

}  // namespace
}  // namespace talvora
