/*
 * Lets two accounts, mia and tom, use the social classes of the cloud SDK and checks which
 * callbacks arrive, in what order and with what values. Says makes a callback that reports under a
 * label, Say reports values directly, and Heard returns the reports since its last call, joined by
 * "; ". Handles, ids and cursors filled in by a callback can be used only after Heard has run. The
 * numbers behind labels such as "failed" are error or result codes.
 */
#include <cmath>

#include "client/sdk/cloud/social/Flow.hpp"
#include "client/sdk/cloud/social/Leaderboard.hpp"
#include "client/sdk/cloud/social/Mailbox.hpp"
#include "client/sdk/cloud/social/Matchmakers.hpp"
#include "client/sdk/cloud/social/Messaging.hpp"
#include "tests/client/sdk/cloud/TestCloud.hpp"

namespace talvora::Zumbra {
namespace {

using SocialTest = TestCloud;

TEST_F(SocialTest, BestScoresAreRanked) {
  Leaderboard mias(*mia), toms(*tom);
  // With the default empty account the score counts for the submitter. Tom's score of 1 in mia's
  // name is refused with 1.
  const auto score = [](std::int64_t points, const Text& account = "") {
    Leaderboard::Score score("hill", account);
    score.SetPoints(points);
    return score;
  };
  // Nothing is submitted yet, so this first fetch fails with 0.
  mias.FetchScore("hill", Says("own"), Says("failed"));
  // Both scores go in together, and the later "2:70" shows that the best one is kept, not the last
  // one.
  mias.SubmitScores({score(70), score(50)}, Says("in"), Says("failed"));
  toms.SubmitScore(score(90), Says("in"), Says("failed"));
  toms.SubmitScore(score(1, mia->GetAccountId()), Says("in"), Says("failed"));
  EXPECT_EQ(Heard(), "failed 0; in; in; failed 1");
  mias.FetchScore("hill", Says("own"), Says("failed"));
  mias.FetchTopScores("hill", 1, Says("top"), Says("failed"));
  // The range reaches beyond both ends of a board with two entries, so the result is just ranks 1
  // and 2.
  mias.Matchmake("hill", -5, 10, Says("near"), Says("failed"));
  toms.FetchScores({mia->GetAccountId()}, "hill", Says("hers"), Says("failed"));
  EXPECT_EQ(Heard(), "own 2:70; top [1:90]; near [1:90,2:70]; hers [2:70]");

  // One score goes through text and back, so the comparisons below also cover a parsed score.
  const auto low = score(1), high = Leaderboard::Score::FromString(score(2).ToString());
  Say(low == high, low != high, low<high, low <= high, low> high, low >= high, low.Equals(nullptr));
  EXPECT_EQ(Heard(), "0 1 1 1 0 0 0");
}

TEST_F(SocialTest, ActorsCheckPermissions) {
  using Direction = Messaging::FetchDirection;
  Messaging mias(*mia), toms(*tom);
  Messaging::ActorHandle board;
  Messaging::ActorPermissions rights;
  // Tom may only read at first, so his Tell fails with 2. Mia can write without being listed.
  rights.SetPermission(tom->GetAccountId(), Messaging::ActorPermissions::Read);
  mias.CreateActor("board", rights, "news", [&](const Messaging::ActorHandle& made) { board = made; });
  Heard();

  mias.Tell(board, MessageList{Message("a"), Message("b")}, Says("told"));
  toms.Tell(board, Message("no"), Says("told"), Says("failed"));
  // This changes only the local copy. Tom's attempt to store it is refused, and his Ask calls work
  // only because mia stores it afterwards.
  rights.SetPermission(tom->GetAccountId(), Messaging::ActorPermissions::Read | Messaging::ActorPermissions::Write);
  toms.ModifyActorPermissions(board, rights, "", Says("modified"), Says("failed"));
  mias.ModifyActorPermissions(board, rights, "", Says("modified"), Says("failed"));
  toms.Ask(board, Message("c"), Says("sent"), Says("answer"), Says("failed"));
  toms.Ask(board, MessageList{Message("d")}, Says("sent"), Says("answers"));
  // Without an answer callback nothing may stay behind in PendingCallbacks.
  toms.Ask(board, Message("e"), Says("sent"));
  EXPECT_EQ(Heard(), "told [a,b]; failed 2; failed 2; modified; sent c; answer c; sent [d]; answers [d]; sent e");
  EXPECT_TRUE(toms.PendingCallbacks().empty());

  // The empty cursor starts at the oldest message, so index 1 of [a,b] is b.
  Message b;
  toms.Fetch(board, "", Direction::FetchForward, 2, [&](MessageList first) { b = first.at(1); });
  Heard();
  // A cursor excludes its own message: forward from b gives c and d, and backward gives only a
  // despite the limit of 9. The junk cursor fails alone, without spoiling the other two results.
  toms.FetchMany({{board, b.GetCursor(), Direction::FetchForward, 2},
                  {board, b.GetCursor(), Direction::FetchBackward, 9},
                  {board, "junk", Direction::FetchForward, 1}},
                 Says("many"));
  toms.DeleteMessage(board, b.GetId(), Says("deleted"), Says("failed"));
  // Tom's write permission is not enough to delete. Mia's deletion leaves 4 of the 5 messages a to
  // e.
  mias.DeleteMessage(board, b.GetId(), Says("deleted"));
  toms.QueryActor(board, [&](const Messaging::ActorInfo& info) { Say(info.GetMetadata(), info.GetMessageCount()); });
  mias.DeleteActor(board, Says("gone"));
  toms.QueryActor(board, Says("there"), Says("failed"));
  EXPECT_EQ(Heard(), "many [[c,d],[a],[]invalid cursor]; failed 2; deleted; news 4; gone record; failed 1");
}

TEST_F(SocialTest, MatchedPlayersExchangeBytes) {
  cloud().SetSamples(R"({"lobbies": ["duel"]})");
  OnlineMatchmaker miasLobby(*mia), tomsLobby(*tom);
  Flow mias(*mia), toms(*tom);
  // The inner lambda refers to the caller's Flow, so both flows must outlive the matchmaking.
  const auto joining = [&](Flow& flow) {
    return [&](OnlineMatchmaker::Response, Texts, const Text& id) { flow.Join(id, Says("joined")); };
  };
  mias.SetConnectionStateChangedHandler(Says("connection"));
  mias.SetParticipantStateChangedHandler(
      [&](const Flow::Participant& other) { Say("other", other.GetConnectionState()); });
  mias.SetDataReceivedHandler(Says("hers"));
  toms.SetDataReceivedHandler(Says("his"));
  miasLobby.FetchLobbies(Says("lobbies"));
  // The second argument is the wait in seconds. 2^63 is just too large for a signed 64-bit number,
  // yet the match must still be made.
  miasLobby.JoinLobby("duel", std::uint64_t{1} << 63, joining(mias));
  tomsLobby.JoinLobby("duel", 30, joining(toms));
  EXPECT_EQ(Heard(), "lobbies 0 [duel]; joined 0; joined 0; connection 2; other 2");
  EXPECT_EQ(toms.GetParticipants().size(), 2u);

  mias.Send({1, 0, 255});
  // The 7 goes to nobody and is never heard. After ClearRecipients mia gets the next packet,
  // although it is empty.
  toms.SetRecipients({"nobody"});
  toms.Send({7});
  toms.ClearRecipients();
  toms.Send({});
  EXPECT_EQ(Heard(), "his [1,0,255]; hers []");
  toms.Dispose();
  EXPECT_EQ(Heard(), "other 3");
}

TEST_F(SocialTest, LobbiesAndFlowsRefuseInvalidRequests) {
  cloud().SetSamples(R"({"lobbies": ["duel"]})");
  OnlineMatchmaker lobby(*mia);
  const auto result = [&](const auto& response, auto&&...) { Say(response.GetResult()); };
  lobby.JoinLobby("nowhere", 30, result);
  lobby.JoinLobby("duel", 30, result);
  // Leaving answers the waiting join with 1 before the leave itself reports 0.
  lobby.LeaveLobby("duel", Says("left"));
  lobby.JoinLobby("duel", 30, result);
  EXPECT_EQ(Heard(), "2; 1; left 0");
  // The second join runs out after exactly its 30 seconds and answers 3.
  clock->time += std::chrono::seconds(30);
  EXPECT_EQ(Heard(), "3");

  Flow mias(*mia), toms(*tom);
  mias.Create({}, 60, result);
  Heard();
  toms.Join("nothing", result);
  // The flow was created without naming tom, so he gets 4, while an unknown flow gives 1.
  toms.Join(mias.GetFlowId(), result);
  EXPECT_EQ(Heard(), "1; 4");
}

TEST_F(SocialTest, PlayersMatchByAttributes) {
  OfflineMatchmaker mias(*mia), toms(*tom);
  mias.SetAttributes({{"league", Variant(2)}}, Says("set"));
  // NaN is refused with 2, and the stored league=2 survives.
  mias.SetAttributes({{"league", Variant(std::nan(""))}}, Says("refused"));
  mias.GetAttributes(Says("got"));
  toms.MatchUsers("equal", {{"league", Variant(2)}}, Says("matched"));
  toms.MatchUsers("equal", {{"league", Variant(3)}}, Says("matched"), 5);
  EXPECT_EQ(Heard(), "set 0; refused 2; got 0 [league=2]; matched 0 [" + *mia->GetAccountId() + "]; matched 0 []");
}

TEST_F(SocialTest, MessagesReachAMonitoringMailbox) {
  Mailbox mias(*mia), toms(*tom);
  toms.SetStateChangedCallback(Says("state"));
  toms.SetMessagesReceivedCallback(Says("mail"));
  toms.StartMonitoring();
  EXPECT_EQ(Heard(), "state 1; state 2");
  // An empty callback ends the state reports, so the later expectations list only mail.
  toms.SetStateChangedCallback({});
  mias.Send("nobody", "lost", Says("sent"), Says("unsent"));
  mias.Send(tom->GetAccountId(), "hello", Says("sent"), Says("unsent"));
  EXPECT_EQ(Heard(), "unsent 1; sent; mail [hello]");
  const Text id = toms.GetMessages().at(0).GetId();
  // The sender can't erase the message from tom's mailbox, but tom can.
  mias.Erase(id, Says("erased"), Says("kept"));
  toms.Erase(id, Says("erased"), Says("kept"));
  EXPECT_EQ(Heard(), "kept 1; erased");
}

}  // namespace
}  // namespace talvora::Zumbra
