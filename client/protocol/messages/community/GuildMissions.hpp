#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Guilds.hpp"

namespace talvora {

struct CompleteGuildMissionResponse final : XDR::Message<CompleteGuildMissionResponse, 81180122> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t MissionId{};
  XDR_FIELDS(ResultCode, ErrorMessage, MissionId)
};

struct CompleteGuildMissionRequest final : XDR::Message<CompleteGuildMissionRequest, 191877130> {
  using Response = CompleteGuildMissionResponse;
  std::int32_t MissionId{};
  std::int64_t Time{};  // Unix seconds
  XDR_FIELDS(MissionId, Time)
};

struct GuildDonationResponse final : XDR::Message<GuildDonationResponse, 119510730> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t Amount{};
  std::int64_t Total{};
  XDR_FIELDS(ResultCode, ErrorMessage, Amount, Total)
};

struct GuildDonationRequest final : XDR::Message<GuildDonationRequest, 96582538> {
  using Response = GuildDonationResponse;
  std::int32_t Amount{};
  XDR_FIELDS(Amount)
};

struct RefreshGuildMissionProgressResponse final : XDR::Message<RefreshGuildMissionProgressResponse, 205394906> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_GuildMissionProgress> MissionsInProgress;
  XDR_FIELDS(ResultCode, ErrorMessage, MissionsInProgress)
};

struct RefreshGuildMissionProgressRequest final : XDR::Message<RefreshGuildMissionProgressRequest, 1853322> {
  using Response = RefreshGuildMissionProgressResponse;
  XDR_FIELDS()
};

}  // namespace talvora
