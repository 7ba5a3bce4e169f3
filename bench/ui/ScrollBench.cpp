// Measures a frame in which a list of 10,000 rows scrolls at full speed: by a few rows per frame, or so fast that all
// rows are new in each frame.
//
//   cmake --preset release && cmake --build --preset release --target bench_ui
//   build/release/bench/ui/bench_ui CONTENT
#include <benchmark/benchmark.h>

#include <filesystem>

#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "engine/app/App.hpp"
#include "engine/audio/AudioBackend.hpp"
#include "engine/platform/Http.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"
#include "engine/ui/widgets/Text.hpp"
#include "tests/support/visual/RecordingBackend.hpp"

namespace talvora {
namespace {

constexpr float FrameTime = 1 / 60.0f;
constexpr int Rows = 10000;
std::filesystem::path content = "build/release/content";

void Scroll(benchmark::State& state) {
  AppSettings settings;
  settings.folders = Folders::below(std::filesystem::temp_directory_path() / "talvora-bench");
  settings.builtInAssets = content / "resources.bundle";
  settings.draw = std::make_unique<RecordingBackend>();
  App app(std::move(settings));
  const auto original = AssetManager::Instance().LoadAsset<Template>("UI/Parts/List");
  if (!original) return state.SkipWithError("there is no packed content: name its folder");
  Object& view = original->instantiate(&UIManager::Instance().LayerRect(UIManager::Layer::Main).object());
  auto* list = view.getInChildren<InfiniteScroll>();
  list->SetItems(Rows, [](int row, Object& item) {
    item.child("Texts/Title")->get<Text>()->setText("Neighbour " + std::to_string(row + 1));
    item.child("Texts/Detail")->get<Text>()->setText("Level " + std::to_string(50 - row % 50));
  });

  const float speed = static_cast<float>(state.range(0)), end = list->ItemScale() * (Rows - 10);
  float place = 0;
  for (auto _ : state) {
    place = place + speed > end ? 0 : place + speed;
    list->rect().setAnchoredPosition(Vec2(0, place));
    app.step(FrameTime);
  }
}
BENCHMARK(Scroll)->ArgName("pixels a frame")->Arg(0)->Arg(20)->Arg(100)->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace talvora

int main(int count, char** arguments) {
  benchmark::Initialize(&count, arguments);
  if (count > 1) talvora::content = arguments[1];
  benchmark::RunSpecifiedBenchmarks();
}
