/*
 * Lets a game client log in to a server and send requests, then checks the result codes and what
 * the server has kept. The handler records the ID from each friend request in a Counter, which
 * Counted() reads back through a session of the same member.
 */
#include <gtest/gtest.h>

#include "client/protocol/Serializer.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/masterdata/Items.hpp"
#include "client/protocol/messages/masterdata/Versions.hpp"
#include "tests/peers/GameClient.hpp"

namespace talvora {
namespace {

struct Counter : StoredState {
  static constexpr const char* Name = "counter";
  std::vector<std::int64_t> ids;

  Bytes Save() const override {
    XDR::Writer writer;
    for (const std::int64_t id : ids) writer.Write(id);
    return BytesOf(writer);
  }
  // Save() writes no count, so this reads until the bytes end. It appends, so it expects an empty
  // Counter.
  void Load(std::span<const std::uint8_t> bytes) override {
    XDR::Reader reader(bytes);
    while (!reader.AtEnd()) ids.push_back(reader.Read<std::int64_t>());
  }
};

AddFriendRequest Friend(std::int64_t id) {
  AddFriendRequest request;
  request.UserID = id;
  return request;
}

void CountFriends(GameServer& server) {
  server.Handle<AddFriendRequest>([](Session& session, const AddFriendRequest& request, AddFriendResponse&) {
    // The ID is recorded before the refusal is thrown, so the test can tell that a refused
    // request's changes are dropped.
    session.State<Counter>().ids.push_back(request.UserID);
    if (request.UserID < 0) throw Refusal(NetworkResultCode::INVALID_PARAMETER);
  });
}

std::vector<std::int64_t> Counted(GameServer& server, std::int64_t member) {
  std::vector<std::int64_t> ids;
  server.As(member, [&](Session& session) { ids = session.State<Counter>().ids; });
  return ids;
}

TEST(Peers, APlayerLogsInAndActs) {
  Peers peers;
  CountFriends(peers.Game());
  GameClient client(peers, 42);
  ASSERT_EQ(client.LogIn(), 0);
  EXPECT_EQ(client.Ask(Friend(7)).ResultCode, 0);
  EXPECT_EQ(client.Ask(Friend(-1)).ResultCode, static_cast<int>(NetworkResultCode::INVALID_PARAMETER));
  // Nothing handles this request, which gives a result code instead of a broken connection.
  EXPECT_EQ(client.Ask(RemoveFriendRequest()).ResultCode, static_cast<int>(NetworkResultCode::NOT_DEFINED));
  EXPECT_EQ(Counted(peers.Game(), 42), std::vector<std::int64_t>{7});  // the refused request left nothing
}

}  // namespace
}  // namespace talvora
