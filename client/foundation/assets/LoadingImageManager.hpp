#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/flow/Routine.hpp"
#include "engine/platform/Files.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// Downloads pictures for the loading screen from the web, and caches them on the device.
class LoadingImageManager : public Component {
 public:
  static constexpr const char* LocalFileName = "loadingImages.json";

  // The address of the JSON list of pictures.
  std::string ListUrl;

  // Downloads the pictures in the list at `ListUrl`, and deletes old ones.
  void StartDownload();
  bool IsComplete() const { return isComplete_; }

  // Returns a random picture, or null if none is loaded yet.
  TexturePtr GetTexture() const;

 private:
  struct ImageItem {
    std::int32_t key = 0;
    std::string img_addr;
    bool operator==(const ImageItem&) const = default;
  };

  static std::optional<std::vector<ImageItem>> ReadList(const std::string& text);
  static Path FileOf(const ImageItem& item);
  Routine Process();

  RoutineHandle process_;
  std::vector<TexturePtr> textures_;
  bool isComplete_ = false;
};

}  // namespace talvora
