#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct AccountInfoResponse final : XDR::Message<AccountInfoResponse, 227437786> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string NickName;
  std::int32_t Level{};
  std::int32_t Gem{};
  std::int64_t Gold{};
  XDR_FIELDS(ResultCode, ErrorMessage, NickName, Level, Gem, Gold)
};

struct AccountInfoRequest final : XDR::Message<AccountInfoRequest, 145917450> {
  using Response = AccountInfoResponse;
  std::int64_t MemberNo{};
  XDR_FIELDS(MemberNo)
};

struct LoginResponse final : XDR::Message<LoginResponse, 15103770> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string SessionKey;     // GUID; SessionID and SessionKey form the key of the session's cipher
  std::string SessionID;      // GUID; also sent in the header of all later batches
  std::int64_t ServerTime{};  // Unix seconds
  std::string MapDataVersionsChecksum;
  std::string MasterDataVersionsChecksum;
  std::string AssetBundlesChecksum;
  std::string AssetServerRootURL;
  bool IOSTest{};
  XDR_FIELDS(ResultCode, ErrorMessage, SessionKey, SessionID, ServerTime, MapDataVersionsChecksum,
             MasterDataVersionsChecksum, AssetBundlesChecksum, AssetServerRootURL, IOSTest)
};

struct LoginRequest final : XDR::Message<LoginRequest, 185654682> {
  using Response = LoginResponse;
  std::int64_t MemberNo{};  // -1 if not signed in
  std::string Ticket;
  std::string IDP;
  std::string GameNo;
  XDR_FIELDS(MemberNo, Ticket, IDP, GameNo)
};

struct NicknameSetUpResponse final : XDR::Message<NicknameSetUpResponse, 15278442> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Nickname;
  XDR_FIELDS(ResultCode, ErrorMessage, Nickname)
};

struct NicknameSetUpRequest final : XDR::Message<NicknameSetUpRequest, 163573754> {
  using Response = NicknameSetUpResponse;
  std::string Nickname;
  XDR_FIELDS(Nickname)
};

struct SetAdIdResponse final : XDR::Message<SetAdIdResponse, 70282058> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct SetAdIdRequest final : XDR::Message<SetAdIdRequest, 34039226> {
  using Response = SetAdIdResponse;
  std::string adid;
  XDR_FIELDS(adid)
};

struct SetNationResponse final : XDR::Message<SetNationResponse, 226040522> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct SetNationRequest final : XDR::Message<SetNationRequest, 140279194> {
  using Response = SetNationResponse;
  std::string nation;  // KOR, ENG, JPN, TWN or THA
  XDR_FIELDS(nation)
};

struct SetPushResponse final : XDR::Message<SetPushResponse, 36431994> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct SetPushRequest final : XDR::Message<SetPushRequest, 29327914> {
  using Response = SetPushResponse;
  std::int8_t SetStandPush{};  // 1 if enabled
  std::int8_t SetGemPush{};    // 1 if enabled
  XDR_FIELDS(SetStandPush, SetGemPush)
};

struct UserLeaveResponse final : XDR::Message<UserLeaveResponse, 82049802> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t LeaveTime{};
  XDR_FIELDS(ResultCode, ErrorMessage, LeaveTime)
};

struct UserLeaveRequest final : XDR::Message<UserLeaveRequest, 242195642> {
  using Response = UserLeaveResponse;
  XDR_FIELDS()
};

}  // namespace talvora
