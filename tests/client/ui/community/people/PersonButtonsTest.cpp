/*
 * Tests buttons that act on a person's id, each placed alone on the main screen. Place creates the
 * button and gives it an id; the test taps it, then changes the id or destroys the button, and
 * checks that the action still applies to the right person.
 */
#include "client/foundation/assets/AssetManager.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/community/people/UIButtonAddFriend.hpp"
#include "client/ui/community/people/UIButtonGetFriendPoint.hpp"
#include "client/ui/community/people/UIButtonHome.hpp"
#include "client/ui/community/people/UIButtonRemoveFriend.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

// Ids of people on the local server. SetUp makes Hazel and Otto friends; Stranger is left out so
// that he can be added.
constexpr std::int64_t Hazel = 1005, Otto = 1006, Stranger = 1008;

class PersonButtonsTest : public GameFixture {
 protected:
  void SetUp() override {
    Servers().PrepareNextPlayer("like new\nlevel 4\ntutorial over\nneighbours quiet\nfriend Hazel Otto\n");
    Enter();
    // Place attaches its button to UIMain, so the home screen must be there first.
    Until("ButtonBuilding");
  }
  // Places the button in the middle of the screen, and calls it "Subject".
  template <class T>
  static T& Place(const std::string& part, std::int64_t userId) {
    Object& button = *AssetManager::Instance().Instantiate("UI/Parts/People/" + part, false);
    button.setParent(UIManager::Instance().FindUI("UIMain"), false);
    button.name = "Subject";
    button.get<T>()->SetUserId(userId);
    return *button.get<T>();
  }
};

TEST_F(PersonButtonsTest, RemovesTheFriendInTheQuestionEvenIfTheRowIsReused) {
  auto& button = Place<UIButtonRemoveFriend>("ButtonRemoveFriend", Hazel);
  Tap("Subject");
  // The question about Hazel is still open here. Confirming must use the id from the time of the
  // tap, not the button's current one.
  button.SetUserId(Otto);
  Tap("UICommonPopup/Confirm");
  Until([] { return !Friends().IsFriend(Hazel); });
  EXPECT_TRUE(Friends().IsFriend(Otto));
  Agree();
}

TEST_F(PersonButtonsTest, DimsOnlyForTheFriendWhoReceivedPoints) {
  auto& button = Place<UIButtonGetFriendPoint>("ButtonFriendPoint", Hazel);
  // Counts what is left for today, so it falls by one with each gift.
  const std::int32_t left = Friends().TodayFPCount;
  Tap("Subject");
  Until("Subject/Dim");
  EXPECT_EQ(Friends().TodayFPCount, left - 1);
  button.SetUserId(Otto);
  EXPECT_FALSE(IsShown("Subject/Dim"));
}

TEST_F(PersonButtonsTest, VisitContinuesWithoutItsButtonAndTheOwnerCanBeAdded) {
  auto& button = Place<UIButtonHome>("ButtonHome", Stranger);
  // The button destroys itself in its own callback, and the reference is dead from then on. The
  // rest of the visit must not need it.
  button.OnComplete = {button, [&button] { button.object().destroy(); }};
  Tap("Subject");
  Tap("FriendAdd");
  Until([] { return Friends().IsFriend(Stranger); });
  EXPECT_EQ(Friends().FriendTownDecoData().UserId, Stranger);
  EXPECT_FALSE(IsShown("FriendAdd"));
  Until("UIImageButton/Button");  // the button for leaving a gem
  Tap("FriendVillage/ButtonHome");
  Until("ButtonBuilding");
  Agree();
}

}  // namespace
}  // namespace talvora
