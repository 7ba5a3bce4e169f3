/*
 * Plays the mailbox through its screen: a test gives the local server a few lines describing a
 * player, enters the game, taps its way through tabs and buttons, then compares the purse, the
 * rows and the number of mails the building reports. EnterWith has to run first, because Part and
 * the taps need an open mailbox. Where a server would make a case hard to reach, such as a row
 * about to expire or a malformed board post, the message is filled in by hand and handed directly
 * to the row or to the formatter.
 */
#include "client/actions/social/Boards.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/community/mail/UIMailBox.hpp"
#include "client/ui/community/mail/UIMailElement.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Http.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

using namespace std::chrono_literals;

class MailTest : public GameFixture {
 protected:
  // The player must be prepared before Enter, which logs in as that player. Purses start at 0
  // gold, so a later sum comes from the mails alone. Callers end each of their lines with a
  // newline.
  void EnterWith(const std::string& lines) {
    Servers().PrepareNextPlayer("like new\nlevel 4\ntutorial over\nneighbours quiet\ngold 0\n" + lines);
    Enter();
    UIMailBox::Find()->OpenForBuilding(0);
    Wait(1);
  }
  // Paths are relative to the mailbox's Frame. Nothing is checked on the way, so the mailbox must
  // exist and the path must be right.
  static Object& Part(const std::string& path) { return *UIMailBox::Find()->object().child("Frame/" + path); }
  // Read from the building's data rather than the screen, so it still works after the mailbox is
  // closed.
  static std::int32_t Waiting() {
    return Buildings().GetBuildingDataWithBuildingType(BuildingType::MailBox)->ProcessCompleteCount();
  }
};

TEST_F(MailTest, ReceivingAllIncludesNewerMails) {
  EnterWith("mail gold 100 from Hazel times 2\n");
  EXPECT_EQ(Waiting(), 2);
  Tap("UIMailBox/TabGift");
  Until("Letters: 2");
  Tap("UIMailBox/ButtonReceive");
  Until([] { return Self().Gold() == 100; });

  // This mail is sent while the mailbox is already open, so the list on screen doesn't contain it.
  // The plus signs are spaces in a form body.
  const HttpCall sending =
      App::current().http().send({.url = Servers().ControlUrl() + "/mail",
                                  .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                                  .body = "what=gold+7+from+Hazel&to=" + std::to_string(Self().MemberId)});
  // Without this wait, the tap below could reach the server before the mail does.
  Until([&] { return !sending.running(); });
  Tap("UIMailBox/ButtonReceiveAll");
  Until("7 gold for your purse");
  // 100 from the single receipt, then 100 + 7 from receiving all.
  EXPECT_EQ(Self().Gold(), 207);
  EXPECT_TRUE(IsShown("Letters: 0"));
  EXPECT_FALSE(Part("Tabs/TabGift/Badge").isActive());
  Tap("UIMailBox/Close");
  EXPECT_EQ(Waiting(), 0);
}

TEST_F(MailTest, ReceivingAllRemovesExpiredMails) {
  EnterWith("mail gold 100 from Hazel\n");
  Tap("UIMailBox/TabGift");
  Until("Letters: 1");
  // The row was listed before the clock jumps, so the screen still offers a mail that has run out.
  // It has to vanish without paying.
  simulation.AdvanceClock(24h * 31);
  Tap("UIMailBox/ButtonReceiveAll");
  Until("Letters: 0");
  EXPECT_EQ(Self().Gold(), 0);
  Tap("UIMailBox/Close");
  EXPECT_EQ(Waiting(), 0);
}

TEST_F(MailTest, UnreadableAnswerStopsTheGameAndEnablesTheRow) {
  EnterWith("mail gold 100 from Hazel\n");
  Tap("UIMailBox/TabGift");
  // The fault and the permission to stop must both be in place before the tap that triggers them.
  Servers().Game().Faults.Add({Fault::Kind::WrongBytes, 0, "MailReceiveRequest"});
  simulation.GetErrorChecker().AllowStop();
  Tap("UIMailBox/ButtonReceive");
  Until("UINetworkError");
  EXPECT_FALSE(Part("Mail/List/Viewport/Content/0/Dim").isActiveSelf());
}

TEST_F(MailTest, RowsShowTheTimeLeftAndCannotBeClaimedInTheLastSeconds) {
  EnterWith("mail gold 100 from Hazel\n");
  Tap("UIMailBox/TabGift");
  Until("Letters: 1");
  Object& row = Part("Mail/List/Viewport/Content/0");
  Proto_Mail mail;
  mail.MailKind = 1;
  mail.MailType = 13;
  // Looks like a placeholder and a tag at once. The title must show it literally, which is done by
  // putting an empty pair of tags behind the "<".
  mail.Sender = "{1}<b>";
  int sent = 0;
  const struct {
    std::int64_t Seconds;
    const char* Text;
    // 53 hours are 2 days and 5 hours. At 119 seconds no time is shown, yet the mail can still be
    // claimed; at 5 it can't.
    bool IsRed;
  } cases[]{{53 * 3600, "2d 5h", false}, {1800, "30 min", true}, {119, "", false}, {5, "Expired", false}};
  for (const auto& each : cases) {
    mail.ExpireTime = static_cast<std::int32_t>(Timer::Now() + each.Seconds);
    // The same row is filled again for each case, so the red of the 30 minutes must be gone in the
    // next one.
    row.get<UIMailElement>()->Init(mail, {NoOwner, [&sent](std::int32_t) { ++sent; }});
    const Text& time = *row.child("Time")->get<Text>();
    EXPECT_EQ(time.text(), each.Text);
    EXPECT_EQ(time.colour().r > 0.9f, each.IsRed) << each.Seconds;
    sent = 0;
    // Calls the handler directly, so the handler itself has to refuse an expired mail.
    row.send("OnClickReceive");
    EXPECT_EQ(sent, each.Seconds > 5 ? 1 : 0) << each.Seconds;
  }
  EXPECT_EQ(row.child("Title")->get<Text>()->text(), "Greetings from {1}<<b></b>b>");
}

TEST_F(MailTest, SelectAllIncludesHiddenRowsAndPostsAreLimitedToTheirRow) {
  std::string posts;
  for (int number = 1; number <= 12; ++number) posts += "post Otto \"Post " + std::to_string(number) + "\"\n";
  EnterWith(posts);
  Tap("UIMailBox/TabBoard");
  Tap("UIMailBox/SelectAll");
  // Climbs from the text to its row and clears that one check mark, so eleven of the twelve posts
  // are deleted.
  Tap("UIMailBox/Post 11/../../Check");
  Tap("UIMailBox/ButtonDelete");
  Tap("UIMailBox/TabGift");
  Tap("UIMailBox/TabBoard");
  Until("Post 11");
  EXPECT_EQ(Part("Board/List").getAllInChildren<UIBoardElement>().size(), 1u);

  InputField& input = *Part("Board/Writing/Input").get<InputField>();
  // Offers 500 characters. The limit depends on the width of the text, hence the loose bounds
  // below.
  for (int word = 0; word < 100; ++word) input.insertText("oink ");
  EXPECT_GT(input.text().size(), 80u) << "two lines fit";
  EXPECT_LT(input.text().size(), 150u) << "three don't";
}

TEST_F(MailTest, InvalidAutomaticPostsAreEmptyAndOnlyBestFriendsCanWrite) {
  EnterWith("friend Hazel\n");
  const auto hazel = Friends().GetFriend(1005);
  ASSERT_TRUE(hazel);
  Proto_Board post;
  post.UserID = hazel->UserId;
  post.Name = "{1}";
  post.Level = 12;
  const std::string tower = std::to_string(DungeonRows().GetDungeonList().at(0)->GetId());
  const auto told = [&](std::uint8_t type, const std::string& message) {
    post.BoardType = type;
    post.Message = message;
    return UIBoardElement::MessageOf(post);
  };
  EXPECT_EQ(told(1, "12"), "{1} reached level 12!");
  EXPECT_TRUE(told(3, tower).starts_with("{1} defeated "));
  // The joined text is empty only if all five answers are: markup, a number with a letter behind
  // it, two numbers without a match and a type without a text.
  EXPECT_EQ(told(1, "<size=99>") + told(2, "1x") + told(2, "987654") + told(3, "987654") + told(4, "1"), "");
  post.Level = 0;
  EXPECT_EQ(told(3, tower), "") << "the tower's boss depends on the writer's level, which is missing";

  using enum FriendState::Friend::EachOtherStatus;
  for (const auto status : {NotEachOther, FriendRequest, EachOtherFriend}) {
    // Changes the entry that CanWriteOnBoard looks up by id, so no request to the server is
    // needed.
    hazel->EachOther = status;
    EXPECT_EQ(bool(Actions::CanWriteOnBoard(hazel->UserId, true)), status == EachOtherFriend);
  }
}

}  // namespace
}  // namespace talvora
