#include <gtest/gtest.h>

#include <thread>

#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/MasterDataManager.hpp"
#include "client/protocol/Fields.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/client/masterdata/SampleTables.hpp"
#include "tests/client/masterdata/TableServer.hpp"

namespace talvora {
namespace {

const TableServer::Content& content() {
  static const TableServer::Content content(sampleWorld());
  return content;
}

class MasterDataManagerTest : public TestGame {
 protected:
  void configure(AppSettings& settings) override {
    settings.http = [this](MainQueue::Sender) {
      auto made = std::make_unique<TableServer>(content());
      server = made.get();
      return made;
    };
  }

  // The launcher enters play. Files stay from one start to the next.
  void enterPlay() {
    begin();
    manager = &MasterDataManager::Instance();
    NetworkManager& network = NetworkManager::Instance();
    network.Init("http://server", 42);
    network.SetGeneralSessionInfo(TableServer::Session, TableServer::Key);
    network.ErrorRaised.Add([this](Error error, std::int32_t) { errors.push_back(error); });
    outcomes.clear();
    errors.clear();
    initialise();
  }
  void initialise() {
    manager->Init([this](bool ready) { outcomes.push_back(ready); });
  }
  void run(bool latestFirst = false) {
    while (outcomes.empty()) {
      mostWaiting = std::max(mostWaiting, server->waiting());
      server->answerAll(latestFirst);
      app().step(0.02f);
      std::this_thread::sleep_for(std::chrono::microseconds(100));  // the cache is read on a thread of its own
    }
    frames(3);
  }
  void expectReady() {
    EXPECT_EQ(outcomes, std::vector{true});
    EXPECT_TRUE(manager->isReady());
    EXPECT_TRUE(errors.empty());
    EXPECT_EQ(manager->CurrMasterDataCount, 118);
    EXPECT_EQ(manager->TotalMasterDataCount, 118);
    EXPECT_EQ(manager->CurrMapDataCount, manager->TotalMapDataCount);
    EXPECT_EQ(MasterData::Instance().GetMapObjectCompositionList().size(), layoutCount);
  }

  const std::size_t layoutCount = content().layoutChecksums.size();
  TableServer* server = nullptr;
  MasterDataManager* manager = nullptr;
  std::size_t mostWaiting = 0;  // requests at the server at one time
  std::vector<bool> outcomes;
  std::vector<Error> errors;
};

TEST_F(MasterDataManagerTest, DownloadsEverythingOnceAndKeepsIt) {
  enterPlay();
  run();
  expectReady();
  EXPECT_EQ(server->downloads(), 59 + layoutCount);
  EXPECT_EQ(server->count("ValidateMasterDataChecksumRequest"), 0u);

  // What the client then tells with each request is what the server itself finds over its content.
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

TEST_F(MasterDataManagerTest, DownloadsOnlyWhatIsStaleOrDamaged) {
  enterPlay();
  run();
  const Path cache = app().folders().cache / "MasterData";
  const std::vector<std::string> files = app().files().list(cache);
  ASSERT_EQ(files.size(), 59 + layoutCount);
  app().files().write(cache / files[0], "no ciphertext");
  app().files().write(cache / files[1], *app().files().read(cache / files[2]));  // that of another table

  enterPlay();
  server->stale = {FindMasterTable("item")->List->ID, FindMasterTable("shop")->List->ID,
                   FindMasterTable("cart")->List->ID};
  run();
  expectReady();
  EXPECT_GE(server->downloads(), 4u);
  EXPECT_LE(server->downloads(), 5u);  // the damaged ones may be among the stale ones
  EXPECT_TRUE(MasterData::Instance().GetCartArray().size());
}

TEST_F(MasterDataManagerTest, AnswersMayComeInAnyOrderTenAtATime) {
  enterPlay();
  run(true);
  expectReady();
  EXPECT_EQ(mostWaiting, 10u);
}

TEST_F(MasterDataManagerTest, TriesAgainWhereAnAnswerIsLost) {
  enterPlay();
  std::set<std::string> lost;  // the first of each kind
  server->loses = [&](const XDR::IMessage& request) { return lost.insert(XDR::ToText(request)).second; };
  run();
  expectReady();
}

TEST_F(MasterDataManagerTest, FailsOnceWhenTheServerIsGone) {
  enterPlay();
  server->loses = [](const XDR::IMessage& request) { return request.GetName() == "ShopMasterDataRequest"; };
  run();
  EXPECT_EQ(outcomes, std::vector{false});
  EXPECT_FALSE(manager->isReady());
  EXPECT_EQ(errors.size(), 1u);  // the launcher offers a restart
  EXPECT_EQ(server->count("ShopMasterDataRequest"), 3u);

  // The restart downloads what is still missing.
  enterPlay();
  run();
  expectReady();
  EXPECT_LT(server->downloads(), 59u);
}

TEST_F(MasterDataManagerTest, LateAnswersOfAnEarlierRunChangeNothing) {
  enterPlay();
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
