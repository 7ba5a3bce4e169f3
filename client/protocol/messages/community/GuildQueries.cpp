#include "client/protocol/messages/community/GuildQueries.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes CommunityGuildQueries() {
  return Register<QueryExistenceOfPendingGuildApplicationResponse, QueryExistenceOfPendingGuildApplicationRequest,
                  QueryGuildAppliedMembersResponse, QueryGuildAppliedMembersRequest, QueryGuildInfoResponse,
                  QueryGuildInfoRequest, QueryGuildKeywordSearchResponse, QueryGuildKeywordSearchRequest,
                  QueryGuildMembersResponse, QueryGuildMembersRequest, QueryGuildNameSearchResponse,
                  QueryGuildNameSearchRequest, QueryGuildsInRankingRangeResponse, QueryGuildsInRankingRangeRequest,
                  QueryJoinableGuildResponse, QueryJoinableGuildRequest, QueryJoinedGuildResponse,
                  QueryJoinedGuildRequest>();
}

}  // namespace talvora::XDR
