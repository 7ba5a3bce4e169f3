#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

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
  struct Image {
    TexturePtr texture;
    std::int64_t memberNo = 0;        // whose picture it was last; 0 for nobody's
    std::vector<std::int64_t> loads;  // for whom it is under way
  };
  Routine Download(std::string url);
  void Announce(const std::string& url);

  std::unordered_map<std::string, Image> imagesByUrl_;
  std::unordered_map<std::int64_t, std::string> urlsByMemberNo_;
  int downloads_ = 0;  // under way
};

}  // namespace talvora
