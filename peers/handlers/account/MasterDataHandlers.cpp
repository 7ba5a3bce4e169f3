/*
 * Serves the world's tables, map layouts and notices, and tells clients which of their copies are
 * outdated. During registration each table is paired with the request that downloads it, and the
 * complete answer is serialised once. Version queries return the same version for everything, so
 * it is the checksums from WorldVersions that reveal a difference.
 */
#include <stdexcept>

#include "client/protocol/Fields.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/events/Quests.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/protocol/messages/masterdata/Versions.hpp"
#include "peers/handlers/Handlers.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/handlers/account/WorldVersions.hpp"
#include "peers/server/GameServer.hpp"
#include "pipeline/world/SampleWorld.hpp"
#include "pipeline/world/SourceText.hpp"

namespace talvora {
namespace {

constexpr const char* OnlyVersion = "default";

// Returns the request whose response has a field "Data" of the type `list`.
const XDR::MessageType& FindDownloadRequest(const XDR::MessageType& list) {
  // The pairing follows from the type of the Data field, compared by the address of its type
  // description, and the first match wins. A table that no request downloads stops the
  // registration with an exception.
  for (const XDR::MessageType* type : XDR::AllMessageTypes()) {
    if (!type->Response) continue;
    const MessagePtr answer = type->Response->Create();
    const auto data = XDR::FindField(*answer, "Data");
    if (data && data->Type().Record == &list) return *type;
  }
  throw std::logic_error("no request downloads " + std::string(list.ClassName));
}

void AddDownloadHandler(GameServer& server, const XDR::IMessage& table) {
  const XDR::MessageType& request = FindDownloadRequest(table.GetMessageType());
  const MessagePtr answer = request.Response->Create();
  // A response may lack a Version, but FindDownloadRequest has already proved that Data exists.
  if (auto version = XDR::FindField(*answer, "Version")) version->SetText(OnlyVersion);
  XDR::Writer content, whole;
  table.SaveFields(content);
  XDR::Reader reader(content.Bytes());
  XDR::FindField(*answer, "Data")->Record().LoadFields(reader);
  answer->SaveFields(whole);
  // The handler owns a copy of the bytes, because the writer ends with this function. Each request
  // decodes them with a new reader that starts at the beginning.
  server.RegisterHandler(request, [fields = CopyBytes(whole)](Session&, const XDR::IMessage&, XDR::IMessage& answer) {
    XDR::Reader reader(fields);
    answer.LoadFields(reader);
  });
}

// Returns the keys for which the client's checksum is outdated.
std::vector<std::int32_t> FindOutdatedKeys(const XDR::Map<std::int32_t, std::string>& theirs,
                                           const std::map<std::int32_t, std::string>& ours) {
  std::vector<std::int32_t> stale;
  for (const auto& [key, checksum] : theirs) {
    const auto found = ours.find(key);
    // A key that the server doesn't have counts as outdated too. With theirs {1: a, 2: b, 3: c}
    // and ours {1: a, 2: x}, the result is 2, 3. Keys that only the server has aren't reported.
    if (found == ours.end() || found->second != checksum) stale.push_back(key);
  }
  return stale;
}

}  // namespace

void AddMasterDataHandlers(GameServer& server, const HandlerContext& context) {
  const auto world = context.World;
  // Must be computed from the same world. The default WorldVersions is empty, and with it each key
  // that a client sends would count as outdated.
  const auto versions = context.Versions;
  for (const std::string& name : world->tableNames()) AddDownloadHandler(server, *world->table(name));

  server.Handle<InGameNoticeListRequest>(
      [=](Session& session, const InGameNoticeListRequest&, InGameNoticeListResponse& answer) {
        // Copied first, so that choosing a language changes the answer and not the world.
        answer.Data = world->notices();
        const std::size_t language = session.State<Account>().Language();
        // A notice holds its translations separated by '|' in the order of Account::Nations: for
        // "KOR", Language returns 1, which picks the second part. With too few parts, at() throws.
        for (Master_Notice& notice : answer.Data.Data) notice.Notice = split(notice.Notice, '|').at(language);
      });
  server.Handle<QueryMasterDataVersionsRequest>(
      [=](Session&, const QueryMasterDataVersionsRequest&, QueryMasterDataVersionsResponse& answer) {
        answer.MasterDataVersionsChecksum = versions->TablesChecksum;
        for (const std::string& name : world->tableNames()) answer.MasterDataVersions[name] = OnlyVersion;
      });
  server.Handle<QueryMapDataVersionsRequest>(
      [=](Session&, const QueryMapDataVersionsRequest&, QueryMapDataVersionsResponse& answer) {
        answer.MapDataVersionsChecksum = versions->MapsChecksum;
        for (const int map : world->layoutIds()) answer.MapDataVersions[map] = OnlyVersion;
      });
  server.Handle<GameEventSystem::QueryEventsMasterDataVersionRequest>(
      [](Session&, const auto&, auto& answer) { answer.Version = OnlyVersion; });
  server.Handle<ValidateMasterDataChecksumRequest>(
      [=](Session&, const ValidateMasterDataChecksumRequest& request, ValidateMasterDataChecksumResponse& answer) {
        answer.InvalidResources = FindOutdatedKeys(request.Checksums, versions->Tables);
      });
  server.Handle<ValidateMapDataChecksumRequest>(
      [=](Session&, const ValidateMapDataChecksumRequest& request, ValidateMapDataChecksumResponse& answer) {
        answer.InvalidMaps = FindOutdatedKeys(request.Checksums, versions->Maps);
      });
  server.Handle<MapMasterDataRequest>(
      [=](Session&, const MapMasterDataRequest& request, MapMasterDataResponse& answer) {
        const Master_Map* layout = world->layout(request.MapIndex);
        if (!layout) throw Refusal(NetworkResultCode::MISSING_MASTER_DATA, "no such map layout");
        answer.MapIndex = request.MapIndex;
        answer.Version = OnlyVersion;
        answer.Data = *layout;
      });
}

}  // namespace talvora
