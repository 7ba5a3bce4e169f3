/*
 * Runs MasterDataManager inside a test game against a scripted TableServer and checks what it
 * downloads, what it takes from its cache and how it reports failure. A test calls enterPlay(),
 * may then change the new server's hooks such as stale, alters or loses, and calls run(), which
 * answers requests and steps frames until Init's callback delivers an outcome. Cached files
 * survive from one enterPlay() to the next within a test, so a second start shows what the first
 * one stored.
 */
#include <gtest/gtest.h>

#include <thread>

#include "client/masterdata/MasterDataCache.hpp"
#include "client/masterdata/MasterDataManager.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/protocol/Fields.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/masterdata/Dungeons.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/client/masterdata/TableServer.hpp"
#include "tests/support/main/ExpectedErrors.hpp"
#include "tests/support/world/SampleTables.hpp"

namespace talvora {
namespace {

// Built on the first call and then reused, so that a new TableServer doesn't process the sample
// world again.
const TableServer::Content& content() {
  static const TableServer::Content content(sampleWorld());
  return content;
}

class MasterDataManagerTest : public TestGame {
 protected:
  void configure(AppSettings& settings) override {
    settings.clock = gameClock;
    settings.http = [this](MainQueue::Sender) {
      // The app receives ownership and `server` only observes. The pointer is replaced with each
      // start, so hooks have to be set after enterPlay().
      auto made = std::make_unique<TableServer>(content());
      server = made.get();
      return made;
    };
  }

  // Starts the game and enters it. Files are kept from earlier starts.
  void enterPlay() {
    begin();
    manager = &MasterDataManager::Instance();
    NetworkManager& network = NetworkManager::Instance();
    network.Init("http://server", 42);
    network.SetGeneralSessionInfo(TableServer::Session, TableServer::Key);
    network.ErrorRaised.Add([this](Error error, std::int32_t) { errors.push_back(error); });
    // run() stops as soon as an outcome exists, so a result left from an earlier start would end
    // it before the first frame.
    outcomes.clear();
    errors.clear();
    initialise();
  }
  void initialise() {
    manager->Init([this](bool ready) { outcomes.push_back(ready); });
  }
  void run(bool latestFirst = false) {
    while (outcomes.empty()) {
      maxWaiting = std::max(maxWaiting, server->waiting());
      server->answerAll(latestFirst);
      app().step(0.02f);
      std::this_thread::sleep_for(std::chrono::microseconds(100));  // the cache is read on another thread
    }
    // These frames give a wrong second callback the chance to add another outcome, which the
    // comparisons with a single-element vector would notice.
    frames(3);
  }
  void expectReady() {
    EXPECT_EQ(outcomes, std::vector{true});
    EXPECT_TRUE(manager->isReady());
    EXPECT_TRUE(errors.empty());
    // The 118 steps are 59 downloads followed by 59 loading steps. Layouts are counted separately.
    EXPECT_EQ(manager->CurrMasterDataCount, 118);
    EXPECT_EQ(manager->TotalMasterDataCount, 118);
    EXPECT_EQ(manager->CurrMapDataCount, manager->TotalMapDataCount);
    EXPECT_EQ(MapRows().GetMapObjectCompositionList().size(), layoutCount);
  }

  const std::size_t layoutCount = content().layoutChecksums.size();
  std::shared_ptr<WallClock> gameClock = clock;
  TableServer* server = nullptr;
  MasterDataManager* manager = nullptr;
  std::size_t maxWaiting = 0;  // the highest number of requests that waited for the server together
  std::vector<bool> outcomes;
  std::vector<Error> errors;
};

TEST(ChecksumTest, IsADigestInTheFormOfAGuid) {
  EXPECT_EQ(ComputeVersionChecksum({}), "d41d8cd9-8f00-3204-a980-0998ecf8427e");
  // The entries are joined in key order, not in the given order: 2 and 7 give "ab" + "c". The
  // result is the MD5 of "abc" with the version digit set to 3 and the variant bits set, so
  // 4fb0-d696 becomes 3fb0-9696.
  EXPECT_EQ(ComputeVersionChecksum({{7, "c"}, {2, "ab"}}), "90015098-3cd2-3fb0-9696-3f7d28e17f72");
}

TEST_F(MasterDataManagerTest, DownloadsEverythingOnceAndKeepsIt) {
  enterPlay();
  run();
  expectReady();
  EXPECT_EQ(server->downloads(), 59 + layoutCount);
  EXPECT_EQ(server->count("ValidateMasterDataChecksumRequest"), 0u);

  // The client's checksums, which it sends with each request, match the server's.
  NetworkManager::Instance().Request(AddFriendRequest());
  frames(1);
  server->loses = [](const XDR::IMessage&) { return true; };
  server->answerAll();
  EXPECT_EQ(server->versions.MasterData, ComputeVersionChecksum(content().checksums));
  EXPECT_EQ(server->versions.MapData, ComputeVersionChecksum(content().layoutChecksums));

  enterPlay();
  run();
  expectReady();
  EXPECT_EQ(server->downloads(), 0u);
}

TEST_F(MasterDataManagerTest, DownloadsOnlyOutdatedData) {
  enterPlay();
  run();
  enterPlay();
  server->stale = {FindMasterTable("item")->List->ID, FindMasterTable("shop")->List->ID,
                   FindMasterTable("cart")->List->ID};
  run();
  expectReady();
  EXPECT_EQ(server->downloads(), 3u);
  for (const char* request : {"ItemMasterDataRequest", "ShopMasterDataRequest", "CartMasterDataRequest"}) {
    EXPECT_EQ(server->count(request), 1u) << request;
  }
}

TEST_F(MasterDataManagerTest, DownloadsDamagedAndSwappedFilesAgain) {
  enterPlay();
  run();
  const Path folder = app().folders().cache / "MasterData";
  Files& files = app().files();
  ASSERT_EQ(files.list(folder).size(), 59 + layoutCount);
  const Path item = folder / "SjPqzV+mXysuKHHNExKGtTxBWxMWZtcRc7tuP+WTYbM=";
  const Path shop = folder / "jZAB0yxqcD2Vkhp3EVBQ8z3YI9PxcwvTUhXcvsrW3CA=";
  // Three kinds of damage follow: the shop file gets the item table's readable content, the item
  // file gets text that can't be decrypted, and the file named after map 2 gets a layout with
  // MapIndex 3.
  files.write(shop, files.read(item).value());
  files.write(item, "no ciphertext");
  MapMasterDataResponse otherMap;
  otherMap.MapIndex = 3;
  otherMap.Data = *sampleWorld().layout(2);
  MasterDataCache(files, folder).SaveMessageToFile(otherMap, MapRows().GetMap(2)->GetResourceName());

  enterPlay();
  run();
  expectReady();
  EXPECT_EQ(server->downloads(), 3u);
  for (const char* request : {"ItemMasterDataRequest", "ShopMasterDataRequest", "MapMasterDataRequest"}) {
    EXPECT_EQ(server->count(request), 1u) << request;
  }
}

TEST_F(MasterDataManagerTest, LayoutsWithTheSameSceneAreBothCached) {
  for (const std::size_t downloads : {layoutCount, std::size_t{0}}) {
    enterPlay();
    server->alters = [](XDR::IMessage& answer) {
      // Gives the first dungeon a scene name that another map uses too. If the two layouts
      // replaced each other in the cache, the second start would have to download again.
      if (auto* dungeons = XDR::As<DungeonMasterDataResponse>(answer)) {
        dungeons->Data.Data.front().MapResourceName = "SouthForest";
      }
    };
    run();
    expectReady();
    EXPECT_EQ(server->count("MapMasterDataRequest"), downloads);
  }
}

TEST_F(MasterDataManagerTest, FailsOnceIfATableIsInvalid) {
  ExpectLoggedError("loading the master data failed");
  // Two default rows share a key, which this table rejects. `missing` instead drops a table from
  // the version list.
  const std::function<void(XDR::IMessage&)> twice = [](XDR::IMessage& answer) {
    if (auto* friends = XDR::As<MasterNPCFriendResponse>(answer)) friends->Data.Data.assign(2, {});
  };
  const std::function<void(XDR::IMessage&)> missing = [](XDR::IMessage& answer) {
    if (auto* versions = XDR::As<QueryMasterDataVersionsResponse>(answer))
      std::erase_if(versions->MasterDataVersions.Entries(),
                    [](const auto& row) { return row.first == "playersetting"; });
  };
  for (const auto& alters : {twice, missing}) {
    enterPlay();
    server->alters = alters;
    run();
    EXPECT_EQ(outcomes, std::vector{false});
    EXPECT_EQ(errors, std::vector{Error::Exception});
  }

  // The damaged table isn't used from the cache after the server was repaired.
  enterPlay();
  run();
  expectReady();
}

TEST_F(MasterDataManagerTest, SpreadsLongLoadingOverSeveralFrames) {
  struct SlowClock : WallClock {
    // Each reading advances the time by 30 ms, so the loader's time for a frame is used up after a
    // few steps.
    std::chrono::nanoseconds elapsed() const override { return time += std::chrono::milliseconds(30); }
    mutable std::chrono::nanoseconds time{};
  };
  gameClock = std::make_shared<SlowClock>();
  enterPlay();
  std::int32_t maxInAFrame = 0;
  while (outcomes.empty()) {
    // With 57 steps before a frame and 61 after it, only 61 - 59 = 2 are counted.
    const std::int32_t before = std::max(manager->CurrMasterDataCount, 59);  // the first 59 steps are downloads
    server->answerAll();
    frames(1);
    maxInAFrame = std::max(maxInAFrame, manager->CurrMasterDataCount - before);
  }
  EXPECT_EQ(maxInAFrame, 4);
}

TEST_F(MasterDataManagerTest, SendsTenRequestsInParallel) {
  enterPlay();
  run(true);
  expectReady();
  EXPECT_EQ(maxWaiting, 10u);
}

TEST_F(MasterDataManagerTest, RetriesLostRequests) {
  enterPlay();
  std::set<std::string> lost;  // the first attempt of each request
  // insert() reports true only for a text it hasn't seen, so the second attempt gets through.
  server->loses = [&](const XDR::IMessage& request) { return lost.insert(XDR::ToText(request)).second; };
  run();
  expectReady();
}

TEST_F(MasterDataManagerTest, FailsOnceIfTheServerDoesNotRespond) {
  enterPlay();
  server->loses = [](const XDR::IMessage& request) { return request.GetName() == "ShopMasterDataRequest"; };
  run();
  EXPECT_EQ(outcomes, std::vector{false});
  EXPECT_FALSE(manager->isReady());
  EXPECT_EQ(errors.size(), 1u);  // only one error, for which the launcher offers a restart
  EXPECT_EQ(server->count("ShopMasterDataRequest"), 3u);

  // After a restart, only the missing tables are downloaded.
  enterPlay();
  run();
  expectReady();
  EXPECT_LT(server->downloads(), 59u);
}

TEST_F(MasterDataManagerTest, LateResponsesToAnEarlierRunAreIgnored) {
  enterPlay();
  // Stops with ten requests unanswered. run(true) then answers the newest first, so the responses
  // to the abandoned run arrive after those to the new one.
  while (server->waiting() < 10) {
    frames(1);
    if (server->waiting() < 10) server->answerAll();
  }
  initialise();
  run(true);
  expectReady();
}

}  // namespace
}  // namespace talvora
