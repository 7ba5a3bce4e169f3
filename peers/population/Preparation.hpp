#pragma once

#include <filesystem>
#include <functional>
#include <string_view>

#include "peers/population/VillagePlans.hpp"
#include "peers/population/Words.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {

// Makes a player what a text says, line by line; content/world/players/README.md lists the lines. He pays nothing and
// waits for nothing, but gets only what the rules allow him at that line: his level, his camps and his room count.
class Preparation {
 public:
  // `callNeighbours` makes sure that they are there, for lines that name one or a guild.
  Preparation(const SampleWorld& world, const VillagePlans& plans, std::filesystem::path folder,
              std::function<void(ActingPlayer&)> callNeighbours);

  // Throws std::invalid_argument, which quotes the line or tells its place.
  void Apply(ActingPlayer& player, std::string_view text) const;

 private:
  void ApplyLine(ActingPlayer& player, Words& words) const;

  const SampleWorld& world_;
  const VillagePlans& plans_;
  std::filesystem::path folder_;
  std::function<void(ActingPlayer&)> callNeighbours_;
};

// When the neighbours next do something for one player.
struct NeighbourlyTurns final : StoredFields<NeighbourlyTurns> {
  static constexpr const char* Name = "neighbourly turns";

  bool IsLeftAlone = false;
  std::vector<std::int64_t> Due;  // Unix seconds, by habit

  auto Fields() { return std::tie(IsLeftAlone, Due); }
};

}  // namespace talvora
