#include "client/protocol/messages/community/GuildWar.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityGuildWar() {
  return Register<AssignUserToOutpostResponse, AssignUserToOutpostRequest, AttackGuildResponse, AttackGuildRequest,
                  AttackOutpostResponse, AttackOutpostRequest, DeployUnitsToOutpostResponse,
                  DeployUnitsToOutpostRequest, ParticipateGuildWarResponse, ParticipateGuildWarRequest,
                  PurchaseOutpostResponse, PurchaseOutpostRequest, QueryAttackableGuildResponse,
                  QueryAttackableGuildRequest, RetractUserFromOutpostResponse, RetractUserFromOutpostRequest,
                  RetreatFromAssignedOutpostResponse, RetreatFromAssignedOutpostRequest>();
}

}  // namespace talvora::XDR
