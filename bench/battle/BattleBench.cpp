// Measures a frame, without drawing, in which 40 birds fight 10 monsters while 20 other groups of monsters patrol.
#include <benchmark/benchmark.h>

#include "bench/PlayedGame.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "tests/client/battle/fighters/BareField.hpp"

namespace talvora::playthrough {
namespace {

// The camps take the group numbers 1 to 20, and the fight takes 21.
constexpr int Birds = 40, Monsters = 10, Camps = 20;
constexpr std::int32_t Plenty = 10'000'000;  // hit points, so that nobody dies during the measurement

void AddPatrol(int number) {
  constexpr std::int32_t LampLighters = 2004;
  // The camps stand 18 degrees apart on a circle with a radius of 200, far from the fight around
  // the origin. Camp 5, for example, is at 90 degrees.
  const Vec3 centre = DirectionOf(360.0f * number / Camps) * 200.0f;
  BareGroup& camp = BareGroup::Create(number + 1, centre);
  camp.IsPatrol = true;
  for (const float yaw : {0, 90, 180, 270}) camp.WayPoints.push_back(centre + DirectionOf(yaw) * 25.0f);
  camp.PlaceCamp(LampLighters, 1);
}

BareGroup& AddFight() {
  using namespace Fighters;
  constexpr std::int32_t Kinds[] = {Squirrel, Hedgehog, Moth, Wisp, Bear};
  BareGroup& group = BareGroup::Create(Camps + 1);
  for (int i = 0; i < Monsters; ++i) {
    // Five kinds for ten monsters make two of each, on a circle within that of the birds.
    const Monster& monster = group.Place(Kinds[i % std::size(Kinds)], DirectionOf(360.0f * i / Monsters) * 12.0f);
    auto& record = *Battlefield().GetMapObjectMonster(group.UniqueId, monster.UniqueId);
    // Both values are raised together, so that the monster still counts as unhurt.
    record.MaxHp = record.Hp = Plenty;
  }
  // The remainder plus 1 runs through the kinds from 1 to Peacock, over and over.
  for (int i = 0; i < Birds; ++i) group.Deploy(i % Peacock + 1, DirectionOf(360.0f * i / Birds) * 40.0f).SetHp(Plenty);
  return group;
}

void FrameOfABigFight(benchmark::State& state) {
  PlayedGame game("enter\n");
  Simulation& simulation = game.simulation;
  BareGroup::LoadField(500);
  simulation.Frame();
  for (int number = 0; number < Camps; ++number) AddPatrol(number);
  BareGroup& group = AddFight();

  for (auto _ : state) simulation.Frame();
  state.counters["birds"] = group.GetUnitCount();
  // Shows that there was a fight: if it stayed at 0, the frames would have measured birds that
  // hurt nobody.
  state.counters["monster_hp_lost"] = group.TotalMonsterHpChange;
}
BENCHMARK(FrameOfABigFight)->Unit(benchmark::kMicrosecond)->Iterations(3000);

}  // namespace
}  // namespace talvora::playthrough
