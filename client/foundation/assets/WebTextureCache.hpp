#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

class HttpCall;

// The players' profile pictures, each loaded once from the web.
class WebTextureCache : public SceneSingleton<WebTextureCache> {
 public:
  // None for a picture that isn't loaded.
  TexturePtr GetTexture(std::int64_t memberNo) const;
  TexturePtr GetTexture(const std::string& url) const;

  // Each load ends in one signal: at once for a loaded picture, and without a texture after the last failed attempt.
  void LoadTexture(std::int64_t memberNo, const std::string& url);
  void LoadTexture(const std::string& url);
  Signal<std::int64_t, TexturePtr> OnUpdateMemberNoTexture2D;
  Signal<const std::string&, TexturePtr> OnUpdateUrlTexture2D;  // for addresses that belong to no member

 private:
  Routine RequestTexture(std::string url, std::int64_t memberNo);

  std::unordered_map<std::string, std::int64_t> memberNosByUrl_;
  std::unordered_map<std::int64_t, std::string> urlsByMemberNo_;
  std::unordered_map<std::string, TexturePtr> imageCacheByUrl_;
  std::unordered_map<std::string, std::shared_ptr<HttpCall>> requestsByUrl_;
};

}  // namespace talvora
