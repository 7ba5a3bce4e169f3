/*
 * Tests the game server together with its store: requests and sessions, restarts, repair of
 * damaged data, and downloads. Some tests go through a GameClient, while others post encrypted
 * batches or use Storage directly to control every byte. The store's tests rely on one order: a
 * successful start saves a copy of what the store holds at that moment, so a record is only in the
 * copy if another start followed its writing. A store must be closed before it is damaged or
 * opened again, which is why many Storage objects live for one statement only.
 */
#include <gtest/gtest.h>
#include <sqlite3.h>

#include "client/masterdata/MasterDataManager.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/server/Storage.hpp"
#include "tests/peers/host/GameClient.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora {
namespace {

// A minimal state that lists the friend ids of all handled requests, so that tests can see what
// was kept, repeated or undone.
struct Counter : StoredState {
  static constexpr const char* Name = "counter";
  std::vector<std::int64_t> ids;

  Bytes Save() const override {
    XDR::Writer writer;
    // No count is written; Load reads ids until the data ends. It appends to the list and so
    // expects a new object.
    for (const std::int64_t id : ids) writer.Write(id);
    return CopyBytes(writer);
  }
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
    // The id is added before a negative one is refused, so that a test can see whether the server
    // undoes the change.
    session.State<Counter>().ids.push_back(request.UserID);
    if (request.UserID < 0) throw Refusal(NetworkResultCode::INVALID_PARAMETER);
  });
}

std::vector<std::int64_t> Counted(GameServer& server, std::int64_t member) {
  std::vector<std::int64_t> ids;
  server.RunAs(member, [&](Session& session) { ids = session.State<Counter>().ids; });
  return ids;
}

TEST(Peers, APlayerCanLogInAndSendRequests) {
  Peers peers;
  CountFriends(peers.Game());
  GameClient client(peers, 42);
  ASSERT_EQ(client.LogIn(), 0);
  EXPECT_EQ(client.Ask(Friend(7)).ResultCode, 0);
  EXPECT_EQ(client.Ask(Friend(-1)).ResultCode, static_cast<int>(NetworkResultCode::INVALID_PARAMETER));
  EXPECT_EQ(client.Ask(RemoveFriendRequest()).ResultCode, static_cast<int>(NetworkResultCode::NOT_DEFINED));
  EXPECT_EQ(Counted(peers.Game(), 42), std::vector<std::int64_t>{7});  // the refused request has changed nothing
}

// Returns how many requests it takes to load the master data.
int LoadMasterData(Peers& peers, GameClient& client) {
  const auto before = peers.Game().RequestCount();
  std::optional<bool> ready;
  // The same client can load more than once. A later load then finds the files that the first one
  // left in its home.
  MasterDataManager::Instance().Init([&](bool done) { ready = done; });
  client.StepUntil([&] { return ready.has_value(); });
  EXPECT_TRUE(*ready);
  return static_cast<int>(peers.Game().RequestCount() - before);
}

TEST(Peers, TheSampleWorldIsDownloadedOnce) {
  PeerSettings settings;
  settings.World = TestPaths::World().string();
  Peers peers(settings);
  GameClient client(peers, 42);
  ASSERT_EQ(client.LogIn(), 0);
  EXPECT_GT(LoadMasterData(peers, client), 60);
  EXPECT_LE(LoadMasterData(peers, client), 4);  // only checks whether anything has changed
}

TEST(Peers, PlayersAndAnswersAreKeptAfterARestart) {
  PeerSettings settings;
  // NewHome empties the folder at each call, so both calls must come before the store is created.
  settings.Store = (GameClient::NewHome(1) / "store").string();
  std::filesystem::create_directories(GameClient::NewHome(1));
  GamePost post;
  GameAnswer first;
  {
    // The block ends the first server, which closes the store before the second one opens it.
    Peers peers(settings);
    CountFriends(peers.Game());
    Logins::Session session;
    // Opens the session on the server itself, so that the test knows the id and key it needs to
    // encrypt a batch.
    peers.Game().RunAs(42, [&](Session& player) { session = player.State<Logins>().Open(); });
    std::vector<MessagePtr> messages;
    messages.push_back(std::make_unique<AddFriendRequest>(Friend(7)));
    const AESEncrypter cipher(*ParseGuid(session.Id), *ParseGuid(session.Key));
    post = {42, session.Id, *cipher.Encrypt(WriteRequestBatch({5, {}, WriteMessages(messages)}))};
    first = peers.Game().Post(post);
    EXPECT_EQ(first.Status, 200);
    post.MemberId = 43;
    EXPECT_EQ(peers.Game().Post(post).Status, 401);  // another player's session
    // Set back, because the same bytes are posted again after the restart. They must get the
    // stored answer without adding a second 7.
    post.MemberId = 42;
  }
  Peers peers(settings);
  CountFriends(peers.Game());
  EXPECT_EQ(peers.Game().Post(post).Body, first.Body);
  EXPECT_EQ(Counted(peers.Game(), 42), std::vector<std::int64_t>{7});
}

// Opens the store, adds a friend unless `friendId` is 0, and closes the store. Returns the member's friends.
std::vector<std::int64_t> CountAfterStart(const std::filesystem::path& file, std::int64_t member,
                                          std::int64_t friendId) {
  // The states refer to the store, so it is declared first and destroyed last.
  Storage store(file.string(), States::CanRead);
  States states(store);
  if (friendId != 0) states.Get<Counter>(member).ids.push_back(friendId);
  states.AcceptChanges();
  states.Write();
  return states.Get<Counter>(member).ids;
}

TEST(Peers, AMissingOrDamagedStoreIsRestoredFromItsCopy) {
  const auto file = GameClient::NewHome(1) / "store";
  std::filesystem::create_directories(file.parent_path());
  // The argument is the id of a friend to add, not the expected number. With 0, the store is only
  // opened and counted.
  const auto count = [&](std::int64_t id) { return CountAfterStart(file, 42, id).size(); };
  EXPECT_EQ(count(1), 1u);
  EXPECT_EQ(count(0), 1u);  // this successful start saves a copy
  std::filesystem::remove(file);
  // The copy brings back friend 1, and friend 2 is added to it.
  EXPECT_EQ(count(2), 2u);
  EXPECT_EQ(count(0), 2u);
  std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2);
  EXPECT_EQ(count(0), 2u);
  // SQLite accepts an empty file as a new database, so the loss has to be noticed in another way
  // than by an error on opening.
  std::filesystem::resize_file(file, 0);
  EXPECT_EQ(count(0), 2u);

  Storage store(file.string());
  EXPECT_THROW(Storage(file.string()), std::runtime_error) << "two servers would overwrite each other's progress";
}

TEST(Peers, ADamagedStoreIsKeptIfItsCopyIsDamagedToo) {
  const auto file = GameClient::NewHome(1) / "store";
  std::filesystem::create_directories(file.parent_path());
  // The second start is needed for a copy to exist.
  for (int start = 0; start < 2; ++start) CountAfterStart(file, 42, 1);
  std::filesystem::resize_file(file, 6000);
  std::filesystem::resize_file(file.string() + ".copy", 5000);
  // Tried twice, because the first refused start must not leave an empty store behind that the
  // second one would accept.
  for (int start = 0; start < 2; ++start) EXPECT_THROW(Storage(file.string()), std::runtime_error);
  EXPECT_EQ(std::filesystem::file_size(file), 6000u) << "the data may still be recoverable";
}

// Works on the file past Storage, so no checksum is updated. SQLite creates the file if it is
// missing, and an empty text changes nothing.
void Change(const std::filesystem::path& file, const std::string& sql) {
  sqlite3* database = nullptr;
  sqlite3_open(file.c_str(), &database);
  EXPECT_EQ(sqlite3_exec(database, sql.c_str(), {}, {}, {}), 0) << sqlite3_errmsg(database);
  sqlite3_close(database);
}

// Removes the first byte of the data, as substr counts from 1. The database itself stays readable,
// so only a check of the record can find the damage.
void Damage(const std::filesystem::path& file, const std::string& where) {
  Change(file, "UPDATE state SET data = substr(data, 2) WHERE " + where);
}

void FlipBit(const std::filesystem::path& file, std::size_t place) {
  std::string bytes = Files().read(file).value();
  // Changes the lowest bit, such as 'p' to 'q'. If a search found nothing, its huge result makes
  // at() throw instead of leaving the file undamaged.
  bytes.at(place) ^= 1;
  Files().write(file, bytes);
}

TEST(Peers, DamagedRecordsAreRestoredFromTheCopy) {
  using Ids = std::vector<std::int64_t>;
  const auto file = GameClient::NewHome(1) / "store";
  std::filesystem::create_directories(file.parent_path());
  // The third start copies friends 1 and 2 of member 42 before it adds member 43, who is therefore
  // missing from the copy at the first damage.
  CountAfterStart(file, 42, 1);
  CountAfterStart(file, 42, 2);
  CountAfterStart(file, 43, 3);
  // Without the checksum column, damage has to be recognized from the record's contents.
  const std::string toOldest = "ALTER TABLE state DROP COLUMN checksum; UPDATE state SET data = ";
  // The fourth damage moves a record to a member who has none. The fifth keeps the name's bytes
  // but changes their type, and SQLite never treats a BLOB as equal to a text. The last turns the
  // column `data` into `eata`.
  const std::vector<std::function<void()>> damages = {
      [&] { Damage(file, "owner = 42"); },
      [&] { Change(file, toOldest + "substr(data, 2) WHERE owner = 42"); },
      [&] { Change(file, toOldest + "zeroblob(16) WHERE owner = 42"); },
      [&] { Change(file, "UPDATE state SET owner = 44 WHERE owner = 42"); },
      [&] { Change(file, "UPDATE state SET name = CAST(name AS BLOB) WHERE owner = 42"); },
      [&] { FlipBit(file, Files().read(file)->find("data BLOB")); },  // renames a column
  };
  for (const auto& damage : damages) {
    damage();
    // The second start shows that the repair was written to the file and not only made in memory.
    for (int start = 0; start < 2; ++start) {
      EXPECT_EQ(CountAfterStart(file, 42, 0), (Ids{1, 2}));
      EXPECT_EQ(CountAfterStart(file, 43, 0), Ids{3}) << "this record is undamaged, and newer than the copy";
      EXPECT_EQ(CountAfterStart(file, 44, 0), Ids{});
    }
  }
}

TEST(Peers, ARecordWithADamagedOwnerOrNameIsRestored) {
  const auto file = GameClient::NewHome(1) / "store";
  std::filesystem::create_directories(file.parent_path());
  // VACUUM rewrites the file, so the search below can't find a leftover of the old rows.
  const std::string toOldest = "ALTER TABLE state DROP COLUMN checksum; VACUUM";
  // Place -1 hits the owner and place 0 the first letter of the name, each with and without
  // checksums.
  for (const auto& [place, format] : {std::pair(-1, ""), {0, ""}, {-1, toOldest.c_str()}, {0, toOldest.c_str()}}) {
    // Each record contains its own owner's number, so a mix-up between members shows in the data.
    for (const std::uint8_t owner : {42, 43, 44}) Storage(file.string()).WriteState(owner, "player", {owner});
    EXPECT_EQ(Storage(file.string()).FindOwners("player").size(), 3u);  // this start saves a copy
    Change(file, format);
    // A flipped owner can collide with a real one: 42 becomes 43, and 43 becomes 42.
    FlipBit(file, Files().read(file)->find("player") + place);  // SQLite stores the owner directly before the name
    Storage store(file.string());
    EXPECT_EQ(store.FindOwners("player"), (std::vector<std::int64_t>{42, 43, 44}));
    for (const std::uint8_t owner : {42, 43, 44}) {
      EXPECT_EQ(store.ReadState(owner, "player"), Bytes{owner});
      // The damaged record must not remain beside the restored one under a changed name.
      EXPECT_EQ(store.FindStateNames(owner).size(), 1u);
    }
  }
}

TEST(Peers, AnOlderStoreIsAcceptedAndGetsChecksums) {
  const auto file = GameClient::NewHome(1) / "store";
  std::filesystem::create_directories(file.parent_path());
  // This table has a digest but no checksum column. The row 'stand' repeats the digest of 'player'
  // although its data differs.
  Change(file, R"(
    CREATE TABLE state (owner INTEGER, name TEXT, data BLOB, digest BLOB, PRIMARY KEY (owner, name)) WITHOUT ROWID;
    INSERT INTO state VALUES
      (42, 'chat', x'01', x'4bf5122f344554c53bde2ebb8cd2b7e3d1600ad631c385a5d7cce23c7785459a'),
      (42, 'player', x'02', x'dbc1b4c900ffe48d575b5da5c638040125f65db0fe3e24494b76ea986457d986'),
      (42, 'stand', x'03', x'dbc1b4c900ffe48d575b5da5c638040125f65db0fe3e24494b76ea986457d986'))");
  for (int start = 0; start < 2; ++start) {
    Storage store(file.string());
    EXPECT_EQ(store.ReadState(42, "chat"), Bytes{1});
    EXPECT_EQ(store.ReadState(42, "player"), Bytes{2});
    EXPECT_EQ(store.ReadState(42, "stand"), std::nullopt) << "the digest doesn't match the data";
  }
  // The data and its digest stay as they were, so a check of the data alone wouldn't notice the
  // new name.
  Change(file, "UPDATE state SET name = 'plaxer' WHERE name = 'player'");
  EXPECT_EQ(Storage(file.string()).ReadState(42, "player"), Bytes{2});
}

TEST(Peers, OnlyTheDamagedRecordIsLostIfNoCopyHasIt) {
  const auto file = GameClient::NewHome(1) / "store";
  std::filesystem::create_directories(file.parent_path());
  const std::filesystem::path copy = file.string() + ".copy";
  const std::vector<std::function<void()>> copies = {
      [&] { Damage(copy, "name = 'chat'"); },
      [&] { std::filesystem::resize_file(copy, 1000); },
      [&] { FlipBit(copy, 47); },  // part of the format's version
      [&] { std::filesystem::resize_file(copy, 0); },
      [&] { std::filesystem::remove(copy); },
  };
  // Each round also starts with the copy that the previous round damaged, which must not prevent
  // the start.
  for (const auto& damageCopy : copies) {
    Storage(file.string()).WriteState(42, "chat", {1});
    // This start copies 'chat' before it writes 'player'. Once both versions of 'chat' are
    // unusable it is lost, but 'player' must survive.
    Storage(file.string()).WriteState(42, "player", {2});
    Damage(file, "name = 'chat'");
    damageCopy();
    Storage store(file.string());
    EXPECT_EQ(store.ReadState(42, "chat"), std::nullopt);
    EXPECT_EQ(store.ReadState(42, "player"), Bytes{2});
  }
}

TEST(Peers, AStoreStartsIfAllItsRecordsAndItsCopyAreDamaged) {
  const auto file = GameClient::NewHome(1) / "store";
  std::filesystem::create_directories(file.parent_path());
  Storage(file.string()).WriteState(42, "chat", {1});
  EXPECT_EQ(Storage(file.string()).ReadState(42, "chat"), Bytes{1});  // this start saves a copy
  // All records are damaged, but the database can still be opened. That is why the server starts
  // here, unlike with a file that was cut off.
  Damage(file, "TRUE");
  // The first byte belongs to the text that marks a SQLite file, so the copy is no longer
  // recognized as one.
  FlipBit(file.string() + ".copy", 0);
  EXPECT_EQ(Storage(file.string()).ReadState(42, "chat"), std::nullopt);
}

TEST(Peers, RequestsAreHandledAfterAPlayerWasRestored) {
  PeerSettings settings;
  settings.Store = (GameClient::NewHome(1) / "store").string();
  std::filesystem::create_directories(GameClient::NewHome(1));
  const auto countAnother = [&] {
    Peers peers(settings);
    CountFriends(peers.Game());
    GameClient client(peers, 42);
    EXPECT_EQ(client.LogIn(), 0);
    EXPECT_EQ(client.Ask(Friend(7)).ResultCode, 0);
    return Counted(peers.Game(), 42).size();
  };
  EXPECT_EQ(countAnother(), 1u);
  EXPECT_EQ(countAnother(), 2u);
  // The copy dates from the start of the second run, when one friend was counted. The third run
  // restores that and adds another, which makes 2 and not 3.
  Damage(settings.Store, "name = 'counter'");  // transaction ids continue from those in the copy
  EXPECT_EQ(countAnother(), 2u);
}

TEST(Peers, RestoringASharedRecordDoesNotAffectOthers) {
  const auto file = GameClient::NewHome(1) / "store";
  std::filesystem::create_directories(file.parent_path());
  Storage(file.string()).WriteState(0, "friends", {1});
  Storage(file.string()).WriteState(0, "guilds", {2});  // the copy of this start doesn't contain them
  // Both records belong to owner 0, but only this one may come from the copy. Restoring everything
  // of that owner would lose 'guilds'.
  Damage(file, "name = 'friends'");
  Storage store(file.string());
  EXPECT_EQ(store.ReadState(0, "friends"), Bytes{1});
  EXPECT_EQ(store.ReadState(0, "guilds"), Bytes{2});
}

struct John : Counter {
  static constexpr const char* Name = "john";
};
// Inherits the name, so two types would use the same record in the store.
struct OtherJohn : John {};

TEST(Peers, TwoStatesCannotHaveTheSameName) {
  Storage store;
  States states(store);
  // The inner parentheses keep the comma from splitting the macro's argument.
  EXPECT_THROW((states.Get<John>(42), states.Get<OtherJohn>(42)), std::logic_error);
}

TEST(Peers, TheServersTimeNeverGoesBack) {
  using namespace std::chrono_literals;
  const auto clock = std::make_shared<SetClock>(SetClock::Time(1'700'000'000s));
  PeerSettings settings;
  settings.Clock = clock;
  settings.Store = (GameClient::NewHome(1) / "store").string();
  std::filesystem::create_directories(GameClient::NewHome(1));
  // Each call starts a new server on the same store, so the earlier time can only come from there.
  const auto timeAt = [&](std::chrono::seconds machineTime) {
    clock->time = SetClock::Time(machineTime);
    Peers peers(settings);
    peers.Game().RunAs(42, [](Session&) {});
    return peers.Game().Now();
  };
  EXPECT_EQ(timeAt(1'700'000'000s), 1'700'000'000);
  EXPECT_EQ(timeAt(1'702'592'000s), 1'702'592'000);  // the machine's clock is thirty days ahead for a minute
  EXPECT_EQ(timeAt(1'700'000'060s), 1'702'592'000);
  // The machine's clock is 86,400 seconds further than at the last start, and the server adds them
  // to its own time: 1,702,592,000 + 86,400 = 1,702,678,400.
  EXPECT_EQ(timeAt(1'700'086'460s), 1'702'678'400) << "a day later";
}

TEST(Peers, OnlyADevelopmentServerGivesGoodsAndSkipsTime) {
  for (const bool servesDevelopers : {false, true}) {
    PeerSettings settings;
    settings.ServesDevelopers = servesDevelopers;
    Peers peers(settings);
    GameClient client(peers, 42);
    for (const char* path : {"/skip", "/mail"}) {
      const HttpCall call = client.app->http().send({.url = peers.ControlUrl() + path, .body = "seconds=1"});
      client.StepUntil([&] { return !call.running(); });
      // Only the status 404 counts here. A development server may give any other answer.
      EXPECT_EQ(call.response().status == 404, !servesDevelopers) << path;
    }
  }
}

// Posts batches of friend requests directly, with any transaction id.
class PostingTest : public testing::Test {
 protected:
  PostingTest() {
    CountFriends(peers.Game());
    peers.Game().RunAs(42, [&](Session& player) { session = player.State<Logins>().Open(); });
  }
  // Sends a batch with the given number of equal requests and returns the HTTP status. The session
  // never changes, so a repeated transaction id is recognized as a repetition.
  int Post(std::int32_t transaction, int requests = 1) {
    std::vector<MessagePtr> messages;
    while (std::ssize(messages) < requests) messages.push_back(std::make_unique<AddFriendRequest>(Friend(7)));
    const AESEncrypter cipher(*ParseGuid(session.Id), *ParseGuid(session.Key));
    const GameAnswer answer = peers.Game().Post(
        {42, session.Id, *cipher.Encrypt(WriteRequestBatch({transaction, {}, WriteMessages(messages)}))});
    answerLength = answer.Body.size();
    return answer.Status;
  }

  Peers peers;
  Logins::Session session;
  std::size_t answerLength = 0;
};

TEST_F(PostingTest, NoBatchIsHandledTwice) {
  for (std::int32_t transaction = 1; transaction <= 1100; ++transaction) ASSERT_EQ(Post(transaction), 200);
  // After 1100 batches, the answers to the last 1000 are kept, from 101 to 1100. An older batch
  // gets 409 and isn't handled again, so the count stays at 1100.
  EXPECT_EQ(Post(101), 200);
  EXPECT_EQ(Post(100), 409);
  EXPECT_EQ(Counted(peers.Game(), 42).size(), 1100u);
}

TEST_F(PostingTest, AnswersHaveALimitedSize) {
  // Replaces the counting handler. 2000 names of 30,000 characters would make an answer of 60 MB.
  peers.Game().Handle<AddFriendRequest>(
      [](Session&, const AddFriendRequest&, AddFriendResponse& answer) { answer.Friend.Name.assign(30'000, 'x'); });
  EXPECT_EQ(Post(1, 2000), 200);
  EXPECT_LT(answerLength, 5'000'000u);
  for (std::int32_t transaction = 2; transaction <= 5; ++transaction) EXPECT_EQ(Post(transaction, 200), 200);
  EXPECT_EQ(Post(5, 200), 200);
  EXPECT_EQ(Post(1, 2000), 409) << "the store keeps 16 MB of answers";
}

TEST_F(PostingTest, NothingIsStoredAboutUnknownMembers) {
  EXPECT_EQ(peers.Game().Post({43, session.Id, {}}).Status, 401);
  // This client never logs in and only lends its HTTP connection.
  GameClient client(peers, 44);
  const HttpCall notices = client.app->http().send({.url = peers.GameUrl() + "/web/service/popup?sno=44"});
  client.StepUntil([&] { return !notices.running(); });
  EXPECT_EQ(notices.response().status, 200);
  peers.Game().RunAs(0, [](Session& session) {
    // Member 42 has a session from the fixture's constructor. Neither the refused post nor the
    // notices may have created anything for 43 or 44.
    EXPECT_EQ(session.FindMembersWithState<Logins>(), std::vector<std::int64_t>{42});
    EXPECT_TRUE(session.FindMembersWithState<Account>().empty());
  });
}

TEST(Peers, ANewSessionEndsTheEarlierOneWhenFirstUsed) {
  Peers peers;
  CountFriends(peers.Game());
  GameClient client(peers, 42);
  ASSERT_EQ(client.LogIn(), 0);
  Logins::Session other;
  peers.Game().RunAs(42, [&](Session& session) { other = session.State<Logins>().Open(); });
  EXPECT_EQ(client.Ask(Friend(1)).ResultCode, 0);  // the new session hasn't been used yet
  peers.Game().RunAs(42, [&](Session& session) {
    Logins& logins = session.State<Logins>();
    // Does what the first request of the new session would do. Opening it alone leaves the earlier
    // one valid.
    logins.Activate(*logins.Find(other.Id));
  });
  EXPECT_EQ(client.Ask(Friend(2)).ResultCode, 445);
  EXPECT_EQ(client.LogIn(), 0);
}

TEST(Peers, AWrongTicketIsRefused) {
  Peers peers;
  // The ticket is made with a secret that the server doesn't use.
  GameClient client(peers.GameUrl(), 42, GameClient::NewHome(42), "another secret");
  EXPECT_EQ(client.LogIn(), static_cast<int>(NetworkResultCode::UNAUTHORIZED));
}

TEST(Peers, ANicknameBelongsToOnePlayer) {
  Peers peers;
  // Each choice comes from a newly started client, so the names can only be remembered by the
  // server.
  const auto choose = [&](std::int64_t member, const std::string& nickname) {
    GameClient client(peers, member);
    EXPECT_EQ(client.LogIn(), 0);
    NicknameSetUpRequest request;
    request.Nickname = nickname;
    return client.Ask(request).ResultCode;
  };
  EXPECT_EQ(choose(1, "x"), 8192);
  EXPECT_EQ(choose(1, "꿀돼지"), 0);
  EXPECT_EQ(choose(1, "꿀돼지"), 0);
  EXPECT_EQ(choose(2, "꿀돼지"), 8193);
  EXPECT_EQ(choose(2, "\u1101\u116E\u11AF\u1103\u116B\u110C\u1175"), 8193) << "the same name in decomposed letters";
}

TEST(Peers, BundlesCanBeDownloadedFromAnyByte) {
  const std::filesystem::path folder = GameClient::NewHome(2);
  Files().write(folder / "bundles/AssetBundles.json", "[1234567]");
  // Lies next to the folder with the bundles, where no download may reach it.
  Files().write(folder / "secret", "secret");
  PeerSettings settings;
  settings.Content = folder.string();
  Peers peers(settings);
  GameClient client(peers, 42);
  const auto get = [&](const std::string& name, std::optional<std::uint64_t> firstByte = std::nullopt) {
    const HttpCall call = client.app->http().send({.url = peers.BundleUrl() + name, .firstByte = firstByte});
    client.StepUntil([&] { return !call.running(); });
    return std::to_string(call.response().status) + " " + call.response().body;
  };
  EXPECT_EQ(get("/AssetBundles.json"), "200 [1234567]");
  // Bytes are counted from 0, so byte 5 of "[1234567]" is the 5. The version in the path doesn't
  // change which file is sent.
  EXPECT_EQ(get("/1.2.3/AssetBundles.json", 5), "206 567]");
  // The escapes stand for "..", which would lead out of the bundles' folder to the other file.
  EXPECT_TRUE(get("/%2e%2e/secret").starts_with("404"));
}

}  // namespace
}  // namespace talvora
