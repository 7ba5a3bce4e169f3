#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Players.hpp"

namespace talvora {

struct GetDailyRewardResponse final : XDR::Message<GetDailyRewardResponse, 257222490> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t rank{};
  std::int32_t size{};
  std::vector<Proto_RankRewardInfo> Reward;
  XDR_FIELDS(ResultCode, ErrorMessage, rank, size, Reward)
};

struct GetDailyRewardRequest final : XDR::Message<GetDailyRewardRequest, 170893770> {
  using Response = GetDailyRewardResponse;
  XDR_FIELDS()
};

struct GetEventRankListResponse final : XDR::Message<GetEventRankListResponse, 139064074> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_UserRankInfo> rankinfos;
  std::int32_t size{};
  XDR_FIELDS(ResultCode, ErrorMessage, rankinfos, size)
};

struct GetEventRankListRequest final : XDR::Message<GetEventRankListRequest, 85031290> {
  using Response = GetEventRankListResponse;
  std::int32_t start{};
  std::int32_t count{};
  XDR_FIELDS(start, count)
};

struct GetEventRewardResponse final : XDR::Message<GetEventRewardResponse, 40896218> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t rank{};
  std::int32_t size{};
  std::vector<Proto_RankRewardInfo> Reward;
  XDR_FIELDS(ResultCode, ErrorMessage, rank, size, Reward)
};

struct GetEventRewardRequest final : XDR::Message<GetEventRewardRequest, 222936826> {
  using Response = GetEventRewardResponse;
  std::int32_t periodEventId{};
  std::int32_t rewardIndex{};
  XDR_FIELDS(periodEventId, rewardIndex)
};

struct GetMasterRankListResponse final : XDR::Message<GetMasterRankListResponse, 65634506> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_UserRankInfo> rankinfos;
  XDR_FIELDS(ResultCode, ErrorMessage, rankinfos)
};

struct GetMasterRankListRequest final : XDR::Message<GetMasterRankListRequest, 152957242> {
  using Response = GetMasterRankListResponse;
  std::int32_t start{};  // first rank to return, counted from 1
  std::int32_t count{};
  XDR_FIELDS(start, count)
};

struct GetMasterRewardResponse final : XDR::Message<GetMasterRewardResponse, 151256250> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t rank{};
  std::int32_t size{};
  std::vector<Proto_RankRewardInfo> Reward;
  XDR_FIELDS(ResultCode, ErrorMessage, rank, size, Reward)
};

struct GetMasterRewardRequest final : XDR::Message<GetMasterRewardRequest, 146034042> {
  using Response = GetMasterRewardResponse;
  XDR_FIELDS()
};

struct GetMyEventRankResponse final : XDR::Message<GetMyEventRankResponse, 120324122> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_UserRankInfo rankinfo;
  std::int32_t rank{};
  std::int32_t size{};
  XDR_FIELDS(ResultCode, ErrorMessage, rankinfo, rank, size)
};

struct GetMyEventRankRequest final : XDR::Message<GetMyEventRankRequest, 32219658> {
  using Response = GetMyEventRankResponse;
  XDR_FIELDS()
};

struct GetMyMasterRankResponse final : XDR::Message<GetMyMasterRankResponse, 236182938> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_UserRankInfo rankinfo;
  std::int32_t rank{};
  std::int32_t size{};
  XDR_FIELDS(ResultCode, ErrorMessage, rankinfo, rank, size)
};

struct GetMyMasterRankRequest final : XDR::Message<GetMyMasterRankRequest, 91814218> {
  using Response = GetMyMasterRankResponse;
  XDR_FIELDS()
};

struct GetMyWeeklyRankResponse final : XDR::Message<GetMyWeeklyRankResponse, 136629738> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_UserRankInfo rankinfo;
  std::int32_t rank{};
  std::int32_t size{};
  XDR_FIELDS(ResultCode, ErrorMessage, rankinfo, rank, size)
};

struct GetMyWeeklyRankRequest final : XDR::Message<GetMyWeeklyRankRequest, 211358650> {
  using Response = GetMyWeeklyRankResponse;
  XDR_FIELDS()
};

struct GetWeeklyRankListResponse final : XDR::Message<GetWeeklyRankListResponse, 175612346> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t restTime{};  // end of the week, in Unix seconds
  std::vector<Proto_UserRankInfo> rankinfos;
  XDR_FIELDS(ResultCode, ErrorMessage, restTime, rankinfos)
};

struct GetWeeklyRankListRequest final : XDR::Message<GetWeeklyRankListRequest, 99486666> {
  using Response = GetWeeklyRankListResponse;
  std::int32_t start{};  // first rank to return, counted from 1
  std::int32_t count{};
  XDR_FIELDS(start, count)
};

struct GetWeeklyRewardResponse final : XDR::Message<GetWeeklyRewardResponse, 174309786> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t rank{};
  std::int32_t size{};
  std::vector<Proto_RankRewardInfo> Reward;
  XDR_FIELDS(ResultCode, ErrorMessage, rank, size, Reward)
};

struct GetWeeklyRewardRequest final : XDR::Message<GetWeeklyRewardRequest, 207533210> {
  using Response = GetWeeklyRewardResponse;
  XDR_FIELDS()
};

}  // namespace talvora
