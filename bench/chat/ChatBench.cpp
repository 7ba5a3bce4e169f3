// Measures a busy chat channel, without drawing: lines arrive through the chat server while the window is open and its
// list is full.
#include <benchmark/benchmark.h>

#include "bench/PlayedGame.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/community/chat/UIChat.hpp"
#include "peers/host/Peers.hpp"

namespace talvora::playthrough {
namespace {

constexpr int FramesPerSecond = 30;

// Measures a single frame. The argument is the number of chat lines per second.
void FrameOfAChat(benchmark::State& state) {
  PlayedGame game("player settled\n  neighbours quiet\n");
  Simulation& simulation = game.simulation;
  UIChat::Open();
  while (ChatSession::Instance().Channel(ChatTab::GENERAL).empty()) simulation.Frame();

  int said = 0;
  const auto say = [&] {
    std::string text = std::to_string(++said);
    for (int part = 0; part <= said % 3; ++part) text += " Does anybody sell brass bolts? I'm two short.";
    simulation.Servers().Chat().PostToChannelOf(Self().MemberId, {1001, "Poppy", text});
  };
  for (std::size_t line = 0; line < ChatSession::MaxLines; ++line) say();
  simulation.StartedDevice().Player().wait(1);

  for (std::int64_t due = 0; auto _ : state) {
    for (due += state.range(0); due >= FramesPerSecond; due -= FramesPerSecond) say();
    simulation.Frame();
  }
}
BENCHMARK(FrameOfAChat)->Arg(0)->Arg(50)->Unit(benchmark::kMillisecond)->Iterations(10 * FramesPerSecond);

}  // namespace
}  // namespace talvora::playthrough
