#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Carts.hpp"
#include "client/protocol/messages/records/Rewards.hpp"

namespace talvora {

struct GetNewbieQuestCompleteResponse final : XDR::Message<GetNewbieQuestCompleteResponse, 1603226> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_Cart cart;
  XDR_FIELDS(ResultCode, ErrorMessage, cart)
};

struct GetNewbieQuestCompleteRequest final : XDR::Message<GetNewbieQuestCompleteRequest, 140303098> {
  using Response = GetNewbieQuestCompleteResponse;
  XDR_FIELDS()
};

struct GetNewbieQuestListResponse final : XDR::Message<GetNewbieQuestListResponse, 55239930> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_NewbieQuest> mylist;
  XDR_FIELDS(ResultCode, ErrorMessage, mylist)
};

struct GetNewbieQuestListRequest final : XDR::Message<GetNewbieQuestListRequest, 10950202> {
  using Response = GetNewbieQuestListResponse;
  XDR_FIELDS()
};

struct GetNewbieRewardResponse final : XDR::Message<GetNewbieRewardResponse, 3137898> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_RewardInfo reward;
  XDR_FIELDS(ResultCode, ErrorMessage, reward)
};

struct GetNewbieRewardRequest final : XDR::Message<GetNewbieRewardRequest, 67719418> {
  using Response = GetNewbieRewardResponse;
  std::int16_t day{};
  std::int32_t questId{};
  XDR_FIELDS(day, questId)
};

}  // namespace talvora
