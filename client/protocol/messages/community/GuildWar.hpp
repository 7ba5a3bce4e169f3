#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Carts.hpp"

namespace talvora {

struct AssignUserToOutpostResponse final : XDR::Message<AssignUserToOutpostResponse, 60978778> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct AssignUserToOutpostRequest final : XDR::Message<AssignUserToOutpostRequest, 149547914> {
  using Response = AssignUserToOutpostResponse;
  std::int32_t SectorID{};
  std::int32_t LocationID{};
  std::int64_t UserID{};
  XDR_FIELDS(SectorID, LocationID, UserID)
};

struct AttackGuildResponse final : XDR::Message<AttackGuildResponse, 240852202> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct AttackGuildRequest final : XDR::Message<AttackGuildRequest, 177052282> {
  using Response = AttackGuildResponse;
  XDR_FIELDS()
};

struct AttackOutpostResponse final : XDR::Message<AttackOutpostResponse, 163456986> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct AttackOutpostRequest final : XDR::Message<AttackOutpostRequest, 228896186> {
  using Response = AttackOutpostResponse;
  XDR_FIELDS()
};

struct DeployUnitsToOutpostResponse final : XDR::Message<DeployUnitsToOutpostResponse, 80088730> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct DeployUnitsToOutpostRequest final : XDR::Message<DeployUnitsToOutpostRequest, 187966954> {
  using Response = DeployUnitsToOutpostResponse;
  std::vector<Proto_Unit> DeployedUnits;
  XDR_FIELDS(DeployedUnits)
};

struct ParticipateGuildWarResponse final : XDR::Message<ParticipateGuildWarResponse, 80390762> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct ParticipateGuildWarRequest final : XDR::Message<ParticipateGuildWarRequest, 252735722> {
  using Response = ParticipateGuildWarResponse;
  XDR_FIELDS()
};

struct PurchaseOutpostResponse final : XDR::Message<PurchaseOutpostResponse, 110643962> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct PurchaseOutpostRequest final : XDR::Message<PurchaseOutpostRequest, 155389338> {
  using Response = PurchaseOutpostResponse;
  XDR_FIELDS()
};

struct QueryAttackableGuildResponse final : XDR::Message<QueryAttackableGuildResponse, 136993386> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct QueryAttackableGuildRequest final : XDR::Message<QueryAttackableGuildRequest, 66920682> {
  using Response = QueryAttackableGuildResponse;
  XDR_FIELDS()
};

struct RetractUserFromOutpostResponse final : XDR::Message<RetractUserFromOutpostResponse, 199783626> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t SectorID{};
  std::int32_t LocationID{};
  XDR_FIELDS(ResultCode, ErrorMessage, SectorID, LocationID)
};

struct RetractUserFromOutpostRequest final : XDR::Message<RetractUserFromOutpostRequest, 96335434> {
  using Response = RetractUserFromOutpostResponse;
  std::int32_t SectorID{};
  std::int32_t LocationID{};
  XDR_FIELDS(SectorID, LocationID)
};

struct RetreatFromAssignedOutpostResponse final : XDR::Message<RetreatFromAssignedOutpostResponse, 147609562> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct RetreatFromAssignedOutpostRequest final : XDR::Message<RetreatFromAssignedOutpostRequest, 51600826> {
  using Response = RetreatFromAssignedOutpostResponse;
  XDR_FIELDS()
};

}  // namespace talvora
