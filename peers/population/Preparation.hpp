#pragma once

#include <filesystem>
#include <functional>
#include <string_view>

#include "peers/population/VillagePlans.hpp"
#include "peers/population/Words.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {

// Changes a player as a text describes, line by line. content/world/players/README.md lists the commands. Nothing costs
// goods or time, but each line must be allowed by the player's current level, buildings and free space.
class Preparation {
 public:
  // `callNeighbours` must add the neighbours if they are missing. It is called for lines that name a neighbour or a
  // guild.
  Preparation(const SampleWorld& world, const VillagePlans& plans, std::filesystem::path folder,
              std::function<void(ActingPlayer&)> callNeighbours);

  // Throws std::invalid_argument if a line is wrong. The message contains the line, or the file and the line's number.
  void Apply(ActingPlayer& player, std::string_view text) const;

 private:
  void ApplyLine(ActingPlayer& player, Words& words) const;

  const SampleWorld& world_;
  const VillagePlans& plans_;
  std::filesystem::path folder_;
  std::function<void(ActingPlayer&)> callNeighbours_;
};

// When each habit of the neighbours is next due for a player.
struct NeighbourlyTurns final : StoredFields<NeighbourlyTurns> {
  static constexpr const char* Name = "neighbourly turns";

  bool IsLeftAlone = false;
  std::vector<std::int64_t> Due;  // Unix seconds, one for each habit

  auto Fields() { return std::tie(IsLeftAlone, Due); }
};

}  // namespace talvora
