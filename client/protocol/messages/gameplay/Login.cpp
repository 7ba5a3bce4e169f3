#include "client/protocol/messages/gameplay/Login.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes GameplayLogin() {
  return Register<AccountInfoResponse, AccountInfoRequest, LoginResponse, LoginRequest, NicknameSetUpResponse,
                  NicknameSetUpRequest, SetAdIdResponse, SetAdIdRequest, SetNationResponse, SetNationRequest,
                  SetPushResponse, SetPushRequest, UserLeaveResponse, UserLeaveRequest>();
}

}  // namespace talvora::XDR
