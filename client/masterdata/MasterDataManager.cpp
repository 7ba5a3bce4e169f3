#include "client/masterdata/MasterDataManager.hpp"

#include <algorithm>
#include <future>
#include <optional>
#include <set>
#include <utility>

#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/MasterDataCache.hpp"
#include "client/masterdata/MasterTable.hpp"
#include "client/masterdata/checksum/Checksum.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/protocol/Message.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/messages/masterdata/Maps.hpp"
#include "client/protocol/messages/masterdata/Versions.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "engine/app/App.hpp"

namespace talvora {

// Thrown if a request has failed and isn't sent again. Stops the update.
struct MasterDataManager::Failure : std::runtime_error {
  Failure(Error error, std::int32_t code) : std::runtime_error("the server doesn't answer"), error(error), code(code) {}
  Error error;
  std::int32_t code;  // NetworkManager's result code
};

// A table or map layout that is being updated.
struct MasterDataManager::Piece {
  const MasterTable* table;  // null for a map layout
  std::int32_t key;          // identifies the piece in checksums: the ID of the table's list, or the map's id
  std::string cacheName;
  Message response;  // null if missing or outdated
  std::string checksum;

  const XDR::MessageType& ResponseType() const {
    return table ? *table->Response : MapMasterDataResponse::kMessageType;
  }
  std::unique_ptr<XDR::IMessage> MakeRequest() const {
    if (table) return table->MakeRequest();
    auto request = std::make_unique<MapMasterDataRequest>();
    request->MapIndex = key;
    request->Version = "default";
    return request;
  }
  // Stores a response. Returns false if it is for a different table or map layout.
  bool SetResponse(Message message) {
    if (!message || &message->GetMessageType() != &ResponseType()) return false;
    const auto* layout = XDR::As<MapMasterDataResponse>(*message);
    if (layout && layout->MapIndex != key) return false;
    checksum = layout ? ComputeChecksum(layout->Data) : ComputeChecksum(table->ListOf(*message));
    response = std::move(message);
    return true;
  }
  void LoadInto(MasterData& data) {
    if (table)
      table->Load(data, table->ListOf(*response));
    else
      data.SetMapObjectCompositionData(std::move(XDR::As<MapMasterDataResponse>(*response)->Data));
  }
};

namespace {

MasterDataCache OpenCache() {
  App& app = App::current();
  return MasterDataCache(app.files(), app.folders().cache / "MasterData");
}

std::string VersionChecksum(const auto& pieces) {
  std::map<std::int32_t, std::string> checksums;
  for (const auto& piece : pieces) checksums[piece.key] = piece.checksum;
  return ComputeVersionChecksum(checksums);
}

}  // namespace

void MasterDataManager::Init(Completion onComplete) {
  Clear();
  isReady_ = false;
  CurrMasterDataCount = TotalMapDataCount = CurrMapDataCount = 0;
  MasterData::Instance().Init();
  TotalMasterDataCount = 2 * static_cast<std::int32_t>(MasterTables().size());
  start(*this, Run(std::move(onComplete)));
}

void MasterDataManager::Clear() { stopRoutines(*this); }

Routine MasterDataManager::Run(Completion onComplete) {
  std::optional<Failure> failure;
  try {
    co_await LoadTables();
    const std::string tables = VersionChecksum(*pieces_);
    co_await LoadLayouts();
    NetworkManager& network = NetworkManager::Instance();
    network.SetVersionChecksums(tables, VersionChecksum(*pieces_), network.LoadAssetBundleDataVersionChecksum());
  } catch (const Failure& error) {
    failure = error;
  } catch (const std::exception& error) {
    Log::error("loading the master data failed: ", error.what());
    failure = Failure(Error::Exception, 0);
  }
  isReady_ = !failure;
  if (failure) NetworkManager::Instance().OnError(failure->error, failure->code);
  onComplete(isReady_);
}

Routine MasterDataManager::LoadTables() {
  pieces_ = std::make_shared<std::vector<Piece>>();
  Message answer;
  co_await Ask(std::make_shared<QueryMasterDataVersionsRequest>(), answer);
  for (const auto& [name, version] : XDR::As<QueryMasterDataVersionsResponse>(*answer)->MasterDataVersions) {
    if (const MasterTable* table = FindMasterTable(name)) pieces_->push_back({table, table->List->ID, name, {}, {}});
  }
  co_await Fetch(CurrMasterDataCount);
  // Load in the order of MasterTables(), because some rows refer to others: a monster group needs its monsters.
  std::ranges::sort(*pieces_, {}, &Piece::table);
  co_await Load(CurrMasterDataCount);
  // The game can't run without these rows.
  if (!PlayerRows().PlayerSettings() || !VillageRows().MyVillageData())
    throw std::runtime_error("the server has no player settings, or no village");
}

Routine MasterDataManager::LoadLayouts() {
  pieces_ = std::make_shared<std::vector<Piece>>();
  Message answer;
  co_await Ask(std::make_shared<QueryMapDataVersionsRequest>(), answer);
  std::set<std::string> cacheNames;
  for (const auto& [id, version] : XDR::As<QueryMapDataVersionsResponse>(*answer)->MapDataVersions) {
    const auto map = MapRows().GetMap(id);
    const auto dungeon = DungeonRows().GetDungeon(id);
    if (map ? map->GetSort() == MapRow::Sort::Town : !dungeon) continue;
    std::string cacheName = map ? map->GetResourceName() : dungeon->GetResourceName();
    // Layouts with the same scene need different file names.
    if (!cacheNames.insert(cacheName).second) cacheName += "#" + std::to_string(id);
    pieces_->push_back({nullptr, id, std::move(cacheName), {}, {}});
  }
  TotalMapDataCount = 2 * static_cast<std::int32_t>(pieces_->size());
  co_await Fetch(CurrMapDataCount);
  co_await Load(CurrMapDataCount);
}

Routine MasterDataManager::Fetch(std::int32_t& progress) {
  const std::function<void()> readCache = [pieces = pieces_, cache = OpenCache()] {
    for (Piece& piece : *pieces) piece.SetResponse(cache.LoadMessageFromFile(piece.ResponseType(), piece.cacheName));
  };
  co_await WaitForActionAsAsync(readCache);
  co_await Validate(progress);

  constexpr int AtOnce = 10;
  nextDownload_ = 0;
  failedDownload_ = nullptr;
  std::vector<RoutineHandle> downloads;
  for (int i = 0; i < AtOnce; ++i) downloads.push_back(start(*this, Download(progress)));
  for (const RoutineHandle& download : downloads) co_await download;
  if (failedDownload_) std::rethrow_exception(failedDownload_);
}

Routine MasterDataManager::WaitForActionAsAsync(std::function<void()> action) {
  auto work = std::async(App::current().usesThreads() ? std::launch::async : std::launch::deferred, std::move(action));
  while (work.wait_for(std::chrono::seconds(0)) == std::future_status::timeout) co_await nextFrame();
  work.get();
}

Routine MasterDataManager::Validate(std::int32_t& progress) {
  XDR::Map<std::int32_t, std::string> checksums;
  for (const Piece& piece : *pieces_) {
    if (piece.response) checksums.Entries().emplace_back(piece.key, piece.checksum);
  }
  if (checksums.empty()) co_return;

  Message answer;
  std::vector<std::int32_t> stale;
  if (pieces_->front().table) {
    const auto request = std::make_shared<ValidateMasterDataChecksumRequest>();
    request->Checksums = std::move(checksums);
    co_await Ask(request, answer);
    stale = XDR::As<ValidateMasterDataChecksumResponse>(*answer)->InvalidResources;
  } else {
    const auto request = std::make_shared<ValidateMapDataChecksumRequest>();
    request->Checksums = std::move(checksums);
    co_await Ask(request, answer);
    stale = XDR::As<ValidateMapDataChecksumResponse>(*answer)->InvalidMaps;
  }
  for (Piece& piece : *pieces_) {
    if (std::ranges::find(stale, piece.key) != stale.end()) piece.response = nullptr;
    if (piece.response) ++progress;
  }
}

// Downloads the missing tables or layouts, one at a time. Several of these routines run in parallel.
Routine MasterDataManager::Download(std::int32_t& progress) {
  try {
    while (nextDownload_ < pieces_->size() && !failedDownload_) {
      Piece& piece = (*pieces_)[nextDownload_++];
      if (piece.response) continue;
      Message answer;
      co_await Ask(piece.MakeRequest(), answer);
      if (!piece.SetResponse(answer)) throw Failure(Error::ResponseError, 0);
      const std::function<void()> save = [&piece, pieces = pieces_, cache = OpenCache()] {
        cache.SaveMessageToFile(*piece.response, piece.cacheName);
      };
      co_await WaitForActionAsAsync(save);
      ++progress;
    }
  } catch (...) {
    failedDownload_ = std::current_exception();
  }
}

Routine MasterDataManager::Load(std::int32_t& progress) {
  constexpr std::chrono::milliseconds LongestFrame(100);
  const WallClock& clock = App::current().clock();
  auto frameStart = clock.elapsed();
  for (Piece& piece : *pieces_) {
    piece.LoadInto(MasterData::Instance());
    piece.response = nullptr;
    ++progress;
    if (clock.elapsed() - frameStart <= LongestFrame) continue;
    frameStart = clock.elapsed();
    co_await nextFrame();
  }
}

Routine MasterDataManager::Ask(Message request, Message& answer) {
  for (std::int32_t attempt = 1;; ++attempt) {
    const Future<std::pair<std::int32_t, Message>> reply;
    const auto hear = [resolve = reply.resolver()](std::int32_t code, const XDR::IMessage* message) {
      resolve(code, message ? message->Clone() : nullptr);
    };
    NetworkManager::Instance().RequestAsync(request->Clone(), {NoOwner, hear});
    const auto [code, message] = co_await reply;
    answer = message;
    if (NetworkManager::IsResultSuccess(code) && answer) co_return;
    // Don't retry after a timeout, because the player has waited long enough.
    if (attempt >= RetryCount || code == static_cast<std::int32_t>(Error::RequestTimeOut))
      throw Failure(code < 0 ? Error{code} : Error::ResponseError, code);
    co_await forSeconds(RetrySeconds);
  }
}

}  // namespace talvora
