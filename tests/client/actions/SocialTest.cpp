/*
 * Sends social requests to the test server and checks what the answers change in the player's
 * state. The result code is set on the server before a request starts, then frames(5) lets the
 * answer arrive, and only after that are the result and the state read.
 */
#include "client/actions/social/Boards.hpp"
#include "client/actions/social/Guild.hpp"
#include "client/actions/social/InviteRewards.hpp"
#include "client/actions/social/Visits.hpp"
#include "client/protocol/messages/records/Guilds.hpp"
#include "client/state/social/FriendState.hpp"
#include "tests/client/state/RequestTest.hpp"

namespace talvora {
namespace {

TEST_F(RequestTest, RefusalsCostNothing) {
  Proto_GuildInfo guild;
  guild.Level = 1;
  Self().HasJoinedGuild = true;
  Guilds().SetMyGuildInfo(std::make_shared<GuildState::GuildInfo>(guild));
  struct {
    std::int32_t code;
    bool isTaken, isPaid;
  } cases[] = {
      {static_cast<std::int32_t>(NetworkResultCode::SYSTEM_ERROR), false, false},
      {static_cast<std::int32_t>(NetworkResultCode::MIN_REQUIREMENT_NOT_MET), true, false},
      {0, true, true},
  };
  for (const auto& [code, isTaken, isPaid] : cases) {
    server->code = code;
    // Two default friends give a receive count of 2, and gold is reset too, so no case depends on
    // what the one before it took.
    Friends().FriendReceiveGem().Init();
    Friends().FriendReceiveGem().Friends.resize(2);
    Self().SetGold(1000);
    const auto gems = Actions::CollectGems();
    frames(5);
    const auto donation = Actions::Donate(400);
    frames(5);
    EXPECT_EQ(gems.value().Code, code);
    EXPECT_EQ(donation.value().Code, code);
    // MIN_REQUIREMENT_NOT_MET still clears the gems, but only code 0 costs gold: 1000 - 400 = 600.
    EXPECT_EQ(Friends().FriendReceiveGem().GetReceiveCount(), isTaken ? 0 : 2) << code;
    EXPECT_EQ(Self().Gold(), isPaid ? 600 : 1000) << code;
  }
}

TEST_F(RequestTest, OnlyTheOwnBoardIsMarkedAsSeen) {
  // Owner 7 comes first, because nothing here resets LastConnectTime once the visit to 42 has set
  // it.
  for (const std::int64_t owner : {7, 42}) {
    Actions::FetchBoard(owner);
    frames(5);
    EXPECT_EQ(Self().LastConnectTime != 0, owner == 42);
  }
}

TEST_F(RequestTest, EnoughFriendsEarnTheInviteReward) {
  EXPECT_EQ(Actions::FindPendingInviteReward(0).Index, 0);
  EXPECT_EQ(Actions::FindPendingInviteReward(1).Index, 601);
}

}  // namespace
}  // namespace talvora
