#pragma once

#include <string>

#include "client/foundation/Singleton.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// Changes the player's guild. Call after the server has confirmed the change. Also clears GuildState, because its data
// belongs to the previous guild.
class GuildMembership : public Singleton<GuildMembership> {
 public:
  Signal<> OnChangeGuild;  // raised after the player's state has been updated

  void Join(std::string guid, bool isMaster);
  void Leave();
  void ClearGuild();  // call if the player was expelled, or if the guild was dissolved

  // Stores the name of a lost guild until the player has seen the message about it, even if the game is restarted.
  void StoreLostGuildName(const std::string& guild);
  std::string PopLostGuildName();  // also deletes it; empty if there is none

 private:
  void ClearDataAndNotify();
};

}  // namespace talvora
