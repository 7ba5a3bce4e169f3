#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Rewards.hpp"

namespace talvora {

struct ChatBanResponse final : XDR::Message<ChatBanResponse, 34063130> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int64_t BanCompleteTime{};  // Unix seconds
  XDR_FIELDS(ResultCode, ErrorMessage, BanCompleteTime)
};

struct ChatBanRequest final : XDR::Message<ChatBanRequest, 67338282> {
  using Response = ChatBanResponse;
  XDR_FIELDS()
};

struct ChatLoginResponse final : XDR::Message<ChatLoginResponse, 68805562> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct ChatLoginRequest final : XDR::Message<ChatLoginRequest, 88127866> {
  using Response = ChatLoginResponse;
  std::int64_t MemberNo{};
  std::string SessionKey;
  XDR_FIELDS(MemberNo, SessionKey)
};

struct ChatMessage final : XDR::Message<ChatMessage, 41182074> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Channel;
  std::int64_t SenderID{};
  std::string SenderName;
  std::string Message;
  std::int64_t ChatReportBanCompleteTime{};  // Unix seconds; valid only if Message is empty
  XDR_FIELDS(ResultCode, ErrorMessage, Channel, SenderID, SenderName, Message, ChatReportBanCompleteTime)
};

struct ChatReportListResponse final : XDR::Message<ChatReportListResponse, 146410> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_ChatReportUser> users;
  XDR_FIELDS(ResultCode, ErrorMessage, users)
};

struct ChatReportListRequest final : XDR::Message<ChatReportListRequest, 238185434> {
  using Response = ChatReportListResponse;
  XDR_FIELDS()
};

struct ChatReportResponse final : XDR::Message<ChatReportResponse, 22928570> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  XDR_FIELDS(ResultCode, ErrorMessage)
};

struct ChatReportRequest final : XDR::Message<ChatReportRequest, 118144730> {
  using Response = ChatReportResponse;
  std::int64_t reportUserId{};
  std::string message;
  XDR_FIELDS(reportUserId, message)
};

struct ChatServerInfoResponse final : XDR::Message<ChatServerInfoResponse, 132893402> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string info;
  XDR_FIELDS(ResultCode, ErrorMessage, info)
};

struct ChatServerInfoRequest final : XDR::Message<ChatServerInfoRequest, 242217658> {
  using Response = ChatServerInfoResponse;
  std::string channel;
  XDR_FIELDS(channel)
};

struct ChatSubscribeResponse final : XDR::Message<ChatSubscribeResponse, 128943370> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Channel;
  XDR_FIELDS(ResultCode, ErrorMessage, Channel)
};

struct ChatSubscribeRequest final : XDR::Message<ChatSubscribeRequest, 107605754> {
  using Response = ChatSubscribeResponse;
  std::string Channel;
  XDR_FIELDS(Channel)
};

struct SendChatMessage final : XDR::Message<SendChatMessage, 135630602> {
  std::string Channel;
  std::string Message;
  XDR_FIELDS(Channel, Message)
};

}  // namespace talvora
