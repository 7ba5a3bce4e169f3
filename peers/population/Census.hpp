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

// Who the neighbours are, and what they do and say: the texts of content/world/neighbours.
struct Census {
  static constexpr std::int64_t FirstId = 1001;  // the platform's members come far later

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
    std::int32_t After = 0, Every = 0;  // seconds
    std::int32_t Times = 1;
  };
  using Saying = std::array<std::string, Account::Nations.size()>;  // by the listener's language

  // Throws std::invalid_argument, which tells the file and the line.
  Census(const SampleWorld& world, const VillagePlans& plans, const std::filesystem::path& folder);

  const Person* Find(std::int64_t id) const;  // null for a real player

  std::vector<Person> People;
  std::vector<Club> Guilds;
  std::vector<std::int32_t> Wares;
  std::vector<Habit> Habits;
  std::map<std::string, std::vector<Saying>> Sayings;  // by occasion
};

}  // namespace talvora
