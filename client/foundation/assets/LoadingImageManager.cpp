/*
 * Keeps a local set of loading pictures in step with a list on the web. StartDownload runs
 * Process, which requests the list, reuses the cached pictures that are still listed, downloads
 * the new ones, and finally deletes leftover files and saves the list of what it kept. Textures
 * are added one by one, so GetTexture can return a picture before IsComplete is true.
 */
#include "client/foundation/assets/LoadingImageManager.hpp"

#include <algorithm>

#include "client/foundation/assets/WebPicture.hpp"
#include "client/foundation/helpers/RandomUtils.hpp"
#include "engine/app/App.hpp"
#include "engine/json/Json.hpp"

namespace talvora {
namespace {

Path GetPictureFolder() { return App::current().folders().data / "loadingImages"; }

}  // namespace

// Parses a list of pictures. Returns nullopt if the text isn't such a list.
std::optional<std::vector<LoadingImageManager::ImageItem>> LoadingImageManager::ReadList(const std::string& text) {
  const auto json = parseJson(text).value_or(nullptr);
  // An empty array is still a valid list, unlike a missing one. Process relies on this difference.
  if (!json.is_object() || !json.contains("items") || !json["items"].is_array()) return std::nullopt;
  std::vector<ImageItem> items;
  for (const auto& item : json["items"]) {
    // A malformed item is skipped without rejecting the others.
    if (!item.is_object() || !item.contains("key") || !item["key"].is_number_integer()) continue;
    const auto address = item.find("img_addr");
    if (address != item.end() && address->is_string()) items.push_back({item["key"], *address});
  }
  return items;
}

// Builds the file name from the key and a hash of the address, because the file names in the addresses may be invalid
// or not unique.
Path LoadingImageManager::FileOf(const ImageItem& item) {
  return GetPictureFolder() /
         (std::to_string(item.key) + "_" + std::to_string(std::hash<std::string>()(item.img_addr)));
}

void LoadingImageManager::StartDownload() {
  // Stops a run in progress, so that two runs never fill the same textures or write the same
  // files.
  process_.stop();
  process_ = start(*this, Process());
}

TexturePtr LoadingImageManager::GetTexture() const {
  return textures_.empty() ? nullptr : RandomUtils::Random(textures_);
}

Routine LoadingImageManager::Process() {
  Files& files = App::current().files();
  const Path listFile = App::current().folders().data / LocalFileName;
  isComplete_ = false;
  textures_.clear();

  HttpRequest request;
  request.url = ListUrl;
  const HttpCall call = App::current().http().send(std::move(request));
  const auto local = ReadList(files.read(listFile).value_or("")).value_or(std::vector<ImageItem>());
  co_await call;
  // Without a valid web list, the cached pictures all stay eligible, so the game can show them
  // offline. An empty web list drops them all.
  const auto web = call.response().successful() ? ReadList(call.response().body) : std::nullopt;

  std::vector<ImageItem> present;
  for (const ImageItem& item : local) {
    // With A and B cached and B and C on the web, A is dropped here, B is read from its file, and
    // C is downloaded below.
    if (web && std::ranges::find(*web, item) == web->end()) continue;
    if (const TexturePtr texture = WebPicture::Decode(files.read(FileOf(item)).value_or(""))) {
      textures_.push_back(texture);
      present.push_back(item);
    }
  }
  for (const ImageItem& item : web.value_or(std::vector<ImageItem>())) {
    if (item.img_addr.empty() || std::ranges::find(local, item) != local.end()) continue;
    const auto download = WebPicture::Request(item.img_addr);
    co_await *download;
    const TexturePtr texture =
        download->response().successful() ? WebPicture::Decode(download->response().body) : nullptr;
    // A picture that fails to download, decode or save stays out of the saved list, so the next
    // run tries it again.
    if (!texture || !files.write(FileOf(item), download->response().body)) continue;
    textures_.push_back(texture);
    present.push_back(item);
  }

  // Must come after both loops, when the kept items are known. The list file isn't in this folder,
  // so it isn't affected.
  for (const std::string& name : files.list(GetPictureFolder())) {
    const Path file = GetPictureFolder() / name;
    if (std::ranges::find(present, file, FileOf) == present.end()) files.remove(file);
  }
  auto items = nlohmann::ordered_json::array();
  for (const ImageItem& item : present) items.push_back({{"key", item.key}, {"img_addr", item.img_addr}});
  files.write(listFile, nlohmann::ordered_json{{"items", items}}.dump());
  isComplete_ = true;
}

}  // namespace talvora
