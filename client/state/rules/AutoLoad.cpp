#include "client/state/rules/AutoLoad.hpp"

#include <algorithm>

namespace talvora {
namespace {

using CrewKind = CrewStock::Kind;

std::int64_t SumCounts(const CrewStock& stock, std::int64_t CrewKind::* count) {
  std::int64_t sum = 0;
  for (const CrewKind& kind : stock.Kinds) sum += kind.*count;
  return sum;
}

std::int64_t CountWithoutRoom(const CrewStock& stock) {
  return std::max<std::int64_t>(SumCounts(stock, &CrewKind::Total) - stock.CapacityAtHome, 0);
}

// Starts with the kinds that the player has the fewest of, so that the others can fill the remaining seats.
void LoadPiggys(CrewStock& piggies, std::vector<CrewKind*> wanted, std::int64_t count, std::int64_t fixed) {
  std::ranges::stable_sort(wanted, {}, &CrewKind::Total);
  std::int64_t remaining = count - fixed;
  for (std::int64_t left = std::ssize(wanted); CrewKind * kind : wanted) {
    if (count <= 0) break;
    kind->Aboard = std::min(kind->Total, (remaining + left - 1) / left);
    remaining -= kind->Aboard;
    --left;
  }
  if (SumCounts(piggies, &CrewKind::Aboard) == count) return;
  for (CrewKind& kind : piggies.Kinds) {
    if (std::ranges::find(wanted, &kind) != wanted.end()) continue;
    kind.Aboard = std::min(kind.Aboard, fixed);
    fixed -= kind.Aboard;
  }
}

// Fills the seats with one bird of each kind in turn.
void LoadUnits(CrewStock& birds, std::int64_t count) {
  if (count <= 0) return;
  count = std::min(count, SumCounts(birds, &CrewKind::Total));
  for (CrewKind& kind : birds.Kinds) kind.Aboard = 0;
  while (count > 0)
    for (CrewKind& kind : birds.Kinds)
      if (count > 0 && kind.Aboard < kind.Total) ++kind.Aboard, --count;
}

}  // namespace

void PlanAutoLoad(const CartCapacity& capacity, const std::vector<std::int32_t>& gatherers, CrewStock& birds,
                  CrewStock& piggies) {
  std::vector<CrewKind*> wanted;
  std::int64_t useful = 0;
  for (const std::int32_t id : gatherers) {
    const auto kind = std::ranges::find(piggies.Kinds, id, &CrewKind::Id);
    if (kind == piggies.Kinds.end()) continue;
    wanted.push_back(&*kind);
    useful += kind->Total;
  }

  const std::int64_t seats = capacity.Workers;
  const std::int64_t overBirds = CountWithoutRoom(birds), overPiggies = CountWithoutRoom(piggies);
  auto birdCount = std::min<std::int64_t>({seats - overPiggies, SumCounts(birds, &CrewKind::Total), capacity.Units});
  auto piggyCount = std::min<std::int64_t>({seats - overBirds, std::max(useful, overPiggies), capacity.Piggies});
  // Of the birds and the piggies, the smaller group gets up to half of the seats, and the larger one the rest.
  const auto share = [seats](std::int64_t& fewer, std::int64_t fewerOver, std::int64_t& more, std::int64_t moreOver) {
    fewer = std::min(std::max(seats / 2, fewerOver), fewer);
    more = std::min(std::max(seats - fewer, moreOver), more);
  };
  if (birdCount + piggyCount > seats) {
    if (birdCount > piggyCount)
      share(piggyCount, overPiggies, birdCount, overBirds);
    else
      share(birdCount, overBirds, piggyCount, overPiggies);
  }

  // If `birdCount` is 0, LoadUnits leaves the birds that are already aboard, so the piggies only get the other seats.
  if (birdCount <= 0) piggyCount = std::min(piggyCount, seats - SumCounts(birds, &CrewKind::Aboard));
  piggyCount = std::max<std::int64_t>(piggyCount, 0);
  LoadPiggys(piggies, std::move(wanted), piggyCount, std::clamp<std::int64_t>(overPiggies - useful, 0, piggyCount));
  LoadUnits(birds, std::min(birdCount, seats - SumCounts(piggies, &CrewKind::Aboard)));
}

}  // namespace talvora
