// Measures how long it takes to load the master tables, from requesting their versions until they are ready, and how
// the time is divided. Excludes the server's time.
#include <benchmark/benchmark.h>

#include <memory>

#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/MasterDataManager.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/GameState.hpp"
#include "engine/app/App.hpp"
#include "tests/client/masterdata/TableServer.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora {
namespace {

// The world comes first because the content is built from it. Both are loaded once, at the first
// call, and shared from then on.
const TableServer::Content& content() {
  static const SampleWorld world = SampleWorld::load(TestPaths::World());
  static const TableServer::Content content(world);
  return content;
}

struct Game {
  Game() {
    AppSettings settings;
    settings.folders = Folders::below(folder.path);
    settings.network = std::make_shared<SetNetwork>();
    // The app owns the server, and `server` only points to it. The pointer is null until the app
    // calls this function, which also captures `this`, so the game must not move.
    settings.http = [this](MainQueue::Sender) {
      auto made = std::make_unique<TableServer>(content());
      server = made.get();
      return made;
    };
    app = std::make_unique<App>(std::move(settings));
    NetworkManager::Instance().Init("http://server", 42);
    NetworkManager::Instance().SetGeneralSessionInfo(TableServer::Session, TableServer::Key);
  }

  // Runs until the manager reports the end. Serving comes first in each turn, so it answers what
  // the previous step requested.
  void startUp(const std::function<void()>& serve) {
    bool isOver = false;
    MasterDataManager::Instance().Init({NoOwner, [&](bool isReady) {
                                          isOver = true;
                                          if (!isReady) throw std::runtime_error("the data don't load");
                                        }});
    while (!isOver) {
      serve();
      app->step(0.02f);
      app->mainQueue().waitFor(std::chrono::milliseconds(1));  // lets threads read and write the cache
    }
  }
  // Stops the measurement while the server works.
  void startUp(benchmark::State& state) {
    startUp([&] {
      // Leaves the timer alone if nothing is waiting: pausing has a cost of its own, and this runs
      // before every step.
      if (server->waiting() == 0) return;
      state.PauseTiming();
      server->answerAll();
      state.ResumeTiming();
    });
  }

  // Declared before `app`, so the folder still exists while the app is destroyed.
  TestFolder folder;
  TableServer* server = nullptr;
  std::unique_ptr<App> app;
};

void FirstStart(benchmark::State& state) {
  Game game;
  for (auto _ : state) {
    game.startUp(state);
    state.PauseTiming();
    // Removes the cached tables, unmeasured, so that the next round has to fetch them again.
    game.app->files().remove(game.app->folders().cache / "MasterData");
    state.ResumeTiming();
  }
}
// Counts the CPU time of the whole process, since other threads read and write the cache.
BENCHMARK(FirstStart)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

void StartWithEverythingCached(benchmark::State& state) {
  Game game;
  // Fills the cache before the measurement begins.
  game.startUp([&] { game.server->answerAll(); });
  for (auto _ : state) game.startUp(state);
}
BENCHMARK(StartWithEverythingCached)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

void ReadTables(benchmark::State& state) {
  std::vector<std::pair<const XDR::MessageType*, XDR::Writer>> tables;
  for (const std::string& name : content().world.tableNames()) {
    const XDR::IMessage& table = *content().world.table(name);
    // The reference into the vector is used at once, so it doesn't matter that later additions may
    // move the elements.
    table.Save(tables.emplace_back(&table.GetMessageType(), XDR::Writer()).second);
  }
  for (auto _ : state) {
    for (const auto& [type, writer] : tables) {
      XDR::Reader reader(writer.Bytes());
      // Creates a new table each time, so that no rows of the previous round are left in it.
      const auto table = type->Create();
      table->Load(reader);
      benchmark::DoNotOptimize(table.get());
    }
  }
}
BENCHMARK(ReadTables)->Unit(benchmark::kMillisecond);

void ComputeChecksums(benchmark::State& state) {
  // Builds the whole content anew, since the one in `content()` already has its checksums.
  for (auto _ : state) benchmark::DoNotOptimize(TableServer::Content(content().world).checksums);
}
BENCHMARK(ComputeChecksums)->Unit(benchmark::kMillisecond);

void LoadTables(benchmark::State& state) {
  Game game;
  // Takes the tables straight from the sample world, so neither transfer nor cache counts.
  for (auto _ : state) MasterData::Instance().Load([](std::string_view name) { return content().world.table(name); });
}
BENCHMARK(LoadTables)->Unit(benchmark::kMillisecond);

void FindAnItem(benchmark::State& state) {
  Game game;
  MasterData::Instance().Load([](std::string_view name) { return content().world.table(name); });
  std::vector<std::int32_t> ids;
  for (const auto& [id, price] : ItemRows().GetItemPrices()) ids.push_back(id);
  std::size_t next = 0;
  // Walks through the ids in turn, so that the lookups don't repeat a single item: with three ids,
  // the indexes are 0, 1, 2, 0. There must be at least one id, or the remainder would divide by
  // zero.
  for (auto _ : state) benchmark::DoNotOptimize(ItemRows().GetItem(ids[next++ % ids.size()])->GetSellPrice());
}
BENCHMARK(FindAnItem);

}  // namespace
}  // namespace talvora
