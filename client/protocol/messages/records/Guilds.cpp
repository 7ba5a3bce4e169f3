/*
 * Lists the guild records of Guilds.hpp for registration, both the wrappers and their elements.
 */
#include "client/protocol/messages/records/Guilds.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes RecordGuilds() {
  return Register<Proto_GuildApplication, Proto_GuildApplications, Proto_GuildBrief, Proto_GuildInfo,
                  Proto_GuildMissionProgress, Proto_GuildMissions, Proto_PurchasedOutposts>();
}

}  // namespace talvora::XDR
