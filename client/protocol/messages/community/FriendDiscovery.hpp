#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Players.hpp"

namespace talvora {

struct GetFriendRankingInfoResponse final : XDR::Message<GetFriendRankingInfoResponse, 268257418> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t type{};
  std::vector<Proto_UserRankInfo> friendinfos;
  XDR_FIELDS(ResultCode, ErrorMessage, type, friendinfos)
};

struct GetFriendRankingInfoRequest final : XDR::Message<GetFriendRankingInfoRequest, 25130650> {
  using Response = GetFriendRankingInfoResponse;
  XDR_FIELDS()
};

struct QueryFriendKeywordSearchResponse final : XDR::Message<QueryFriendKeywordSearchResponse, 244336154> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Keyword;
  std::vector<Proto_FriendBase> Friends;
  XDR_FIELDS(ResultCode, ErrorMessage, Keyword, Friends)
};

struct QueryFriendKeywordSearchRequest final : XDR::Message<QueryFriendKeywordSearchRequest, 256372426> {
  using Response = QueryFriendKeywordSearchResponse;
  std::string Keyword;
  XDR_FIELDS(Keyword)
};

struct QueryIDPRecommendFriendListResponse final : XDR::Message<QueryIDPRecommendFriendListResponse, 165092058> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_FriendBase> Friends;
  XDR_FIELDS(ResultCode, ErrorMessage, Friends)
};

struct QueryIDPRecommendFriendListRequest final : XDR::Message<QueryIDPRecommendFriendListRequest, 51069898> {
  using Response = QueryIDPRecommendFriendListResponse;
  std::vector<std::int64_t> UserIDs;
  XDR_FIELDS(UserIDs)
};

struct QueryRecommendFriendListResponse final : XDR::Message<QueryRecommendFriendListResponse, 143664314> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_FriendBase> Friends;
  XDR_FIELDS(ResultCode, ErrorMessage, Friends)
};

struct QueryRecommendFriendListRequest final : XDR::Message<QueryRecommendFriendListRequest, 149442298> {
  using Response = QueryRecommendFriendListResponse;
  XDR_FIELDS()
};

struct QueryThanksFriendListResponse final : XDR::Message<QueryThanksFriendListResponse, 76643258> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_ThanksFriend> Friends;
  XDR_FIELDS(ResultCode, ErrorMessage, Friends)
};

struct QueryThanksFriendListRequest final : XDR::Message<QueryThanksFriendListRequest, 244662330> {
  using Response = QueryThanksFriendListResponse;
  XDR_FIELDS()
};

}  // namespace talvora
