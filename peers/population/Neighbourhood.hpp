#pragma once

#include "engine/base/Random.hpp"
#include "peers/population/Census.hpp"

namespace talvora {

class ActingPlayer;
class Preparation;
class Session;

// Adds the neighbours to the game: simulated players with a name, a level, a cart and a score. Some also sell items at
// a stand. Their villages are only built when needed.
class Neighbourhood {
 public:
  Neighbourhood(const SampleWorld& world, const VillagePlans& plans, const std::filesystem::path& folder)
      : Who(world, plans, folder), world_(world) {}

  const Census Who;

  // Adds all neighbours and their guilds, unless the store already contains them.
  void AddNeighbours(Session& session) const;
  static bool AreNeighboursAdded(Session& session);
  // True if UpdateNeighbours hasn't run yet in the current hour.
  static bool IsUpdateDue(Session& session);
  // Restocks the neighbours' stands once an hour, and updates their last logins and scores once a day.
  void UpdateNeighbours(Session& session) const;
  // Call when the player `guest` visits a neighbour. On the first visit, builds the neighbour's village, adds the
  // neighbour's friends, and posts messages in the guest's language.
  void SetUpNeighbour(ActingPlayer& neighbour, std::int64_t guest, const Preparation& preparation) const;
  // Builds a village for one of the game's characters, if it is missing. It looks like the village of a neighbour with
  // a similar level.
  void SetUpCharacter(ActingPlayer& character, const Preparation& preparation) const;

  // Returns a random text for the occasion, in the listener's language. Avoids repeating `last`.
  std::string ChooseSaying(const std::string& occasion, Session& listener, Random& dice,
                           std::string_view last = {}) const;

 private:
  void BuildVillage(ActingPlayer& owner, const Census::Person& likeness, std::int32_t level,
                    const Preparation& preparation) const;
  void CreateGuilds(Session& session) const;
  void RestockStand(Session& session, const Census::Person& person, Random& dice) const;

  const SampleWorld& world_;
};

}  // namespace talvora
