#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Carts.hpp"

namespace talvora {

struct PiggyGrowUpCompleteResponse final : XDR::Message<PiggyGrowUpCompleteResponse, 21601738> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t Id{};
  std::int32_t PiggyId{};
  std::int16_t Amount{};
  std::int32_t Gem{};
  XDR_FIELDS(ResultCode, ErrorMessage, Id, PiggyId, Amount, Gem)
};

struct PiggyGrowUpCompleteRequest final : XDR::Message<PiggyGrowUpCompleteRequest, 118238074> {
  using Response = PiggyGrowUpCompleteResponse;
  std::int32_t Id{};
  std::int64_t CompleteTime{};
  std::int32_t Gem{};
  XDR_FIELDS(Id, CompleteTime, Gem)
};

struct PiggyGrowUpResponse final : XDR::Message<PiggyGrowUpResponse, 132723306> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_PiggyGrowUp PiggyGrowUp;
  XDR_FIELDS(ResultCode, ErrorMessage, PiggyGrowUp)
};

struct PiggyGrowUpRequest final : XDR::Message<PiggyGrowUpRequest, 67890906> {
  using Response = PiggyGrowUpResponse;
  std::int32_t PiggyId{};
  std::int32_t StartTime{};
  std::uint8_t Type{};
  XDR_FIELDS(PiggyId, StartTime, Type)
};

struct PiggyLevelUpResponse final : XDR::Message<PiggyLevelUpResponse, 81965354> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Piggy Piggy;
  Proto_Piggy Material;
  std::int64_t Gold{};
  XDR_FIELDS(ResultCode, ErrorMessage, Piggy, Material, Gold)
};

struct PiggyLevelUpRequest final : XDR::Message<PiggyLevelUpRequest, 126793626> {
  using Response = PiggyLevelUpResponse;
  std::int32_t PiggyId{};
  std::int32_t MaterialId{};
  XDR_FIELDS(PiggyId, MaterialId)
};

struct PiggySellResponse final : XDR::Message<PiggySellResponse, 266831450> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_PiggySellInfo> Piggies;
  std::int64_t Gold{};
  XDR_FIELDS(ResultCode, ErrorMessage, Piggies, Gold)
};

struct PiggySellRequest final : XDR::Message<PiggySellRequest, 233667530> {
  using Response = PiggySellResponse;
  std::vector<Proto_PiggySellInfo> Piggies;
  XDR_FIELDS(Piggies)
};

}  // namespace talvora
