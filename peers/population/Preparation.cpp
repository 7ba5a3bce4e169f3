/*
 * Turns command lines into changes to one player. Apply splits the text into lines, and ApplyLine
 * uses the first word to choose what happens: run another player's file, apply a village plan,
 * quiet the neighbours, or call a handler from the three command tables. The handler then reads
 * the remaining words.
 */
#include "peers/population/Preparation.hpp"

#include "peers/population/Lines.hpp"

namespace talvora {

Preparation::Preparation(const SampleWorld& world, const VillagePlans& plans, std::filesystem::path folder,
                         std::function<void(ActingPlayer&)> callNeighbours)
    : world_(world), plans_(plans), folder_(std::move(folder)), callNeighbours_(std::move(callNeighbours)) {}

void Preparation::Apply(ActingPlayer& player, std::string_view text) const {
  ReadLines(world_, text, [&](Words& words) { ApplyLine(player, words); });
}

void Preparation::ApplyLine(ActingPlayer& player, Words& words) const {
  const std::string first = words.Text();
  if (first == "like") {
    const std::string name = words.Text();
    const auto file = folder_ / (name + ".txt");
    // A name with a folder in it, such as "a/b", gives a file whose parent isn't folder_, so it is
    // refused like a missing one.
    Require(file.parent_path() == folder_ && exists(file), "there is no such prepared player");
    return ReadFile(world_, file, [&](Words& line) { ApplyLine(player, line); });
  }
  if (first == "village") return plans_.ApplyPlan(player, words.Text());
  if (first == "neighbours") {
    Require(words.SkipIf("quiet"), "expected \"quiet\"");
    player.Session.State<NeighbourlyTurns>().IsLeftAlone = true;
    return;
  }
  if (CommunityCommands().contains(first)) callNeighbours_(player);
  for (const Lines* lines : {&GoodsCommands(), &VillageCommands(), &CommunityCommands()})
    if (const auto line = lines->find(first); line != lines->end()) return line->second(player, words);
  throw std::invalid_argument("unknown command");
}

}  // namespace talvora
