#include <algorithm>
#include <nlohmann/json.hpp>

#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/assets/BundleHash.hpp"
#include "client/foundation/assets/JsonAsset.hpp"
#include "client/foundation/assets/LoadingFeedback.hpp"
#include "client/foundation/helpers/Utils.hpp"
#include "client/foundation/time/Timer.hpp"
#include "engine/app/App.hpp"
#include "engine/assets/Assets.hpp"
#include "engine/base/Format.hpp"
#include "engine/platform/Http.hpp"
#include "engine/platform/Preferences.hpp"

// The part of AssetManager that updates the bundles on the device from the server.
namespace talvora {
namespace {

constexpr const char* ManifestName = "AssetBundles.json";
constexpr const char* LevelKey = "AdditionalResourceVersion";
constexpr double ProgressTimeout = 20;  // seconds without any progress until a download is cancelled
// One percent more than a megabyte. An update can therefore start even if one percent of the space that it needs is
// missing.
constexpr std::int64_t BytesPerMegabyte = 1034 * 1024;
// Reported if the disk is full or read-only. A download error would tell the player to check the network.
constexpr Error CannotWrite = Error::NotEnoughDiskSpace;

Path GetBundleFolder() { return App::current().folders().data / "AssetBundle"; }
Path GetPartialBundleFolder() { return App::current().folders().cache / "AssetBundle_TMP"; }
// Earlier versions of the game stored their bundles here. Bundles remain in this folder until they change.
Path GetLegacyBundleFolder() { return App::current().folders().cache / "AssetBundle"; }

Path GetLocalManifestFile() { return GetBundleFolder() / ManifestName; }
Path GetServerManifestFile() { return GetPartialBundleFolder() / "AssetBundlesTmp.json"; }

// Returns the path of a complete bundle, or nullopt if it isn't on the device.
std::optional<Path> FindBundleFile(const std::string& name) {
  for (const Path& folder : {GetBundleFolder(), GetLegacyBundleFolder()}) {
    if (App::current().files().exists(folder / name)) return folder / name;
  }
  return std::nullopt;
}

bool IsIntact(const Path& file, const BundleEntry& entry) {
  const bool whole = App::current().files().size(file) == entry.size && BundleHashOfFile(file) == entry.hash;
  if (!whole) Log::warning("the bundle ", entry.name, " doesn't match the manifest");
  return whole;
}

bool IsOnline() { return App::current().network().connected(); }

HttpRequest MakeDownloadRequest(const std::string& url) {
  HttpRequest request;
  request.url = url;
  // Shorter than ProgressTimeout, so that a failed connection is reported as ConnectionTimedOut, not as RequestTimeOut.
  request.connectTimeout = std::chrono::seconds(10);
  request.localFiles = url.starts_with("file://");  // local files are safe, because the address comes from the settings
  return request;
}

Error ToError(const HttpResponse& response) {
  if (response.successful()) return Error::None;
  Log::warning("a download failed with status ", response.status, ": ", response.error);
  if (response.state == HttpState::ConnectionTimedOut) return Error::ConnectionTimedOut;
  if (response.state == HttpState::TimedOut) return Error::RequestTimeOut;
  return Error::DownloadAssetBundleFail;
}

// Deletes a partial download if it belongs to another version of the bundle. The preferences hold the hash of the
// version, with the file's path as key.
void DeleteOtherVersion(const Path& partial, const std::string& hash) {
  Preferences& preferences = App::current().preferences();
  if (preferences.getText(partial.string()) == hash) return;
  App::current().files().remove(partial);
  preferences.setTextAndSave(partial.string(), hash);
}

void RemoveStoredVersion(const Path& partial) {
  App::current().preferences().remove(partial.string());
  App::current().preferences().save();
}

}  // namespace

std::string AssetManager::GetBundleUrl(std::string_view bundleName) const {
  std::string url = server_.address;
  if (server_.versionFolder) url += "/" + Utils::GetVersion();
  url += "/" + std::string(bundleName);
  std::ranges::replace(url, '\\', '/');
  return url;
}

Routine AssetManager::LoadBundleInfo() {
  update_.stop();
  error = Error::None;
  if (!IsOnline()) {
    error = Error::NetworkDisconnected;
    co_return;
  }
  progressFile_ = ManifestName;
  LoadingFeedback::Instance().OnNetworkWait(true);
  // The time in the address keeps proxies from returning an outdated manifest.
  const std::string url = formatText("{0}?{1}", GetBundleUrl(ManifestName), Timer::GetUnixTime());
  const HttpCall call = App::current().http().send(MakeDownloadRequest(url));
  while (call.running() && IsOnline()) co_await nextFrame();
  LoadingFeedback::Instance().OnNetworkWait(false);
  progressFile_.clear();

  if (call.running()) {
    error = Error::NetworkDisconnected;
  } else if (!call.response().successful() || !BundleManifest::Parse(call.response().body)) {
    error = Error::DownloadAssetBundleFail;
  } else if (!App::current().files().write(GetServerManifestFile(), call.response().body)) {
    error = CannotWrite;
  }
}

void AssetManager::LoadBundle(std::function<void()> onComplete) {
  error = Error::None;
  if (!server_.builtInAssets) {
    update_ = start(*this, LoadBundleAsync(std::move(onComplete)));
  } else if (onComplete) {
    onComplete();
  }
}

Routine AssetManager::LoadBundleAsync(std::function<void()> onComplete) {
  isDone = false;
  totalSize_ = receivedSize_ = currentSize_ = 0;
  currentCount = totalCount = 0;
  loading_.clear();

  std::vector<BundleEntry> downloads;
  error = PlanUpdate(downloads);
  for (std::size_t i = 0; i < downloads.size() && error == Error::None; ++i) co_await DownloadBundle(downloads[i]);
  while (!loading_.empty()) {
    RegisterLoadedBundle();
    if (!loading_.empty()) co_await nextFrame();
  }
  if (error == Error::None) App::current().files().remove(GetPartialBundleFolder());
  isDone = true;
  if (onComplete) onComplete();
}

// Compares the device's manifest with the server's. Deletes bundles that the server no longer has, and starts to open
// those that are up to date.
Error AssetManager::PlanUpdate(std::vector<BundleEntry>& downloads) {
  Files& files = App::current().files();
  const auto server = BundleManifest::Parse(files.read(GetServerManifestFile()).value_or(""));
  if (!server) return Error::DownloadAssetBundleFail;
  if (!files.exists(GetLocalManifestFile()) && files.exists(GetLegacyBundleFolder() / ManifestName)) {
    files.move(GetLegacyBundleFolder() / ManifestName, GetLocalManifestFile());
  }
  // Treat a damaged manifest as empty, so that everything is downloaded again.
  local_ = BundleManifest::Parse(files.read(GetLocalManifestFile()).value_or("{}")).value_or(BundleManifest());

  for (const BundleEntry& entry : std::vector(local_.Entries())) {
    if (server->Find(entry.name)) continue;
    for (const Path& folder : {GetBundleFolder(), GetPartialBundleFolder(), GetLegacyBundleFolder()})
      files.remove(folder / entry.name);
    local_.Remove(entry.name);
  }
  std::vector<BundleLoad> kept;
  for (const BundleEntry& entry : server->Entries()) {
    if (entry.level > AdditionalResourceVersion()) continue;
    const BundleEntry* known = local_.Find(entry.name);
    const auto file = FindBundleFile(entry.name);
    if (known && known->hash == entry.hash && file && IsIntact(*file, entry)) {
      kept.push_back({entry.name, nullptr});
      continue;
    }
    local_.Remove(entry.name);
    downloads.push_back(entry);
    totalSize_ += static_cast<std::int64_t>(entry.size);
  }
  totalCount = static_cast<int>(downloads.size());
  if (!SaveLocalManifest()) return CannotWrite;

  const std::uint64_t free = files.freeSpace(GetBundleFolder()).value_or(std::uint64_t(-1)) / (1024 * 1024);
  if (free < static_cast<std::uint64_t>(totalSize_ / BytesPerMegabyte)) return Error::NotEnoughDiskSpace;

  for (BundleLoad& load : kept) load.request = App::current().assets().openBundleAsync(*FindBundleFile(load.name));
  loading_ = std::move(kept);
  return Error::None;
}

Routine AssetManager::DownloadBundle(BundleEntry entry) {
  Files& files = App::current().files();
  const Path partial = GetPartialBundleFolder() / entry.name;
  DeleteOtherVersion(partial, entry.hash);
  if (files.size(partial).value_or(0) > entry.size) files.remove(partial);
  ++currentCount;

  const std::uint64_t present = files.size(partial).value_or(0);
  if (present < entry.size) {
    double lastNews = world().time().patience;
    bool isWritten = true;
    HttpRequest request = MakeDownloadRequest(GetBundleUrl(entry.name));
    request.firstByte = present;
    request.onProgress = [&](std::uint64_t received, std::uint64_t) {
      if (static_cast<std::int64_t>(received) != currentSize_) lastNews = world().time().patience;
      currentSize_ = static_cast<std::int64_t>(received);
    };
    // A server that ignores the requested range sends the whole file. The partial file then gets too long, and the next
    // attempt starts again from the beginning.
    request.onFragment = [&](int, std::string_view bytes) {
      lastNews = world().time().patience;
      isWritten = isWritten && files.append(partial, bytes);
    };
    HttpCall call = App::current().http().send(std::move(request));
    while (call.running()) {
      if (!IsOnline()) error = Error::NetworkDisconnected;
      if (world().time().patience - lastNews > ProgressTimeout) error = Error::RequestTimeOut;
      if (!isWritten) error = CannotWrite;
      if (error != Error::None) break;
      co_await nextFrame();
    }
    if (error == Error::None) error = isWritten ? ToError(call.response()) : CannotWrite;
  }
  if (error == Error::None) error = FinishDownload(entry);
  currentSize_ = 0;
}

Error AssetManager::FinishDownload(const BundleEntry& entry) {
  Files& files = App::current().files();
  const Path partial = GetPartialBundleFolder() / entry.name;
  receivedSize_ += static_cast<std::int64_t>(files.size(partial).value_or(0));
  RemoveStoredVersion(partial);
  if (!IsIntact(partial, entry)) {
    files.remove(partial);
    return Error::DownloadAssetBundleFail;
  }
  if (!files.move(partial, GetBundleFolder() / entry.name)) return CannotWrite;
  files.remove(GetLegacyBundleFolder() / entry.name);
  local_.Set(entry);
  if (!SaveLocalManifest()) return CannotWrite;
  loading_.push_back({entry.name, App::current().assets().openBundleAsync(GetBundleFolder() / entry.name)});
  return Error::None;
}

// Registers one bundle per call, so that the cost is spread over several frames.
void AssetManager::RegisterLoadedBundle() {
  const auto load = std::ranges::find_if(loading_, [](const BundleLoad& waiting) { return waiting.request->isDone(); });
  if (load == loading_.end()) return;
  if (const auto& bundle = load->request->bundle()) {
    const std::string url = GetBundleUrl(load->name);
    std::erase_if(bundles_, [&](const LoadedBundle& loaded) { return loaded.url == url; });
    bundles_.push_back({url, bundle});
  } else {
    error = Error::DownloadAssetBundleFail;
    local_.Remove(load->name);
    SaveLocalManifest();
  }
  loading_.erase(load);
}

bool AssetManager::SaveLocalManifest() const {
  return App::current().files().write(GetLocalManifestFile(), local_.ToText());
}

float AssetManager::progress() const {
  if (totalSize_ <= 0) return 0;
  return static_cast<float>(receivedSize_ + currentSize_) / static_cast<float>(totalSize_);
}

std::int32_t AssetManager::AdditionalResourceVersion() const {
  return static_cast<std::int32_t>(App::current().preferences().getInteger(LevelKey).value_or(0));
}

void AssetManager::SetAdditionalResourceDownload(std::string_view bundleName) {
  const auto levels = LoadJsonAsset("Data/AssetBundlesAdditional");
  const auto level = levels.find(std::string(bundleName));
  if (level == levels.end() || !level->is_number_integer()) {
    Log::error("there is no optional resource ", bundleName);
    return;
  }
  App::current().preferences().setIntegerAndSave(LevelKey, level->get<std::int32_t>());
}

}  // namespace talvora
