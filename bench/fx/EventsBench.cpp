#include <benchmark/benchmark.h>

#include <unordered_set>

#include "client/foundation/assets/AssetManager.hpp"
#include "client/tools/gallery/StandIn.hpp"
#include "engine/app/App.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/packed/PackedContent.hpp"

namespace talvora {
namespace {

// Counts the object and its descendants that aren't in `seen` yet, and adds them.
int countNew(const Object& object, std::unordered_set<Handle>& seen) {
  int count = seen.insert(object.handle()).second;
  for (const Object* child : object.children()) count += countNew(*child, seen);
  return count;
}

// Measures a frame, without drawing, with a hundred smoking factories that are tapped every two seconds.
void HundredBuildingsFireEvents(benchmark::State& state) {
  constexpr float Frame = 1 / 60.0f;
  const TestFolder folder;
  AppSettings settings;
  settings.folders = Folders::below(folder.path);
  settings.builtInAssets = TestPaths::PackedContent() / "resources.bundle";
  settings.network = std::make_shared<SetNetwork>(true);
  App app(std::move(settings));
  LoadPackedContent(app);

  Object& village = app.world().create("Village");
  for (int i = 0; i < 100; ++i) {
    Object& building = *AssetManager::Instance().Instantiate("Building/Factory_Tool_01_02_03", false);
    building.setParent(&village);
    StandIn& standIn = building.add<StandIn>();
    standIn.Flags = {"isEnable", "isProcess"};
    standIn.Trigger = "touch";
  }
  for (int i = 0; i < 150; ++i) app.step(Frame);
  std::unordered_set<Handle> seen;
  state.counters["objects"] = countNew(village, seen);

  for (auto _ : state) app.step(Frame);
  state.counters["new objects"] = countNew(village, seen);
}
BENCHMARK(HundredBuildingsFireEvents)->Iterations(600)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace talvora
