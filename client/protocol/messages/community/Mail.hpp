#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Rewards.hpp"

namespace talvora {

struct MailAllReceiveResponse final : XDR::Message<MailAllReceiveResponse, 10852794> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_MailReward> Rewards;
  XDR_FIELDS(ResultCode, ErrorMessage, Rewards)
};

struct MailAllReceiveRequest final : XDR::Message<MailAllReceiveRequest, 104778458> {
  using Response = MailAllReceiveResponse;
  std::uint8_t MailKind{};
  XDR_FIELDS(MailKind)
};

struct MailDataResponse final : XDR::Message<MailDataResponse, 92645786> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_Mail> MailList;
  XDR_FIELDS(ResultCode, ErrorMessage, MailList)
};

struct MailDataRequest final : XDR::Message<MailDataRequest, 100965914> {
  using Response = MailDataResponse;
  std::uint8_t MailKind{};
  XDR_FIELDS(MailKind)
};

struct MailReceiveResponse final : XDR::Message<MailReceiveResponse, 169535370> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_MailReward Reward;
  XDR_FIELDS(ResultCode, ErrorMessage, Reward)
};

struct MailReceiveRequest final : XDR::Message<MailReceiveRequest, 149761226> {
  using Response = MailReceiveResponse;
  std::int32_t MailId{};
  XDR_FIELDS(MailId)
};

struct QueryMailCountResponse final : XDR::Message<QueryMailCountResponse, 47048218> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<std::int32_t> Counts;  // by MailKind, starting with kind 1
  XDR_FIELDS(ResultCode, ErrorMessage, Counts)
};

struct QueryMailCountRequest final : XDR::Message<QueryMailCountRequest, 218457610> {
  using Response = QueryMailCountResponse;
  XDR_FIELDS()
};

}  // namespace talvora
