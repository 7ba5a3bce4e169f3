#pragma once

#include <array>
#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "peers/handlers/account/Account.hpp"

namespace talvora {

class SampleWorld;
class VillagePlans;

// The neighbours (simulated players), and what they do and say, as read from content/world/neighbours.
struct Census {
  static constexpr std::int64_t FirstId = 1001;  // far below the ids of real members

  struct Person {
    std::int64_t Id = 0;
    std::string Name, Plan;
    std::int32_t Level = 1;
    bool HasStand = false;
  };
  struct Club {
    std::string Name, Description, Notice;
    bool IsOpen = true;
    std::int32_t Level = 1, Members = 1;
  };
  struct Habit {
    std::string Name;
    std::int32_t After = 0, Every = 0;  // seconds before the first time, and between repetitions
    std::int32_t Times = 1;
  };
  using Saying = std::array<std::string, Account::Nations.size()>;  // one text for each language

  // Throws std::invalid_argument with the file and line of a mistake.
  Census(const SampleWorld& world, const VillagePlans& plans, const std::filesystem::path& folder);

  const Person* Find(std::int64_t id) const;  // null for real players

  std::vector<Person> People;
  std::vector<Club> Guilds;
  std::vector<std::int32_t> Wares;
  std::vector<Habit> Habits;
  std::map<std::string, std::vector<Saying>> Sayings;  // by occasion
};

}  // namespace talvora
