#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/masterdata/Quests.hpp"
#include "client/protocol/messages/records/Rewards.hpp"

namespace talvora {

struct AttendanceResponse final : XDR::Message<AttendanceResponse, 38723178> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t AttendanceCount{};
  std::int32_t LastAttendanceTime{};  // Unix seconds
  std::vector<Proto_RewardInfo> RewardInfos;
  XDR_FIELDS(ResultCode, ErrorMessage, AttendanceCount, LastAttendanceTime, RewardInfos)
};

struct AttendanceRequest final : XDR::Message<AttendanceRequest, 112102890> {
  using Response = AttendanceResponse;
  std::int32_t Time{};  // Unix seconds
  XDR_FIELDS(Time)
};

struct InGameNoticeListResponse final : XDR::Message<InGameNoticeListResponse, 3282458> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Master_Notices Data;
  XDR_FIELDS(ResultCode, ErrorMessage, Data)
};

struct InGameNoticeListRequest final : XDR::Message<InGameNoticeListRequest, 151983210> {
  using Response = InGameNoticeListResponse;
  XDR_FIELDS()
};

struct RewardAddResponse final : XDR::Message<RewardAddResponse, 246373338> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Reward Reward;
  std::vector<Proto_RewardInfo> RewardInfos;
  XDR_FIELDS(ResultCode, ErrorMessage, Reward, RewardInfos)
};

struct RewardAddRequest final : XDR::Message<RewardAddRequest, 14127274> {
  using Response = RewardAddResponse;
  std::int32_t RewardIndex{};
  XDR_FIELDS(RewardIndex)
};

struct RewardListResponse final : XDR::Message<RewardListResponse, 239416250> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_Reward> Rewards;
  XDR_FIELDS(ResultCode, ErrorMessage, Rewards)
};

struct RewardListRequest final : XDR::Message<RewardListRequest, 37206858> {
  using Response = RewardListResponse;
  XDR_FIELDS()
};

}  // namespace talvora
