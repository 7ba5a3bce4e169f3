/*
 * Connects the chat server to the players' saved data and answers the clients' chat requests. The
 * chat server gets three callbacks, which ask about guilds and bans and count messages; each
 * enters the member's own session through RunAs. The request handlers hand out the connection
 * details and write bans and reports to ChatRecord, which the ban callback reads again at every
 * check. The callbacks hold the game server by reference, so it must outlive their use by the chat
 * server.
 */
#include <nlohmann/json.hpp>

#include "client/protocol/messages/community/Chat.hpp"
#include "client/protocol/messages/masterdata/Players.hpp"
#include "peers/chat/ChatServer.hpp"
#include "peers/handlers/Handlers.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/handlers/community/ChatRecord.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/PlayerRecord.hpp"
#include "peers/server/GameServer.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora {
namespace {

struct ChatRules {
  // A report counts for ReportSeconds. A ban because of reports also lasts ReportSeconds, not BanSeconds.
  std::int64_t BanSeconds = 600, ReportSeconds = 86400;
  // Counts different reporters, because ReportedBy has one entry for each of them. Five reports by
  // the same player count as one.
  std::size_t ReportsForBan = 5;
};

// Without a world or the table, the defaults in ChatRules apply.
ChatRules ReadChatRules(const SampleWorld* world) {
  const XDR::IMessage* table = world ? world->table("playersetting") : nullptr;
  if (!table) return {};
  const Master_PlayerSetting& row = XDR::As<Master_PlayerSettings>(*table)->Data.front();
  // The values are assigned by position, so their order must match the order of the fields in
  // ChatRules.
  return {row.ChatBanWaitTime, row.ChatBanResetTime, static_cast<std::size_t>(row.ChatBanReportCount)};
}

// Keeps a report made exactly at `before`. With Now = 100000 and ReportSeconds = 86400, the limit
// is 13600: a report from 13600 stays, and one from 13599 goes.
void RemoveOldReports(std::map<std::int64_t, std::int64_t>& reports, std::int64_t before) {
  std::erase_if(reports, [&](const auto& report) { return report.second < before; });
}

}  // namespace

void AddChatHandlers(GameServer& server, const HandlerContext& context) {
  const ChatRules rules = ReadChatRules(context.World.get());

  context.Chat->SetGuildCheck([&server](std::int64_t member, const std::string& guildId) {
    bool isMember = false;
    server.RunAs(member, [&](Session& session) {
      const Guild* guild = session.SharedState<GuildRegister>().FindByMember(member);
      isMember = guild && guild->Id == guildId;
    });
    return isMember;
  });

  context.Chat->SetBanCheck([&server](std::int64_t member) {
    bool isBanned = false;
    server.RunAs(member, [&](Session& session) {
      const ChatRecord& record = session.State<ChatRecord>();
      // The later of the two bans decides. A ban until 1000 still holds at 999, but no longer at
      // 1000.
      isBanned = std::max(record.BannedUntil, record.BannedByReportsUntil) > session.Now;
    });
    return isBanned;
  });

  context.Chat->SetMessageCounter([&server](std::int64_t member) {
    server.RunAs(member, [](Session& session) { ++session.State<PlayerRecord>().User.ChatCount; });
  });

  server.Handle<ChatServerInfoRequest>(
      [chat = context.Chat](Session& session, const ChatServerInfoRequest& request, ChatServerInfoResponse& answer) {
        // Other channels leave the remembered channel as it was.
        if (ChatServer::IsGeneral(request.channel)) session.State<PlayerRecord>().User.ChatChannel = request.channel;
        const nlohmann::ordered_json info{
            {"ServerAddress", "127.0.0.1"},
            {"ServerDomain", ""},
            {"ServerPort", chat->Port()},
            {"Token", chat->IssueToken(session.MemberId, session.State<Account>().Nickname)}};  // valid for one login
        // The `replace` handler puts a replacement character in place of invalid UTF-8. By
        // default, dump() would throw because of such a nickname.
        answer.info = info.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
      });
  server.Handle<ChatBanRequest>([=](Session& session, const ChatBanRequest&, ChatBanResponse& answer) {
    // Restarts the ban from now instead of adding to a running one. The client gets exactly the
    // time that is stored.
    answer.BanCompleteTime = session.State<ChatRecord>().BannedUntil = session.Now + rules.BanSeconds;
  });
  server.Handle<ChatReportRequest>(
      [=, chat = context.Chat](Session& session, const ChatReportRequest& request, ChatReportResponse&) {
        if (request.reportUserId <= 0 || request.reportUserId == session.MemberId) {
          throw Refusal(NetworkResultCode::INVALID_PARAMETER);
        }
        // Reporting the same player again only renews the time.
        session.State<ChatRecord>().Reported[request.reportUserId] = session.Now;
        ChatRecord& reported = session.StateOf<ChatRecord>(request.reportUserId);
        reported.ReportedBy[session.MemberId] = session.Now;
        // Must come before the count, or expired reports would still help to cause a ban.
        RemoveOldReports(reported.ReportedBy, session.Now - rules.ReportSeconds);
        if (reported.ReportedBy.size() < rules.ReportsForBan) return;
        // Starts the count afresh. Otherwise the next report would exceed the limit at once and
        // prolong the ban.
        reported.ReportedBy.clear();
        reported.BannedByReportsUntil = session.Now + rules.ReportSeconds;
        chat->NotifyReportBan(request.reportUserId, reported.BannedByReportsUntil);
      });
  server.Handle<ChatReportListRequest>(
      [=](Session& session, const ChatReportListRequest&, ChatReportListResponse& answer) {
        ChatRecord& record = session.State<ChatRecord>();
        // Expired entries also disappear from the saved record, not just from the answer.
        RemoveOldReports(record.Reported, session.Now - rules.ReportSeconds);
        for (const auto& [member, time] : record.Reported) {
          Proto_ChatReportUser& user = answer.users.emplace_back();
          user.UserId = member;
          user.ReportedTime = time;
        }
      });
}

}  // namespace talvora
