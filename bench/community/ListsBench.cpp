// Measures frames of the village, without drawing, while a long list scrolls over it by one row per frame.
#include <benchmark/benchmark.h>

#include "bench/PlayedGame.hpp"
#include "client/ui/community/mail/UIMailBox.hpp"
#include "client/ui/community/ranking/UIRanking.hpp"

namespace talvora::playthrough {
namespace {

struct AtHome : PlayedGame {
  explicit AtHome(const std::string& lines) : PlayedGame("player settled\n  neighbours quiet\n" + lines) {}

  void Scroll(benchmark::State& state, const Object& screen, int rows) {
    simulation.StartedDevice().Player().wait(5);  // until the rows and their pictures have loaded
    ScrollRect& list = *screen.getInChildren<ScrollRect>();
    for (int frame = 0; auto _ : state) {
      const int row = std::abs(frame++ % (2 * rows) - rows);
      list.setNormalisedPosition({0, static_cast<float>(row) / static_cast<float>(rows)});
      simulation.Frame();
    }
  }
};

void FrameOfRanking(benchmark::State& state) {
  AtHome home("");
  home.Scroll(state, UIRanking::Open().object(), UIRanking::PageRankCount);
}
BENCHMARK(FrameOfRanking)->Unit(benchmark::kMillisecond)->Iterations(400);

void FrameOfMail(benchmark::State& state) {
  const int mails = static_cast<int>(state.range(0));
  AtHome home("  mail gold 5 from Hazel times " + std::to_string(mails) + "\n");
  InputSimulator& user = home.simulation.StartedDevice().Player();
  UIMailBox::Find()->OpenForBuilding(0);
  user.tap("UIMailBox/TabGift");
  home.Scroll(state, UIMailBox::Find()->object(), mails);
}
BENCHMARK(FrameOfMail)->Arg(20)->Arg(500)->Unit(benchmark::kMillisecond)->Iterations(400);

}  // namespace
}  // namespace talvora::playthrough
