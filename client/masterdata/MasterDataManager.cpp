#include "client/masterdata/MasterDataManager.hpp"

#include <algorithm>
#include <future>
#include <optional>
#include <set>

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

// Why a run can't go on.
struct MasterDataManager::Failure : std::runtime_error {
  Failure(Error error, std::int32_t code) : std::runtime_error("the server doesn't answer"), error(error), code(code) {}
  Error error;
  std::int32_t code;  // as the transport gave it
};

struct MasterDataManager::Answer {
  std::int32_t code = 0;
  std::unique_ptr<XDR::IMessage> message;
};

// A table or a layout on its way into MasterData.
struct MasterDataManager::Piece {
  const MasterTable* table;  // null for a layout
  std::int32_t key;          // by which checksums name it: the table's list identifier, or the map's id
  std::string cacheName;
  std::unique_ptr<XDR::IMessage> response;  // null while it is missing or stale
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
  // False, and no change, for what belongs to something else.
  bool Take(std::unique_ptr<XDR::IMessage> message) {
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

struct MasterDataManager::Downloads {
  std::vector<Piece*> pieces;
  Pieces owner;
  std::size_t next = 0;
  std::exception_ptr failure;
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
    const auto tables = std::make_shared<std::vector<Piece>>(), layouts = std::make_shared<std::vector<Piece>>();
    co_await LoadTables(tables);
    co_await LoadLayouts(layouts);
    NetworkManager& network = NetworkManager::Instance();
    network.SetVersionChecksums(VersionChecksum(*tables), VersionChecksum(*layouts),
                                network.LoadAssetBundleDataVersionChecksum());
  } catch (const Failure& error) {
    failure = error;
  } catch (const std::exception& error) {
    Log::error("the master data don't load: ", error.what());
    failure = Failure(Error::Exception, 0);
  }
  isReady_ = !failure;
  if (failure) NetworkManager::Instance().OnError(failure->error, failure->code);
  onComplete(isReady_);
}

Routine MasterDataManager::LoadTables(Pieces tables) {
  const auto answer = std::make_shared<Answer>();
  co_await Ask(std::make_shared<QueryMasterDataVersionsRequest>(), answer);
  const auto& versions = XDR::As<QueryMasterDataVersionsResponse>(*answer->message)->MasterDataVersions;
  for (const auto& [name, version] : versions) {
    if (const MasterTable* table = FindMasterTable(name)) tables->push_back({table, table->List->ID, name, {}, {}});
  }
  co_await Fetch(tables, &CurrMasterDataCount);
  // Groups of monsters look for their monsters, so the order counts.
  std::ranges::sort(*tables, {}, &Piece::table);
  co_await Load(tables, &CurrMasterDataCount);
  // Their single rows are read everywhere.
  if (!PlayerRows().PlayerSettings() || !VillageRows().MyVillageData())
    throw std::runtime_error("the server has no player settings, or no village");
}

Routine MasterDataManager::LoadLayouts(Pieces layouts) {
  const auto answer = std::make_shared<Answer>();
  co_await Ask(std::make_shared<QueryMapDataVersionsRequest>(), answer);
  const auto& versions = XDR::As<QueryMapDataVersionsResponse>(*answer->message)->MapDataVersions;
  std::set<std::string> cacheNames;
  for (const auto& [id, version] : versions) {
    const auto map = MapRows().GetMap(id);
    const auto dungeon = DungeonRows().GetDungeon(id);
    if (map ? map->GetSort() == MapTables::Map::Sort::Town : !dungeon) continue;
    std::string cacheName = map ? map->GetResourceName() : dungeon->GetResourceName();
    // Layouts that share a scene can't share a file.
    if (!cacheNames.insert(cacheName).second) cacheName += "#" + std::to_string(id);
    layouts->push_back({nullptr, id, std::move(cacheName), {}, {}});
  }
  TotalMapDataCount = 2 * static_cast<std::int32_t>(layouts->size());
  co_await Fetch(layouts, &CurrMapDataCount);
  co_await Load(layouts, &CurrMapDataCount);
}

Routine MasterDataManager::Fetch(Pieces pieces, std::int32_t* progress) {
  const std::function<void()> readCache = [pieces, cache = OpenCache()] {
    for (Piece& piece : *pieces) piece.Take(cache.LoadMessageFromFile(piece.ResponseType(), piece.cacheName));
  };
  co_await WaitForActionAsAsync(readCache);
  co_await Validate(pieces, progress);

  const auto downloads = std::make_shared<Downloads>();
  downloads->owner = pieces;
  for (Piece& piece : *pieces) {
    if (!piece.response) downloads->pieces.push_back(&piece);
  }
  constexpr std::size_t AtOnce = 10;
  std::vector<RoutineHandle> running;
  for (std::size_t i = 0; i < std::min(AtOnce, downloads->pieces.size()); ++i) {
    running.push_back(start(*this, Download(downloads, progress)));
  }
  for (const RoutineHandle& download : running) co_await download;
  if (downloads->failure) std::rethrow_exception(downloads->failure);
}

Routine MasterDataManager::WaitForActionAsAsync(std::function<void()> action) {
  auto work = std::async(App::current().usesThreads() ? std::launch::async : std::launch::deferred, std::move(action));
  while (work.wait_for(std::chrono::seconds(0)) == std::future_status::timeout) co_await nextFrame();
  work.get();
}

Routine MasterDataManager::Validate(Pieces pieces, std::int32_t* progress) {
  XDR::Map<std::int32_t, std::string> checksums;
  for (const Piece& piece : *pieces) {
    if (piece.response) checksums.Entries().emplace_back(piece.key, piece.checksum);
  }
  if (checksums.empty()) co_return;

  const auto answer = std::make_shared<Answer>();
  std::vector<std::int32_t> stale;
  if (pieces->front().table) {
    const auto request = std::make_shared<ValidateMasterDataChecksumRequest>();
    request->Checksums = std::move(checksums);
    co_await Ask(request, answer);
    stale = XDR::As<ValidateMasterDataChecksumResponse>(*answer->message)->InvalidResources;
  } else {
    const auto request = std::make_shared<ValidateMapDataChecksumRequest>();
    request->Checksums = std::move(checksums);
    co_await Ask(request, answer);
    stale = XDR::As<ValidateMapDataChecksumResponse>(*answer->message)->InvalidMaps;
  }
  for (Piece& piece : *pieces) {
    if (std::ranges::find(stale, piece.key) != stale.end()) piece.response = nullptr;
    if (piece.response) ++*progress;
  }
}

Routine MasterDataManager::Download(std::shared_ptr<Downloads> downloads, std::int32_t* progress) {
  try {
    while (downloads->next < downloads->pieces.size() && !downloads->failure) {
      Piece& piece = *downloads->pieces[downloads->next++];
      const auto answer = std::make_shared<Answer>();
      co_await Ask(piece.MakeRequest(), answer);
      if (!piece.Take(std::move(answer->message))) throw Failure(Error::ResponseError, 0);
      const std::function<void()> save = [&piece, downloads, cache = OpenCache()] {
        cache.SaveMessageToFile(*piece.response, piece.cacheName);
      };
      co_await WaitForActionAsAsync(save);
      ++*progress;
    }
  } catch (...) {
    downloads->failure = std::current_exception();
  }
}

Routine MasterDataManager::Load(Pieces pieces, std::int32_t* progress) {
  constexpr std::chrono::milliseconds LongestFrame(100);
  const WallClock& clock = App::current().clock();
  auto frameStart = clock.now();
  for (Piece& piece : *pieces) {
    piece.LoadInto(MasterData::Instance());
    piece.response = nullptr;
    ++*progress;
    if (clock.now() - frameStart <= LongestFrame) continue;
    frameStart = clock.now();
    co_await nextFrame();
  }
}

Routine MasterDataManager::Ask(std::shared_ptr<const XDR::IMessage> request, AnswerPtr answer) {
  for (std::int32_t attempt = 1;; ++attempt) {
    const Future<> hasCome;
    const auto hear = [answer, done = hasCome.resolver()](std::int32_t code, XDR::IMessage* message) {
      *answer = {code, message ? message->Clone() : nullptr};
      done();
    };
    NetworkManager::Instance().RequestAsync(request->Clone(), {*this, hear});
    co_await hasCome;
    if (NetworkManager::IsResultSuccess(answer->code) && answer->message) co_return;
    // Who has waited for a silent server hears of it.
    if (attempt >= RetryCount || answer->code == static_cast<std::int32_t>(Error::RequestTimeOut)) break;
    co_await forSeconds(RetrySeconds);
  }
  throw Failure(answer->code < 0 ? Error{answer->code} : Error::ResponseError, answer->code);
}

}  // namespace talvora
