#include "client/foundation/assets/WebTextureCache.hpp"

#include "client/foundation/assets/WebPicture.hpp"

namespace talvora {
namespace {

constexpr int Attempts = 4;
// A ranking asks for a hundred at once, whose connections would keep the game's own requests waiting.
constexpr std::size_t DownloadsAtOnce = 4;

}  // namespace

TexturePtr WebTextureCache::GetTexture(std::int64_t memberNo) const {
  const auto url = urlsByMemberNo_.find(memberNo);
  return url == urlsByMemberNo_.end() ? nullptr : GetTexture(url->second);
}

TexturePtr WebTextureCache::GetTexture(const std::string& url) const {
  const auto found = imageCacheByUrl_.find(url);
  return found == imageCacheByUrl_.end() ? nullptr : found->second;
}

void WebTextureCache::LoadTexture(std::int64_t memberNo, const std::string& url) {
  if (memberNo == 0 || url.empty()) return;
  urlsByMemberNo_[memberNo] = url;
  memberNosByUrl_[url] = memberNo;
  start(*this, RequestTexture(url, memberNo));
}

void WebTextureCache::LoadTexture(const std::string& url) {
  if (url.empty()) return;
  const auto member = memberNosByUrl_.find(url);
  start(*this, RequestTexture(url, member == memberNosByUrl_.end() ? 0 : member->second));
}

Routine WebTextureCache::RequestTexture(std::string url, std::int64_t memberNo) {
  for (int attempt = 0; attempt < Attempts && !imageCacheByUrl_.contains(url); ++attempt) {
    while (requestsByUrl_.size() >= DownloadsAtOnce && !requestsByUrl_.contains(url)) co_await nextFrame();
    if (imageCacheByUrl_.contains(url)) break;
    // Loads of the same address share one download.
    if (!requestsByUrl_.contains(url)) requestsByUrl_[url] = WebPicture::Request(url);
    const std::shared_ptr<HttpCall> call = requestsByUrl_[url];
    co_await *call;
    if (const auto request = requestsByUrl_.find(url); request != requestsByUrl_.end() && request->second == call) {
      requestsByUrl_.erase(request);
    }
    if (!call->response().successful()) continue;
    if (!imageCacheByUrl_.contains(url)) {
      if (const TexturePtr texture = WebPicture::Decode(call->response().body)) imageCacheByUrl_[url] = texture;
    }
    break;
  }
  const TexturePtr texture = GetTexture(url);
  if (memberNo != 0)
    OnUpdateMemberNoTexture2D(memberNo, texture);
  else
    OnUpdateUrlTexture2D(url, texture);
}

}  // namespace talvora
