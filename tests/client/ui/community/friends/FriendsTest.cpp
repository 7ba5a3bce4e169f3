/*
 * Tests the friend list, best-friend requests, Facebook rewards and the popup for a visitor. The
 * fixture enters the game with the friends Hazel and Otto and the applicant Pip. Tests then change
 * the shared state behind Friends() directly or let the server refuse a request, and read the
 * results from the list's items, the widgets and that same state.
 */
#include "client/protocol/messages/community/Friends.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/community/friends/UIFacebookFriend.hpp"
#include "client/ui/community/friends/UIFriend.hpp"
#include "client/ui/community/friends/UIFriendCart.hpp"
#include "client/ui/community/friends/UIGameFriend.hpp"
#include "peers/host/Peers.hpp"
#include "peers/server/GameServer.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

using namespace std::chrono_literals;
using EachOther = FriendState::Friend::EachOtherStatus;

constexpr std::int64_t Hazel = 1005, Otto = 1006, Pip = 1008, Clem = 1009;
// Characters have 18-digit IDs, which need 64 bits and could lose digits as floating point
// numbers.
constexpr std::int64_t Bram = 900000000000000001, Juniper = 999999999999999999;

TEST(FacebookAnswerTest, InvalidAnswerContainsNoFriends) {
  // In order: no text, no object, no array, and an array whose entries are a number, an object
  // with a numeric ID and an empty object.
  for (const char* text : {"", "[]", R"({"data":7})", R"({"data":[7,{"id":7},{}]})"})
    EXPECT_TRUE(UIFacebookFriend::ReadFriends(text).empty()) << text;
  EXPECT_EQ(UIFacebookFriend::ReadFriends(R"({"data":[{"id":"7","name":"Ann"}]})").at(0)->IdpName, "Ann");
}

class FriendsTest : public GameFixture {
 protected:
  void SetUp() override {
    Servers().PrepareNextPlayer("like new\nlevel 8\ntutorial over\nneighbours quiet\nfriend Hazel Otto\nasker Pip\n");
    Enter();
    Until("ButtonBuilding");
  }
  static std::vector<std::int64_t> Listed() {
    std::vector<std::int64_t> ids;
    for (const auto& player : UIFriend::Find()->object().getInChildren<PlayerList>()->Items())
      ids.push_back(player->UserId);
    return ids;
  }
  static UIGameFriend& Page() { return *UIFriend::Find()->object().getInChildren<UIGameFriend>(); }
  void OpenFriends() {
    Tap("ButtonFriend");
    Until("ButtonAccept");
  }
  static void Meet(std::int64_t userId, bool isFriend) {
    // The cart is shared state that the popup works with, so it's filled before Init.
    Friends().GetFriendCart().UserId = userId;
    Friends().GetFriendCart().UserName = "Visitor";
    Friends().GetFriendCart().IsFriend = isFriend;
    Friends().GetFriendCart().IsFriendPointReceived = false;
    UIFriendCart::Open().Init();
  }
};

TEST_F(FriendsTest, ListsApplicantsThenCharactersThenBestFriends) {
  OpenFriends();
  Proto_Friend closest;
  closest.UserID = Clem;
  closest.FriendShipExp = 5;
  // Otto logged in after Hazel, so he comes before her. Clem's friendship points put her ahead of
  // both. Pip is listed but isn't one of the 5 friends.
  Friends().GetFriend(Otto)->LastLogin = Friends().GetFriend(Hazel)->LastLogin + 1;
  Friends().AddFriend(closest);
  EXPECT_EQ(Listed(), (std::vector{Pip, Bram, Juniper, Clem, Otto, Hazel}));
  EXPECT_TRUE(IsShown("Friends 5 / " + std::to_string(Self().GetFriendMaxCount())));
}

TEST_F(FriendsTest, LimitForRemovingFriendsResetsDaily) {
  OpenFriends();
  Tap("ButtonEdit");
  // Despite its name, the field holds how many removals are left. The listeners are called by hand
  // to have the new value drawn.
  Friends().TodayDelFriendCount = 0;
  Friends().OnChangeFriends();
  EXPECT_TRUE(IsShown("Friends you can still remove today: 0"));
  simulation.AdvanceClock(24h);
  Until([this] { return !IsShown("Friends you can still remove today: 0"); });
}

TEST_F(FriendsTest, RefusedBestFriendRequestUpdatesTheListAfterTheAlert) {
  OpenFriends();
  const struct {
    const char* request;
    Actions::BestFriendReply (*step)(std::int64_t);
    int code;
    std::optional<EachOther> after;  // empty if the applicant is removed from the list
  } cases[]{{"EachOtherFriendCancelRequest", Actions::WithdrawBestFriendRequest, 8202, EachOther::EachOtherFriend},
            {"EachOtherFriendCancelRequest", Actions::WithdrawBestFriendRequest, 8210, EachOther::NotEachOther},
            {"EachOtherFriendAcceptRequest", Actions::AcceptBestFriend, 8202, {}},
            {"EachOtherFriendDenyRequest", Actions::DeclineBestFriend, 8210, {}}};
  for (const auto& [request, step, code, after] : cases) {
    SCOPED_TRACE(request + std::to_string(code));
    Proto_Friend asker;
    asker.UserID = Pip;
    // Accepting and denying remove Pip from the list, so he's added again for the next case.
    if (Friends().WaitFriends().empty()) Friends().AddWaitFriend(asker);
    Friends().GetFriend(Hazel)->EachOther = EachOther::FriendRequest;
    Refuse(request, code);
    // Cases with an expected status concern Hazel, the others the applicant. Nothing may change
    // until the alert is confirmed, so the state is checked before and after that tap.
    Page().ShowResult(step(after ? Hazel : Pip));
    Until("UICommonPopup");
    EXPECT_EQ(Friends().GetFriend(Hazel)->EachOther, EachOther::FriendRequest);
    EXPECT_EQ(Friends().WaitFriends().size(), 1u);
    Tap("UICommonPopup/Confirm");
    Until([&] { return !IsShown("UICommonPopup"); });
    EXPECT_EQ(Friends().GetFriend(Hazel)->EachOther, after.value_or(EachOther::FriendRequest));
    EXPECT_EQ(IsShown("ButtonAccept"), after.has_value());
  }
}

TEST_F(FriendsTest, ListsFacebookFriendsAndGrantsEachRewardOnce) {
  bool isLinked = false;
  KIVOControlManager& platform = KIVOControlManager::Instance();
  platform.RequestMappingToAccount(KIVOMappingType::Facebook, false,
                                   {NoOwner, [&](const std::optional<KIVOResult>&, std::int64_t) { isLinked = true; }});
  // The callback writes to a local variable, so the test must not go on before it has run.
  Until([&] { return isLinked; });
  platform.SetKIVOAuthProviderType(KIVOOAuthProviderType::Facebook);

  // A refusal must hide the wait sign, or it would block the next tap.
  Refuse("QueryIDPRecommendFriendListRequest", 8202);
  OpenFriends();
  Tap("TabFacebookFriend");
  Wait(1);
  EXPECT_TRUE(Listed().empty());
  Tap("TabThanksFriend");
  // Leaving the tab and coming back fetches the list again, and this time the request isn't
  // refused.
  Tap("TabFacebookFriend");
  Until("4 / 1");
  const std::int64_t gems = Self().Gem();
  // Four friends reach the goal of 1 and then that of 3. A goal of 0 means that no reward is left,
  // so the button disappears.
  for (const char* next : {"4 / 3", "4 / 0"}) {
    Tap("ButtonReward");
    Until(next);
    Tap("UICommonRewardPopup/Collect");
  }
  EXPECT_FALSE(IsShown("ButtonReward"));
  EXPECT_EQ(Self().Gem(), gems + 5);
  // The path goes from the text Poppy up two levels to find the button in the same row.
  Tap("UIFriend/Poppy/../../ButtonAdd");
  Until([&] { return !IsShown("UIFriend/Poppy/../../ButtonAdd"); });
  Agree();
}

TEST_F(FriendsTest, VisitorIsAFriendOnlyIfInTheFriendList) {
  // The cart claims that Clem is a friend, but the friend list doesn't contain her, and the list
  // decides.
  Meet(Clem, true);
  EXPECT_FALSE(IsShown("UIFriendCart/ButtonFriendPoint"));
  Tap("UIFriendCart/ButtonAdd");
  Until("UIFriendCart/ButtonFriendPoint");
  Friends().RemoveFriend(Clem);
  EXPECT_TRUE(IsShown("UIFriendCart/ButtonAdd"));
}

TEST_F(FriendsTest, DimmedPointsButtonStillSendsTheRequest) {
  Meet(Hazel, true);
  Refuse("RandomFriendGetFriendPointRequest", 8216);
  Tap("UIFriendCart/ButtonFriendPoint");
  Tap("UICommonPopup/Confirm");
  // A count of 0 dims the button but doesn't disable it. The next tap still reaches the server,
  // which grants the points although the client has counted none left.
  EXPECT_EQ(Friends().TodayFPCount, 0);
  EXPECT_TRUE(IsShown("UIFriendCart/Dim"));
  EXPECT_TRUE(Friends().GetFriend(Hazel)->IsCanReceive());

  const std::int64_t points = Self().FriendPoint();
  Tap("UIFriendCart/ButtonFriendPoint");
  Until("UICommonPopup/5");
  EXPECT_EQ(Self().FriendPoint(), points + 2);
  Tap("UICommonPopup/Confirm");
  Tap("UIFriendCart/ButtonFriendPoint");
  Until("Visitor has already had hearts from you today.");
  Agree();
}

}  // namespace
}  // namespace talvora
