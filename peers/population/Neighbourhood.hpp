#pragma once

#include "engine/base/Random.hpp"
#include "peers/population/Census.hpp"

namespace talvora {

class ActingPlayer;
class Preparation;
class Session;

// The neighbours as members of the game. They are few bytes each: a name, a level, a cart, a score and maybe a stand.
// A village comes into being only when somebody needs it.
class Neighbourhood {
 public:
  Neighbourhood(const SampleWorld& world, const VillagePlans& plans, const std::filesystem::path& folder)
      : Who(world, plans, folder), world_(world) {}

  const Census Who;

  // Only the first time for a store. They come with their guilds.
  void MoveIn(Session& session) const;
  static bool HaveMovedIn(Session& session);
  // Whether they have something to catch up on: they restock each hour, and come and score each day.
  static bool IsBehind(Session& session);
  void CatchUp(Session& session) const;
  // Gives a neighbour his village, his friends and the posts on his board, unless he has them. They are written in the
  // guest's language.
  void Furnish(ActingPlayer& neighbour, std::int64_t guest, const Preparation& preparation) const;
  // Gives a character of the tables what a neighbour of his level has, unless he has it.
  void FurnishCharacter(ActingPlayer& character, const Preparation& preparation) const;

  // Something that is said on that occasion, in the language of the listener. It isn't `last` again.
  std::string Say(const std::string& occasion, Session& listener, Random& dice, std::string_view last = {}) const;

 private:
  void BuildVillage(ActingPlayer& owner, const Census::Person& likeness, std::int32_t level,
                    const Preparation& preparation) const;
  void FoundGuilds(Session& session) const;
  void Restock(Session& session, const Census::Person& person, Random& dice) const;

  const SampleWorld& world_;
};

}  // namespace talvora
