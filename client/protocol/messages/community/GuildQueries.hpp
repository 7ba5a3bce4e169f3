#pragma once

#include "client/protocol/Message.hpp"
#include "client/protocol/messages/records/Guilds.hpp"
#include "client/protocol/messages/records/Players.hpp"

namespace talvora {

struct QueryExistenceOfPendingGuildApplicationResponse final
    : XDR::Message<QueryExistenceOfPendingGuildApplicationResponse, 112596090> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  bool Exist{};
  XDR_FIELDS(ResultCode, ErrorMessage, Exist)
};

struct QueryExistenceOfPendingGuildApplicationRequest final
    : XDR::Message<QueryExistenceOfPendingGuildApplicationRequest, 113498394> {
  using Response = QueryExistenceOfPendingGuildApplicationResponse;
  XDR_FIELDS()
};

struct QueryGuildAppliedMembersResponse final : XDR::Message<QueryGuildAppliedMembersResponse, 41715578> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_UserBrief> AppliedUsers;
  XDR_FIELDS(ResultCode, ErrorMessage, AppliedUsers)
};

struct QueryGuildAppliedMembersRequest final : XDR::Message<QueryGuildAppliedMembersRequest, 136166698> {
  using Response = QueryGuildAppliedMembersResponse;
  XDR_FIELDS()
};

struct QueryGuildInfoResponse final : XDR::Message<QueryGuildInfoResponse, 147106906> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  Proto_GuildInfo GuildInfo;
  XDR_FIELDS(ResultCode, ErrorMessage, GuildInfo)
};

struct QueryGuildInfoRequest final : XDR::Message<QueryGuildInfoRequest, 161446090> {
  using Response = QueryGuildInfoResponse;
  std::string GUID;
  XDR_FIELDS(GUID)
};

struct QueryGuildKeywordSearchResponse final : XDR::Message<QueryGuildKeywordSearchResponse, 65496346> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string Keyword;
  std::vector<Proto_GuildBrief> Guilds;
  XDR_FIELDS(ResultCode, ErrorMessage, Keyword, Guilds)
};

struct QueryGuildKeywordSearchRequest final : XDR::Message<QueryGuildKeywordSearchRequest, 75424394> {
  using Response = QueryGuildKeywordSearchResponse;
  std::string Keyword;
  XDR_FIELDS(Keyword)
};

struct QueryGuildMembersResponse final : XDR::Message<QueryGuildMembersResponse, 151070170> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string GUID;
  std::vector<Proto_UserBrief> GuildMembers;
  XDR_FIELDS(ResultCode, ErrorMessage, GUID, GuildMembers)
};

struct QueryGuildMembersRequest final : XDR::Message<QueryGuildMembersRequest, 265580506> {
  using Response = QueryGuildMembersResponse;
  std::string GUID;
  XDR_FIELDS(GUID)
};

struct QueryGuildNameSearchResponse final : XDR::Message<QueryGuildNameSearchResponse, 39234026> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_GuildBrief> Guilds;
  XDR_FIELDS(ResultCode, ErrorMessage, Guilds)
};

struct QueryGuildNameSearchRequest final : XDR::Message<QueryGuildNameSearchRequest, 240238090> {
  using Response = QueryGuildNameSearchResponse;
  std::string Name;
  XDR_FIELDS(Name)
};

struct QueryGuildsInRankingRangeResponse final : XDR::Message<QueryGuildsInRankingRangeResponse, 199272714> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::int32_t From{};
  std::int32_t To{};
  std::vector<Proto_GuildBrief> Guilds;
  XDR_FIELDS(ResultCode, ErrorMessage, From, To, Guilds)
};

struct QueryGuildsInRankingRangeRequest final : XDR::Message<QueryGuildsInRankingRangeRequest, 24988346> {
  using Response = QueryGuildsInRankingRangeResponse;
  std::int32_t From{};
  std::int32_t To{};
  XDR_FIELDS(From, To)
};

struct QueryJoinableGuildResponse final : XDR::Message<QueryJoinableGuildResponse, 230112314> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::vector<Proto_GuildBrief> Guilds;
  XDR_FIELDS(ResultCode, ErrorMessage, Guilds)
};

struct QueryJoinableGuildRequest final : XDR::Message<QueryJoinableGuildRequest, 129603466> {
  using Response = QueryJoinableGuildResponse;
  XDR_FIELDS()
};

struct QueryJoinedGuildResponse final : XDR::Message<QueryJoinedGuildResponse, 66474858> {
  std::int32_t ResultCode{};
  std::string ErrorMessage;
  std::string GuildID;  // GUID; empty if the player has no guild
  XDR_FIELDS(ResultCode, ErrorMessage, GuildID)
};

struct QueryJoinedGuildRequest final : XDR::Message<QueryJoinedGuildRequest, 81813930> {
  using Response = QueryJoinedGuildResponse;
  XDR_FIELDS()
};

}  // namespace talvora
