/*
 * Loads the simulated population from five text files in the constructor, where a callback
 * consumes the words of each line in order. People get consecutive ids in file order, and Find
 * turns an id back into an index, so entries must not be removed or reordered after loading. The
 * village plans must be loaded beforehand, because plan names are checked while reading.
 */
#include "peers/population/Census.hpp"

#include "peers/population/VillagePlans.hpp"
#include "peers/population/Words.hpp"

namespace talvora {
namespace {

// Reads a line with the lowest and highest level, a village plan, and names. Spreads the levels evenly over the names.
void ReadPeople(Words& words, const VillagePlans& plans, std::vector<Census::Person>& people) {
  const std::int32_t lowest = words.ReadNumber(1), highest = words.ReadNumber(lowest);
  const std::string plan = words.Text();
  if (!plans.Has(plan)) throw std::invalid_argument("there is no village plan " + plan);
  std::vector<std::string> names;
  while (!words.AtEnd()) names.push_back(words.Text());
  for (std::int32_t index = 0; std::string & name : names) {
    const bool hasStand = name.ends_with('*');
    if (hasStand) name.pop_back();
    // Integer division spreads the levels. Levels 5 to 7 with six names give 5, 5, 6, 6, 7, 7.
    // With two names they give 5 and 6, so the highest level can go unused.
    const auto level = static_cast<std::int32_t>(lowest + (highest - lowest + 1) * index++ / std::ssize(names));
    people.push_back({Census::FirstId + std::ssize(people), name, plan, level, hasStand});
  }
}

Census::Club ReadGuild(Words& words) {
  Census::Club guild;
  guild.Name = words.Text();
  // A guild with neither word is open.
  guild.IsOpen = words.SkipIf("open") || !words.SkipIf("closed");
  guild.Level = words.ReadNumber(1);
  guild.Members = words.ReadNumber(1);
  guild.Description = words.Text();
  guild.Notice = words.Text();
  return guild;
}

}  // namespace

Census::Census(const SampleWorld& world, const VillagePlans& plans, const std::filesystem::path& folder) {
  const auto read = [&](const char* file, const std::function<void(Words&)>& line) {
    ReadFile(world, folder / file, line);
  };
  read("people.txt", [&](Words& words) { ReadPeople(words, plans, People); });
  read("guilds.txt", [&](Words& words) { Guilds.push_back(ReadGuild(words)); });
  read("wares.txt", [&](Words& words) {
    while (!words.AtEnd()) Wares.push_back(words.ReadRowId("item"));
  });
  read("habits.txt", [&](Words& words) {
    Habits.push_back({words.Text(), words.ReadNumber(), words.ReadNumber(1), words.ReadNumber(1)});
  });
  // Creates the permitted keys first, so that the check below can reject an unknown occasion, and
  // the last loop can find an occasion without lines.
  for (const char* occasion : {"greeting", "chatter", "guild", "reply", "post"}) Sayings[occasion];
  read("sayings.txt", [&](Words& words) {
    const std::string occasion = words.Text();
    if (!Sayings.contains(occasion)) throw std::invalid_argument("there is no occasion " + occasion);
    for (std::string& text : Sayings[occasion].emplace_back()) text = words.Text();
  });
  for (const auto& [occasion, sayings] : Sayings)
    if (sayings.empty()) throw std::invalid_argument("sayings.txt has no line for the occasion " + occasion);
}

const Census::Person* Census::Find(std::int64_t id) const {
  // Id 1001 gives index 0 and id 1003 gives index 2.
  return id >= FirstId && id - FirstId < std::ssize(People) ? &People[static_cast<std::size_t>(id - FirstId)] : nullptr;
}

}  // namespace talvora
