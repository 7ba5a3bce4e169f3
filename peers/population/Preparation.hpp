#pragma once

#include <filesystem>
#include <functional>
#include <string_view>

#include "peers/population/VillagePlans.hpp"
#include "peers/population/Words.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {

// Sets up a player by running a list of commands, one per line. content/world/players/README.md describes them. Nothing
// costs goods or time, but each line must be allowed by the player's current level, buildings and free space.
class Preparation {
 public:
  // `callNeighbours` must create the computer-controlled neighbours if they don't exist yet. It is called before each
  // command that may need them.
  Preparation(const SampleWorld& world, const VillagePlans& plans, std::filesystem::path folder,
              std::function<void(ActingPlayer&)> callNeighbours);

  // Runs the commands in `text`, one per line. If a command fails, throws std::invalid_argument with a message that
  // quotes the line.
  void Apply(ActingPlayer& player, std::string_view text) const;

 private:
  void ApplyLine(ActingPlayer& player, Words& words) const;

  const SampleWorld& world_;
  const VillagePlans& plans_;
  std::filesystem::path folder_;
  std::function<void(ActingPlayer&)> callNeighbours_;
};

// When the simulated neighbours will next do something for a player, such as sending a gem.
struct NeighbourlyTurns final : StoredFields<NeighbourlyTurns> {
  static constexpr const char* Name = "neighbourly turns";

  bool IsLeftAlone = false;
  std::vector<std::int64_t> Due;  // Unix seconds, one for each habit

  auto Fields() { return std::tie(IsLeftAlone, Due); }
};

}  // namespace talvora
