#pragma once

#include <string>

#include "client/foundation/Singleton.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// The player's way into a guild and out of it, once the server has agreed. What was fetched about guilds before is
// forgotten either way: it tells of another membership.
class GuildMembership : public Singleton<GuildMembership> {
 public:
  Signal<> OnChangeGuild;  // the player's fields tell how

  void Enter(std::string guid, bool isMaster);
  void Leave();
  void Lose();  // by what others did

  // The name of his guild outlasts its loss, and a new start, until he has been told.
  void KeepName(const std::string& guild);
  std::string TakeName();  // empty if there is none

 private:
  void Changed();
};

}  // namespace talvora
