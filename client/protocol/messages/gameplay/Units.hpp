#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Carts.hpp"

namespace talvora {

struct UnitBoardingResponse final : XDR::Message<UnitBoardingResponse, 120530490> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int16_t UnitId{};
  XDR_FIELDS(ResultCode, ErrorMessage, UnitId)
};

struct UnitBoardingRequest final : XDR::Message<UnitBoardingRequest, 37698314> {
  using Response = UnitBoardingResponse;
  std::int16_t Cart_Gid{};
  std::int16_t UnitId{};
  XDR_FIELDS(Cart_Gid, UnitId)
};

struct UnitCompleteAddResponse final : XDR::Message<UnitCompleteAddResponse, 139669626> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_UnitComplete UnitComplete;
  XDR_FIELDS(ResultCode, ErrorMessage, UnitComplete)
};

struct UnitCompleteAddRequest final : XDR::Message<UnitCompleteAddRequest, 122997434> {
  using Response = UnitCompleteAddResponse;
  std::int32_t CompleteTime{};
  std::int32_t StartTime{};
  XDR_FIELDS(CompleteTime, StartTime)
};

struct UnitCompleteRemoveResponse final : XDR::Message<UnitCompleteRemoveResponse, 122959898> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_UnitComplete> UnitCompletes;
  XDR_FIELDS(ResultCode, ErrorMessage, UnitCompletes)
};

struct UnitCompleteRemoveRequest final : XDR::Message<UnitCompleteRemoveRequest, 212405210> {
  using Response = UnitCompleteRemoveResponse;
  XDR_FIELDS()
};

struct UnitMakeAddResponse final : XDR::Message<UnitMakeAddResponse, 131343274> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_UnitMake UnitMake;
  std::int64_t Gold{};
  XDR_FIELDS(ResultCode, ErrorMessage, UnitMake, Gold)
};

struct UnitMakeAddRequest final : XDR::Message<UnitMakeAddRequest, 153656682> {
  using Response = UnitMakeAddResponse;
  Proto_UnitMake UnitMake;
  XDR_FIELDS(UnitMake)
};

struct UnitMakeCompleteGemResponse final : XDR::Message<UnitMakeCompleteGemResponse, 129897242> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_UnitMake UnitMake;
  std::int32_t Gem{};
  XDR_FIELDS(ResultCode, ErrorMessage, UnitMake, Gem)
};

struct UnitMakeCompleteGemRequest final : XDR::Message<UnitMakeCompleteGemRequest, 50158970> {
  using Response = UnitMakeCompleteGemResponse;
  std::int32_t CompleteTime{};
  std::int32_t Gem{};
  std::int32_t StartTime{};
  XDR_FIELDS(CompleteTime, Gem, StartTime)
};

struct UnitSkillUpgradeResponse final : XDR::Message<UnitSkillUpgradeResponse, 14141514> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t UnitId{};
  std::int32_t SkillLevel{};
  std::int64_t Gold{};
  XDR_FIELDS(ResultCode, ErrorMessage, UnitId, SkillLevel, Gold)
};

struct UnitSkillUpgradeRequest final : XDR::Message<UnitSkillUpgradeRequest, 183227818> {
  using Response = UnitSkillUpgradeResponse;
  std::int32_t UnitId{};
  XDR_FIELDS(UnitId)
};

struct UnitUpgradeResponse final : XDR::Message<UnitUpgradeResponse, 192952010> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t UnitId{};
  std::int32_t Level{};
  std::int64_t Gold{};
  std::int32_t Gem{};
  XDR_FIELDS(ResultCode, ErrorMessage, UnitId, Level, Gold, Gem)
};

struct UnitUpgradeRequest final : XDR::Message<UnitUpgradeRequest, 41167930> {
  using Response = UnitUpgradeResponse;
  std::int32_t UnitId{};
  XDR_FIELDS(UnitId)
};

}  // namespace talvora
