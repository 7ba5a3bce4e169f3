/*
 * Loads pictures by address and announces them through signals. LoadTexture records each call in
 * the image's list of pending loads; the first one starts Download, later ones just wait.
 * NotifyLoaded then raises one signal per recorded call. The member number only maps to an
 * address, so players with the same address share one texture.
 */
#include "client/foundation/assets/WebTextureCache.hpp"

#include <utility>

#include "client/foundation/assets/WebPicture.hpp"

namespace talvora {
namespace {

constexpr int Attempts = 4;
// A ranking needs a hundred pictures at once. Loading all of them in parallel would delay the game's own requests.
constexpr int DownloadsAtOnce = 4;

}  // namespace

TexturePtr WebTextureCache::GetTexture(std::int64_t memberNo) const {
  const auto url = urlsByMemberNo_.find(memberNo);
  return url == urlsByMemberNo_.end() ? nullptr : GetTexture(url->second);
}

TexturePtr WebTextureCache::GetTexture(const std::string& url) const {
  const auto found = imagesByUrl_.find(url);
  return found == imagesByUrl_.end() ? nullptr : found->second.texture;
}

void WebTextureCache::LoadTexture(std::int64_t memberNo, const std::string& url) {
  if (memberNo == 0 || url.empty()) return;
  urlsByMemberNo_[memberNo] = url;
  imagesByUrl_[url].memberNo = memberNo;
  LoadTexture(url);
}

// Calls with the same address share one download.
void WebTextureCache::LoadTexture(const std::string& url) {
  if (url.empty()) return;
  Image& image = imagesByUrl_[url];
  image.loads.push_back(image.memberNo);
  if (image.texture)
    NotifyLoaded(url);
  else if (image.loads.size() == 1)
    start(*this, Download(url));
}

Routine WebTextureCache::Download(std::string url) {
  bool isLoaded = false;
  // Only failed requests are repeated. A successful response that can't be decoded ends the loop
  // with a null texture.
  for (int attempt = 0; attempt < Attempts && !isLoaded; ++attempt) {
    while (downloads_ == DownloadsAtOnce) co_await nextFrame();
    ++downloads_;
    const auto call = WebPicture::Request(url);
    co_await *call;
    --downloads_;
    isLoaded = call->response().successful();
    if (isLoaded) imagesByUrl_[url].texture = WebPicture::Decode(call->response().body);
  }
  NotifyLoaded(url);
}

void WebTextureCache::NotifyLoaded(const std::string& url) {
  Image& image = imagesByUrl_[url];
  const TexturePtr texture = image.texture;
  // Empties the list before raising signals, so a handler that calls LoadTexture again adds to a
  // fresh list, not the one being iterated.
  for (const std::int64_t memberNo : std::exchange(image.loads, {})) {
    if (memberNo != 0)
      OnUpdateMemberNoTexture2D(memberNo, texture);
    else
      OnUpdateUrlTexture2D(url, texture);
  }
}

}  // namespace talvora
