#pragma once

#include "client/protocol/Message.hpp"

namespace talvora {

struct AcceptGuildMemberResponse final : XDR::Message<AcceptGuildMemberResponse, 169778698> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t UserID{};
  XDR_FIELDS(ResultCode, ErrorMessage, UserID)
};

struct AcceptGuildMemberRequest final : XDR::Message<AcceptGuildMemberRequest, 110888122> {
  using Response = AcceptGuildMemberResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

struct ChangeGuildDescriptionResponse final : XDR::Message<ChangeGuildDescriptionResponse, 92332026> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct ChangeGuildDescriptionRequest final : XDR::Message<ChangeGuildDescriptionRequest, 4462042> {
  using Response = ChangeGuildDescriptionResponse;
  std::string Description;
  XDR_FIELDS(Description)
};

struct ChangeGuildMasterResponse final : XDR::Message<ChangeGuildMasterResponse, 144862634> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct ChangeGuildMasterRequest final : XDR::Message<ChangeGuildMasterRequest, 68810362> {
  using Response = ChangeGuildMasterResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

struct ChangeGuildMessageResponse final : XDR::Message<ChangeGuildMessageResponse, 139286682> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct ChangeGuildMessageRequest final : XDR::Message<ChangeGuildMessageRequest, 61611882> {
  using Response = ChangeGuildMessageResponse;
  std::string Message;
  XDR_FIELDS(Message)
};

struct CloseGuildResponse final : XDR::Message<CloseGuildResponse, 121949354> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct CloseGuildRequest final : XDR::Message<CloseGuildRequest, 110529114> {
  using Response = CloseGuildResponse;
  XDR_FIELDS()
};

struct CreateGuildResponse final : XDR::Message<CreateGuildResponse, 86624554> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string CreatedGuildGUID;
  XDR_FIELDS(ResultCode, ErrorMessage, CreatedGuildGUID)
};

struct CreateGuildRequest final : XDR::Message<CreateGuildRequest, 92396602> {
  using Response = CreateGuildResponse;
  std::string Name;
  std::string Description;
  bool Open{};
  XDR_FIELDS(Name, Description, Open)
};

struct DenyGuildApplicationResponse final : XDR::Message<DenyGuildApplicationResponse, 214109978> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t UserID{};
  XDR_FIELDS(ResultCode, ErrorMessage, UserID)
};

struct DenyGuildApplicationRequest final : XDR::Message<DenyGuildApplicationRequest, 207757882> {
  using Response = DenyGuildApplicationResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

struct DismissGuildResponse final : XDR::Message<DismissGuildResponse, 54651466> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct DismissGuildRequest final : XDR::Message<DismissGuildRequest, 43511050> {
  using Response = DismissGuildResponse;
  XDR_FIELDS()
};

struct ExpelGuildMemberResponse final : XDR::Message<ExpelGuildMemberResponse, 253755930> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct ExpelGuildMemberRequest final : XDR::Message<ExpelGuildMemberRequest, 39336202> {
  using Response = ExpelGuildMemberResponse;
  std::int64_t UserID{};
  XDR_FIELDS(UserID)
};

struct JoinGuildResponse final : XDR::Message<JoinGuildResponse, 19715354> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string JoinedGuildGUID;
  XDR_FIELDS(ResultCode, ErrorMessage, JoinedGuildGUID)
};

struct JoinGuildRequest final : XDR::Message<JoinGuildRequest, 105993898> {
  using Response = JoinGuildResponse;
  std::string GuildGUID;
  XDR_FIELDS(GuildGUID)
};

struct LeaveGuildResponse final : XDR::Message<LeaveGuildResponse, 214370714> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct LeaveGuildRequest final : XDR::Message<LeaveGuildRequest, 119435098> {
  using Response = LeaveGuildResponse;
  XDR_FIELDS()
};

struct LevelUpGuildResponse final : XDR::Message<LevelUpGuildResponse, 16366650> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct LevelUpGuildRequest final : XDR::Message<LevelUpGuildRequest, 251656874> {
  using Response = LevelUpGuildResponse;
  XDR_FIELDS()
};

struct OpenGuildResponse final : XDR::Message<OpenGuildResponse, 54487402> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct OpenGuildRequest final : XDR::Message<OpenGuildRequest, 39948266> {
  using Response = OpenGuildResponse;
  XDR_FIELDS()
};

}  // namespace talvora
