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

  // Remembers the name of the player's guild, even after a restart. If the player is expelled or the guild is
  // dissolved, a message shows this name.
  void RememberGuildName(const std::string& guild);
  std::string PopLostGuildName();  // also deletes it; empty if there is none

 private:
  void ClearDataAndNotify();
};

}  // namespace talvora
