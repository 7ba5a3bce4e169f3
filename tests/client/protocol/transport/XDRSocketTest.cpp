/*
 * Drives an XDRSocket over a connection that stores the callback of each operation instead of
 * running it, so a test decides when and in which order they end. Incoming bytes pass from Deliver
 * through the stored receive callback into the socket, and the messages or codes it reports are
 * appended to one results string, which therefore also shows their order. Outgoing bytes gather in
 * the line and are compared with freshly written frames.
 */
#include <gtest/gtest.h>

#include <utility>

#include "client/protocol/messages/community/Chat.hpp"
#include "client/protocol/transport/ChatFrames.hpp"
#include "client/protocol/transport/XDRSocket.hpp"
#include "engine/platform/TcpSocket.hpp"

namespace talvora {
namespace {

// A connection whose operations end when the test calls their callbacks.
struct Line : Sockets {
  bool isUp = false;
  TcpSocket::Done connecting, sending, closing;
  TcpSocket::Received receiving;
  Bytes sent;

  // Keeps all state in the line, so that a test can still call the stored callbacks after the
  // XDRSocket is gone.
  struct Socket : TcpSocket {
    explicit Socket(Line& line) : line(line) {}
    void connect(const std::string&, std::uint16_t, Done done) override { line.connecting = std::move(done); }
    bool connected() const override { return line.isUp; }
    void send(std::span<const std::uint8_t> bytes, Done done) override {
      line.sent.insert(line.sent.end(), bytes.begin(), bytes.end());
      line.sending = std::move(done);
    }
    void receive(std::size_t, Received done) override { line.receiving = std::move(done); }
    void close(Done done) override { line.closing = std::move(done); }
    Line& line;
  };
  std::unique_ptr<TcpSocket> makeTcpSocket() override { return std::make_unique<Socket>(*this); }

  // Empties the slot before the call, because the callback may ask for more bytes and store its
  // successor while it runs; clearing afterwards would lose that one.
  void Deliver(std::span<const std::uint8_t> bytes) { std::exchange(receiving, nullptr)({}, bytes); }
};

template <class Message>
Message WithText(std::string text) {
  Message message;
  message.Message = std::move(text);
  return message;
}

Bytes operator+(Bytes first, const Bytes& second) {
  first.insert(first.end(), second.begin(), second.end());
  return first;
}

class XDRSocketTest : public testing::Test {
 protected:
  void Listen() {
    results.clear();
    line.isUp = true;
    socket = std::make_unique<XDRSocket>(line, "chat", 1);
    socket->Receive([this](MessagePtr message, int code, const std::string&) {
      results += (message ? XDR::As<ChatMessage>(*message)->Message : std::to_string(code)) + " ";
    });
  }

  // Declared before the socket and so destroyed after it, since the socket's connection refers to
  // it.
  Line line;
  std::unique_ptr<XDRSocket> socket;
  std::string results;
  const XDRSocket::OnSendCallback note = [this](int code, const std::string& text) {
    results += std::to_string(code) + ":" + text + " ";
  };
};

TEST_F(XDRSocketTest, FramesAreReassembledFromAnyPieces) {
  const Bytes stream = WriteChatFrame(WithText<ChatMessage>("one")) +
                       WriteChatFrame(WithText<SendChatMessage>("foreign")) +
                       WriteChatFrame(WithText<ChatMessage>("two"));
  // Neither piece is ever empty, as an empty one means the end of the connection. The foreign
  // message is skipped without ending the reception.
  for (std::size_t cut = 1; cut < stream.size(); ++cut) {
    Listen();
    line.Deliver(std::span(stream).first(cut));
    line.Deliver(std::span(stream).subspan(cut));
    ASSERT_EQ(results, "one two ") << cut;
  }
}

TEST_F(XDRSocketTest, AnInvalidFrameEndsTheReception) {
  const Bytes whole = WriteChatFrame(WithText<ChatMessage>("one"));
  // The declared length of 8 matches the 4 length bytes plus the 4 copied ones, so this frame is
  // complete but has nothing left for the message's fields.
  const Bytes withoutFields = Bytes{0, 0, 0, 8} + Bytes(whole.begin() + 4, whole.begin() + 8);
  for (const Bytes& damage :
       {Bytes{0, 0, 0, 0}, Bytes{0, 0, 0, 7}, Bytes{0xff, 0xff, 0xff, 0xf0}, Bytes{0x7f, 0, 0, 0}, withoutFields}) {
    Listen();
    line.Deliver(whole + damage);
    EXPECT_EQ(results, "one 10000 ");
    // An empty slot shows that the socket asked for no further bytes after the error.
    EXPECT_FALSE(line.receiving);
  }
  Listen();
  line.Deliver({});
  EXPECT_EQ(results, "10054 ");
}

TEST_F(XDRSocketTest, AFullQueueRefusesMessagesAndSendsTheOthers) {
  Listen();
  const auto large = WithText<SendChatMessage>(std::string(1500, 'a')), small = WithText<SendChatMessage>("b");
  for (const auto& message : {small, large, large, small}) socket->Send(message, note);
  // The first large message waits in the queue and the second no longer fits, yet the small one
  // after it does. Accepted messages report nothing to their callback.
  std::exchange(line.sending, nullptr)({});
  EXPECT_EQ(results, "0:Buffer full ");
  EXPECT_EQ(line.sent, WriteChatFrame(small) + WriteChatFrame(large) + WriteChatFrame(small));
}

TEST_F(XDRSocketTest, ASecondConnectDoesNotAffectTheFirst) {
  socket = std::make_unique<XDRSocket>(line, "chat", 1);
  socket->Connect(note);
  socket->Connect(note);
  line.connecting({SocketCode::Refused, "refused"});
  EXPECT_EQ(results, "10056:Socket is already connected 10061:refused ");
}

// The chat would connect again after any other code than 0.
TEST_F(XDRSocketTest, DisconnectingReportsNoError) {
  for (const bool isDropped : {false, true}) {
    Listen();
    socket->Send(SendChatMessage(), note);
    if (isDropped)
      socket.reset();
    else
      socket->Disconnect(note);
    // The pending operations end only now, in one round after the socket was destroyed, and their
    // errors must not reach the results.
    line.receiving({SocketCode::Aborted, "aborted"}, {});
    line.sending({SocketCode::Aborted, "aborted"});
    line.closing({});
    EXPECT_EQ(results, isDropped ? "" : "0: ");
  }
}

}  // namespace
}  // namespace talvora
