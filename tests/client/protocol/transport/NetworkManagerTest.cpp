/*
 * Tests how NetworkManager batches, sends, repeats and defers requests, in a whole App whose HTTP
 * layer is replaced. HeldHttp keeps each post until the test finishes it with a response or a
 * failure, and a frame then lets the game handle the result. The tests read the encrypted posts
 * back and compare the order of requests, the transaction IDs and the callbacks. Open starts the
 * game again on the same folder, which shows what survives on the disk.
 */
#include <gtest/gtest.h>

#include "client/foundation/text/TextManager.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/transport/LazyRequestFileManager.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "engine/app/App.hpp"
#include "engine/audio/AudioBackend.hpp"
#include "engine/platform/Http.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/visual/DrawBackend.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

// Given to the network manager and to the test's cipher, so that each can read what the other
// encrypts.
constexpr const char* Session = "00112233-4455-6677-8899-aabbccddeeff";
constexpr const char* Key = "ffeeddcc-bbaa-9988-7766-554433221100";

// The user ID serves as the name of the request in the expected texts below.
AddFriendRequest AddFriend(std::int64_t id) {
  AddFriendRequest request;
  request.UserID = id;
  return request;
}

// Records the requests. The test decides when they get a response.
class HeldHttp : public Http {
 public:
  std::vector<std::shared_ptr<HttpExchange>> posts;
  void start(std::shared_ptr<HttpExchange> exchange) override { posts.push_back(std::move(exchange)); }
};

// Runs a game against held posts. A post is named by its index, which starts at 0 again after
// Open.
class NetworkManagerTest : public testing::Test {
 protected:
  NetworkManagerTest() {
    Open();
    // Init forgets the last session and the deferred requests if this preference is missing.
    app->preferences().setIntegerAndSave("TransactionId", 0);
    network->Init("http://server", 42);
    EXPECT_TRUE(network->SetGeneralSessionInfo(Session, Key));
  }

  // Starts the game, or restarts it after ending the old one. Preferences and deferred requests
  // stay in the folder, but posts and queued requests are gone. Call Init afterwards.
  void Open() {
    network = nullptr;
    app.reset();
    AppSettings settings;
    settings.folders = Folders::below(folder.path);
    settings.network = reachable;
    // The app owns the HTTP layer, so the pointer kept here is valid until the next Open.
    settings.http = [this](MainQueue::Sender) {
      auto made = std::make_unique<HeldHttp>();
      http = made.get();
      return made;
    };
    app = std::make_unique<App>(std::move(settings));
    network = &NetworkManager::Instance();
    // Keeps the question, so that a test can answer it or drop it unanswered.
    network->AskRetry = [this](Error error, RetryQuestion question) {
      asked = error;
      retry = std::make_unique<RetryQuestion>(question);
    };
    network->ErrorRaised.Add([this](Error error, int code) { errors.emplace_back(error, code); });
  }

  void Frames(int count, float seconds = 0.02f) {
    while (count-- > 0) app->step(seconds);
  }

  // Decrypts a post with the current cipher. After a change of session, the cipher must be
  // replaced before reading newer posts.
  RequestBatch Sent(std::size_t post) const {
    const std::string& body = *http->posts.at(post)->request().body;
    const auto plain = cipher.Decrypt({reinterpret_cast<const std::uint8_t*>(body.data()), body.size()});
    return ReadRequestBatch(plain.value());
  }
  // Works only for posts that consist of AddFriendRequests, because the result of the cast is used
  // unchecked.
  std::vector<std::int64_t> FriendsIn(std::size_t post) const {
    std::vector<std::int64_t> ids;
    for (const MessagePtr& message : ReadMessages(Sent(post).Messages).messages) {
      ids.push_back(XDR::As<AddFriendRequest>(*message)->UserID);
    }
    return ids;
  }

  // Finishes the post and runs one frame, in which the game handles the response and may post the
  // next batch.
  void AnswerBytes(std::size_t post, const Bytes& plain, int status = 200) {
    const Bytes body = cipher.Encrypt(plain).value();
    http->posts.at(post)->finish({HttpState::Finished, status, std::string(body.begin(), body.end()), ""});
    Frames(1);
  }
  // Sends one response for each result code, in the order of the requests.
  void Answer(std::size_t post, std::int32_t nextTransaction, std::initializer_list<int> results) {
    std::vector<MessagePtr> messages;
    for (const int result : results) {
      auto answer = std::make_unique<AddFriendResponse>();
      answer->ResultCode = result;
      messages.push_back(std::move(answer));
    }
    AnswerBytes(post, WriteResponseBatch(nextTransaction, messages));
  }
  void FailPost(std::size_t post) {
    http->posts.at(post)->finish({HttpState::Failed, 0, "", "cut off"});
    Frames(1);
  }

  // Adds "id:code " to callbacks when the request gets a result, and "id " to settled when it is
  // done with, even without a result. With now set to false it waits for a later request to send
  // it along. With restart set to true a refusal stops the game.
  void Ask(std::int64_t id, bool restart = false, bool now = true) {
    network->Request(
        AddFriend(id),
        [this, id](int code, XDR::IMessage*) { callbacks += std::to_string(id) + ":" + std::to_string(code) + " "; },
        restart, now, [this, id] { settled += std::to_string(id) + " "; });
  }

  // Stores requests on the disk, and queues a delivery for each of them. Only the first is posted.
  void Defer(std::int64_t first, std::int64_t last) {
    for (std::int64_t id = first; id <= last; ++id) {
      network->AppendLazyRequest(AddFriend(id));
      network->RequestLazy();
    }
  }
  // Accepts all posts, including later ones, and returns the ids of their requests.
  std::string AcceptAll() {
    std::string order;
    // The size is read again each time, because an accepted post can lead to another one at the
    // end of the list.
    for (std::size_t post = 0; post < http->posts.size(); ++post) {
      if (!http->posts[post]->running()) continue;
      std::vector<MessagePtr> answers;
      for (const std::int64_t id : FriendsIn(post)) {
        order += std::to_string(id) + " ";
        answers.push_back(std::make_unique<AddFriendResponse>());
      }
      AnswerBytes(post, WriteResponseBatch(Sent(post).TransactionId + 1, answers));
    }
    return order;
  }
  // Sends the remaining requests, as the game does before the login.
  std::string Resend() {
    network->Init("http://server", 42);
    std::string order;
    // Sends the files in several rounds if they don't go out at once. Each round has to deliver
    // some of them, or the loop would not end.
    while (Deferred().GetSendingFileCount() > 0) {
      network->RequestLazySendingFile({});
      order += AcceptAll();
    }
    return order;
  }
  static LazyRequestFileManager& Deferred() { return LazyRequestFileManager::Instance(); }

  // Declared before the app, so that the folder still exists while the game ends.
  TestFolder folder;
  std::shared_ptr<SetNetwork> reachable = std::make_shared<SetNetwork>();
  AESEncrypter cipher{*ParseGuid(Session), *ParseGuid(Key)};
  HeldHttp* http = nullptr;
  std::string callbacks, settled;  // declared here, because the remaining requests are settled when the game ends
  std::unique_ptr<App> app;
  NetworkManager* network = nullptr;
  Error asked = Error::None;
  std::unique_ptr<RetryQuestion> retry;
  std::vector<std::pair<Error, int>> errors;
};

TEST_F(NetworkManagerTest, BatchesAreSentOneAtATimeWithTheServersTransactionId) {
  Ask(1, false, false);
  Ask(2);
  Ask(3);
  // The first request waited for the second, and the third waits until this batch has a response.
  ASSERT_EQ(http->posts.size(), 1u);
  EXPECT_EQ(http->posts[0]->request().url, "http://server/v1.1/42");
  EXPECT_EQ(FriendsIn(0), (std::vector<std::int64_t>{1, 2}));
  Answer(0, 77, {0, 0});
  EXPECT_EQ(callbacks, "1:0 2:0 ");
  ASSERT_EQ(http->posts.size(), 2u);
  // The 77 from the first response identifies the next batch.
  EXPECT_EQ(Sent(1).TransactionId, 77);
}

TEST_F(NetworkManagerTest, ANewLanguageIsSentToTheServer) {
  TextManager::Instance().ChangeLanguage(TextManager::Language::Jpn);
  network->SetAutoLazyRequest(true);
  // Passes 32 seconds of game time, in which the automatic delivery sends the request that the new
  // language has caused.
  Frames(32, 1);
  const auto sent = ReadMessages(Sent(0).Messages);
  ASSERT_EQ(sent.messages.size(), 1u);
  EXPECT_EQ(XDR::As<SetNationRequest>(*sent.messages[0])->nation, "JPN");
}

TEST_F(NetworkManagerTest, DeferredRequestsAreReadFromTheDiskAndSentFirst) {
  network->AppendLazyRequest(AddFriend(5));
  network->AppendLazyRequest(AddFriend(6));
  Ask(7);
  // The stored requests go out as a batch of their own, before the request that triggered the
  // sending.
  EXPECT_EQ(FriendsIn(0), (std::vector<std::int64_t>{5, 6}));
  Answer(0, 1, {0, 0});
  EXPECT_EQ(FriendsIn(1), std::vector<std::int64_t>{7});
  EXPECT_EQ(LazyRequestFileManager::Instance().GetSendingFileCount(), 0u);
}

// The reverse of the test above: a request that was already waiting keeps its place before the
// deferred one.
TEST_F(NetworkManagerTest, ADeferredRequestIsSentAfterEarlierRequests) {
  Ask(1, false, false);
  network->AppendLazyRequest(AddFriend(2));
  network->RequestLazy();
  EXPECT_EQ(AcceptAll(), "1 2 ");
}

TEST_F(NetworkManagerTest, EveryCallerIsNotifiedOfAFailure) {
  // The server still executes the requests after a refused one.
  Ask(1, false, false);
  Ask(2);
  Ask(3);
  // The first request is refused, and the second still gets its own result.
  Answer(0, 1, {8205, 0});
  EXPECT_EQ(callbacks, "1:8205 2:0 ");
  EXPECT_EQ(settled, "1 2 ");
  Answer(1, 2, {0});
  EXPECT_EQ(callbacks, "1:8205 2:0 3:0 ");
  EXPECT_TRUE(errors.empty());

  // Status 426 always stops the game, and drops the queued requests.
  Ask(4);
  Ask(5);
  Answer(2, 3, {426});
  EXPECT_EQ(errors, (std::vector<std::pair<Error, int>>{{Error::ResponseError, 426}}));
  // Request 5 is settled although it was never posted, so its caller doesn't wait forever.
  EXPECT_EQ(settled, "1 2 3 4 5 ");
  EXPECT_EQ(http->posts.size(), 3u);
}

TEST_F(NetworkManagerTest, OnlyRequestsThatTheGameNeedsStopItWhenRefused) {
  Ask(1, true, false);
  Ask(2, false, false);
  Ask(3, true, false);
  Ask(4);
  // The two refused requests, 2 and 4, were made without restart, so the game goes on.
  Answer(0, 1, {0, 8243, 0, 8243});
  EXPECT_EQ(callbacks, "1:0 2:8243 3:0 4:8243 ");
  EXPECT_TRUE(errors.empty());

  Ask(5, false, false);
  Ask(6, true);
  // Request 6 was made with restart, so the same kind of refusal now raises an error.
  Answer(1, 2, {0, 8205});
  EXPECT_EQ(errors, (std::vector<std::pair<Error, int>>{{Error::ResponseError, 8205}}));
}

TEST_F(NetworkManagerTest, InvalidResponsesFailOnlyTheirOwnBatch) {
  AllowLoggedError("invalid response");
  const Bytes wrongClass = WriteResponseBatch(1, [] {
    std::vector<MessagePtr> messages;
    messages.push_back(std::make_unique<AddFriendRequest>());
    return messages;
  }());
  const Bytes tooFew = WriteResponseBatch(1, {});
  // In order: nothing at all, a response that is cut off, a batch without responses for a request,
  // and a request in place of a response.
  const std::vector<std::pair<Bytes, Error>> cases{{{}, Error::BinaryReaderError},
                                                   {{0, 0, 0, 1, 0}, Error::BinaryReaderError},
                                                   {tooFew, Error::BinaryReaderError},
                                                   {wrongClass, Error::UndefinedProtocol}};
  for (std::size_t i = 0; i < cases.size(); ++i) {
    callbacks.clear();
    // The index is both the ID of the request and the number of its post. Each round also shows
    // that the failure before it didn't block the queue.
    Ask(static_cast<std::int64_t>(i));
    AnswerBytes(i, cases[i].first);
    EXPECT_EQ(callbacks, std::to_string(i) + ":" + std::to_string(static_cast<int>(cases[i].second)) + " ");
  }
  Ask(9);
  Answer(cases.size(), 5, {0, 0, 0});  // more responses than requests
  EXPECT_TRUE(callbacks.ends_with("9:0 "));
}

TEST_F(NetworkManagerTest, ThePlayerIsAskedAfterThreeAttemptsWithoutAResponse) {
  Ask(1);
  // The first two failures lead to another post without a question.
  for (std::size_t i = 0; i < 3; ++i) FailPost(i);
  EXPECT_EQ(asked, Error::NoResponse);
  ASSERT_TRUE(retry);
  retry->Answer(true);
  Frames(1);
  ASSERT_EQ(http->posts.size(), 4u);
  // A retry sends exactly the same bytes, and thus the same transaction ID.
  EXPECT_EQ(http->posts[3]->request().body, http->posts[0]->request().body);
  retry.reset();
  for (std::size_t i = 3; i < 6; ++i) FailPost(i);
  ASSERT_TRUE(retry);
  retry.reset();  // a restart of the game hides the popup
  Frames(1);
  // Dropping the question settles the request without a result, and the queue is free again.
  EXPECT_EQ(callbacks, "");
  EXPECT_EQ(settled, "1 ");
  Ask(2);
  EXPECT_EQ(http->posts.size(), 7u);
}

TEST_F(NetworkManagerTest, AQuietRequestFailsWithoutAskingThePlayer) {
  network->RequestQuietly(std::make_unique<AddFriendRequest>(AddFriend(1)), {}, [this] { settled += "1 "; });
  Ask(2);
  // One failure is enough here, while an ordinary request would be posted again.
  FailPost(0);
  EXPECT_EQ(settled, "1 ");
  EXPECT_EQ(FriendsIn(1), std::vector<std::int64_t>{2});
  EXPECT_EQ(asked, Error::None);
}

TEST_F(NetworkManagerTest, AnAttemptTimesOutAfterFifteenSecondsAndIgnoresLateResponses) {
  Ask(1);
  // Passes 16 seconds. The first attempt ends after 15, and the second has then run for about one.
  Frames(80, 0.2f);
  ASSERT_EQ(http->posts.size(), 2u);
  EXPECT_TRUE(http->posts[0]->aborted());
  // Answers the aborted first post, which must not reach the caller.
  Answer(0, 9, {0});
  EXPECT_EQ(callbacks, "");
  Answer(1, 10, {0});
  EXPECT_EQ(callbacks, "1:0 ");
}

TEST_F(NetworkManagerTest, ADeliveryWithoutAResponseIsSentAgainWithItsFirstTransactionId) {
  network->AppendLazyRequest(AddFriend(5));
  network->RequestLazy();
  const RequestBatch first = Sent(0);
  Open();  // the game was killed before it received a response
  // Another player logs in, while the stored delivery still belongs to player 42.
  network->Init("http://server", 43);
  // Takes post 0 of the restarted game, so the repeated delivery is post 1.
  network->RequestAsync(std::make_unique<AddFriendRequest>(), {});
  EXPECT_EQ(network->RequestLazySendingFile({}), 1);
  ASSERT_EQ(http->posts.size(), 2u);
  // With the same transaction ID and the same content, the server can recognize the delivery as a
  // repetition.
  EXPECT_EQ(Sent(1).TransactionId, first.TransactionId);
  EXPECT_EQ(Sent(1).Messages, first.Messages);
  EXPECT_EQ(http->posts[1]->request().url, "http://server/v1.1/42");  // for the player who made the request
  Answer(1, 1, {0});
  EXPECT_EQ(network->RequestLazySendingFile({}), 0);
}

TEST_F(NetworkManagerTest, ADeliveryThatArrivesDuringARestartIsNotRepeated) {
  network->AppendLazyRequest(AddFriend(5));
  network->RequestLazy();
  network->Init("http://server", 42);
  // Counts the delivery that is still under way instead of posting it again. The new callback is
  // called when the response to the first post arrives.
  EXPECT_EQ(network->RequestLazySendingFile({}, [this] { settled += "resent "; }), 1);
  Answer(0, 9, {0});
  EXPECT_EQ(http->posts.size(), 1u);
  EXPECT_EQ(settled, "resent ");
  EXPECT_TRUE(network->IsIdle());
}

TEST_F(NetworkManagerTest, ADamagedDeferredFileKeepsItsCompleteRequests) {
  network->AppendLazyRequest(AddFriend(5));
  network->AppendLazyRequest(AddFriend(6));
  const std::filesystem::path file = app->folders().cache / "lazy.dat";
  // Cuts into the last request in the file, so 6 is lost and 5 can still be read.
  std::filesystem::resize_file(file, std::filesystem::file_size(file) - 3);
  Open();
  network->Init("http://server", 42);
  EXPECT_EQ(network->RequestLazySendingFile({}), 1);
  EXPECT_EQ(FriendsIn(0), std::vector<std::int64_t>{5});
  Answer(0, 1, {0});
  // The damage must not affect what is stored later.
  network->AppendLazyRequest(AddFriend(7));
  network->RequestLazy();
  EXPECT_EQ(FriendsIn(1), std::vector<std::int64_t>{7});
}

TEST_F(NetworkManagerTest, RequestsAreNotSentBeforeADeliveryThatIsHeldBack) {
  // Eleven deliveries are more than the list of sending files can take, so the last is held back.
  // Request 12 has to wait for it, or the server would get them in the wrong order.
  Defer(1, 11);
  Ask(12);
  Answer(0, 1, {0});  // makes room for another sending file
  Ask(13);
  EXPECT_EQ(AcceptAll(), "2 3 4 5 6 7 8 9 10 11 12 13 ");
  EXPECT_TRUE(errors.empty());
}

TEST_F(NetworkManagerTest, DeliveriesThatWereHeldBackAreSentBeforeALogin) {
  Defer(1, 11);
  Open();
  // The restarted game has to deliver the held-back request too, after the files that were made
  // before it.
  EXPECT_EQ(Resend(), "1 2 3 4 5 6 7 8 9 10 11 ");
}

TEST_F(NetworkManagerTest, AFullListOfUndeliveredFilesStopsTheGame) {
  Defer(1, 11);
  Open();
  network->Init("http://server", 42);
  // This request can't be sent before the deferred ones, and there is no room to make a sending
  // file of those. The game stops and keeps them on the disk.
  Ask(12);
  EXPECT_EQ(errors, (std::vector<std::pair<Error, int>>{{Error::Exception, 0}}));
  EXPECT_TRUE(Deferred().IsLazyRequestFileExist());
}

TEST_F(NetworkManagerTest, ASendingFileNeverOverwritesAnother) {
  for (const std::int64_t id : {1, 2, 3}) {
    Open();  // with the same random numbers each time
    network->AppendLazyRequest(AddFriend(id));
    network->Init("http://server", 42);
  }
  // If two sending files shared a name, one of the three requests would be missing here.
  EXPECT_EQ(Resend(), "1 2 3 ");
}

TEST_F(NetworkManagerTest, RequestsCanBeDeferredAfterTheCacheWasEmptied) {
  network->AppendLazyRequest(AddFriend(1));
  app->files().remove(app->folders().cache);
  network->AppendLazyRequest(AddFriend(2));
  Ask(3);
  // Request 1 was deleted with the cache, but storing 2 works again and sending goes on.
  EXPECT_EQ(AcceptAll(), "2 3 ");
  network->AppendLazyRequest(AddFriend(4));
  app->files().remove(app->folders().cache);
  // Now nothing is left to deliver, which must not stop request 5.
  Ask(5);
  EXPECT_EQ(AcceptAll(), "5 ");
  EXPECT_TRUE(errors.empty());
}

TEST_F(NetworkManagerTest, ARefusedDeliveryDeletesTheOthersOnlyIfTheSessionHasEnded) {
  // Each status comes with the number of files left out of three. The first four end the session
  // and leave none, 500 drops just the refused delivery, and 503 keeps all three for another
  // attempt.
  const std::pair<int, std::size_t> cases[] = {{401, 0}, {426, 0}, {445, 0}, {446, 0}, {500, 2}, {503, 3}};
  for (const auto& [status, left] : cases) {
    // Removes what the case before has left.
    Deferred().DeleteAllSendingFile();
    Defer(1, 3);
    AnswerBytes(http->posts.size() - 1, {}, status);
    EXPECT_EQ(Deferred().GetSendingFileCount(), left) << status;
  }
}

TEST_F(NetworkManagerTest, StoredFileNamesMustBeGuids) {
  const Path other = app->folders().data / "other.dat";
  app->files().write(other, "kept");
  // The stored name is the path of a file outside the cache. It is not a GUID, so the entry must
  // be ignored and the file left alone.
  app->preferences().setText("LazyRequestSendingFile0", (app->folders().data / "other").string());
  // The stored count can be negative or higher than the number of names.
  for (const int count : {-3, 1, 1000}) {
    app->preferences().setInteger("LazyRequestSendingFileCount", count);
    network->Init("http://server", 42);
    EXPECT_EQ(Deferred().GetSendingFileCount(), 0u);
  }
  EXPECT_TRUE(app->files().exists(other));
}

TEST_F(NetworkManagerTest, AResponseOfAnotherClassOnlyReportsItsResultCode) {
  const auto answerWith = [this](std::size_t post, std::int32_t result) {
    auto answer = std::make_unique<SetNationResponse>();
    answer->ResultCode = result;
    std::vector<MessagePtr> messages;
    messages.push_back(std::move(answer));
    AnswerBytes(post, WriteResponseBatch(1, messages));
  };
  Defer(1, 1);
  // The class doesn't match the request, but the result code 0 still completes the delivery.
  answerWith(0, 0);
  EXPECT_TRUE(errors.empty());
  Ask(2);
  answerWith(1, 426);
  // The code reaches the caller and stops the game, as it would in a response of the right class.
  EXPECT_EQ(callbacks, "2:426 ");
  EXPECT_EQ(errors, (std::vector<std::pair<Error, int>>{{Error::ResponseError, 426}}));
}

TEST_F(NetworkManagerTest, RequestAsyncAlwaysCallsBackAndChangesNothingElse) {
  ExpectLoggedError("invalid response");
  // Makes a request and returns the index of its post.
  const auto post = [this] {
    network->RequestAsync(std::make_unique<AddFriendRequest>(),
                          [this](int code, XDR::IMessage*) { callbacks += std::to_string(code) + " "; });
    return http->posts.size() - 1;
  };
  Answer(post(), 77, {0});
  Answer(post(), 78, {8205});
  AnswerBytes(post(), {}, 426);
  FailPost(post());
  AnswerBytes(post(), {});
  AnswerBytes(post(), {0, 0, 0, 1, 0, 1, 0, 0});
  AnswerBytes(post(), {0, 0, 0, 1, 0, 1, 0x7f, 0, 0, 0});
  post();
  // Lets the last request time out, with the same 16 seconds as above.
  Frames(80, 0.2f);
  reachable->up = false;
  post();
  // One code for each request in turn: two result codes, the HTTP status, a failed connection,
  // three unreadable responses, the timeout and the missing network.
  EXPECT_EQ(callbacks, "0 8205 426 -1 -11 -11 -12 -16 -2 ");
  // The earlier responses named 77 and 78, but these requests don't take part in the numbering of
  // the batches.
  EXPECT_EQ(Sent(6).TransactionId, 0);
  EXPECT_TRUE(errors.empty());
}

TEST_F(NetworkManagerTest, ABatchUsesTheSessionAtTheTimeOfPosting) {
  Ask(1);
  Ask(2);
  const char* otherSession = "99999999-4455-6677-8899-aabbccddeeff";
  ASSERT_TRUE(network->SetGeneralSessionInfo(otherSession, Key));
  // An invalid session is refused, and the one set before stays in use.
  EXPECT_FALSE(network->SetGeneralSessionInfo("no session", Key));
  // The first post was made in the old session, so its response is still encrypted with the old
  // cipher.
  Answer(0, 1, {0});
  const auto& headers = http->posts.at(1)->request().headers;
  EXPECT_EQ(headers[1].second, otherSession);
  cipher = AESEncrypter(*ParseGuid(otherSession), *ParseGuid(Key));
  EXPECT_EQ(FriendsIn(1), std::vector<std::int64_t>{2});
}

TEST_F(NetworkManagerTest, WithoutATransactionIdTheLastSessionIsForgotten) {
  network->AppendLazyRequest(AddFriend(1));
  app->preferences().remove("TransactionId");
  network->Init("http://server", 42);
  // A deferred request can't be sent without its numbering, so it is dropped together with the
  // session.
  EXPECT_EQ(network->GetSessionId(), "");
  EXPECT_EQ(Deferred().GetSendingFileCount(), 0);
}

TEST_F(NetworkManagerTest, SecretsAreNotStoredInPlainText) {
  // The constructor has already set the session, so whatever the game stores about it is in the
  // folder by now.
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.path)) {
    if (!entry.is_regular_file()) continue;
    const std::string content = Files().read(entry.path()).value_or("");
    EXPECT_EQ(content.find(Key), std::string::npos) << entry.path();
  }
}

TEST(AESEncrypter, RejectsDataThatItHasNotEncrypted) {
  const AESEncrypter cipher(*ParseGuid(Session), *ParseGuid(Key));
  // At least one byte of padding is added to fill blocks of 16. Therefore 32 bytes grow by a whole
  // block to 48, and 31 bytes need just one more.
  EXPECT_EQ(cipher.Encrypt(Bytes(32))->size(), 48u);
  EXPECT_EQ(cipher.Encrypt(Bytes(31))->size(), 32u);
  EXPECT_EQ(cipher.Decrypt(*cipher.Encrypt(Bytes{1, 2, 3})), (Bytes{1, 2, 3}));
  // 20 bytes are not a whole number of blocks. The 32 below are, but they don't decrypt to valid
  // padding.
  EXPECT_FALSE(cipher.Decrypt(Bytes(20)));
  EXPECT_FALSE(cipher.Decrypt(Bytes(32)));
  // The length and the dashes are right, but the last two characters are not hexadecimal. In ASCII
  // they come directly before the digit 0.
  EXPECT_FALSE(ParseGuid("00112233-4455-6677-8899-aabbccddee/."));
}

}  // namespace
}  // namespace talvora
