#include "client/protocol/messages/community/GuildMissions.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityGuildMissions() {
  return Register<CompleteGuildMissionResponse, CompleteGuildMissionRequest, GuildDonationResponse,
                  GuildDonationRequest, RefreshGuildMissionProgressResponse, RefreshGuildMissionProgressRequest>();
}

}  // namespace talvora::XDR
