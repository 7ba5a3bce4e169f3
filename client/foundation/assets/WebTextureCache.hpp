#pragma once

#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/foundation/SceneSingleton.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// Downloads the players' profile pictures, and caches them in memory.
class WebTextureCache : public SceneSingleton<WebTextureCache> {
 public:
  // Null if the picture isn't loaded.
  TexturePtr GetTexture(std::int64_t memberNo) const;
  TexturePtr GetTexture(const std::string& url) const;

  // Raise one of the signals below when the picture is loaded, or immediately if it is cached. The signal's texture is
  // null if all attempts failed.
  void LoadTexture(std::int64_t memberNo, const std::string& url);
  void LoadTexture(const std::string& url);
  Signal<std::int64_t, TexturePtr> OnUpdateMemberNoTexture2D;
  Signal<const std::string&, TexturePtr> OnUpdateUrlTexture2D;  // for pictures loaded without a memberNo

 private:
  struct Image {
    TexturePtr texture;
    std::int64_t memberNo = 0;        // the last player with this picture, 0 if none
    std::vector<std::int64_t> loads;  // the memberNo of each pending call
  };
  Routine Download(std::string url);
  void NotifyLoaded(const std::string& url);

  std::unordered_map<std::string, Image> imagesByUrl_;
  std::unordered_map<std::int64_t, std::string> urlsByMemberNo_;
  int downloads_ = 0;  // currently running
};

}  // namespace talvora
