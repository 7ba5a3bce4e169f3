#include "client/protocol/messages/community/GuildMembers.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityGuildMembers() {
  return Register<AcceptGuildMemberResponse, AcceptGuildMemberRequest, ChangeGuildDescriptionResponse,
                  ChangeGuildDescriptionRequest, ChangeGuildMasterResponse, ChangeGuildMasterRequest,
                  ChangeGuildMessageResponse, ChangeGuildMessageRequest, CloseGuildResponse, CloseGuildRequest,
                  CreateGuildResponse, CreateGuildRequest, DenyGuildApplicationResponse, DenyGuildApplicationRequest,
                  DismissGuildResponse, DismissGuildRequest, ExpelGuildMemberResponse, ExpelGuildMemberRequest,
                  JoinGuildResponse, JoinGuildRequest, LeaveGuildResponse, LeaveGuildRequest, LevelUpGuildResponse,
                  LevelUpGuildRequest, OpenGuildResponse, OpenGuildRequest>();
}

}  // namespace talvora::XDR
