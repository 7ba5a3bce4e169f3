#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/flow/Routine.hpp"
#include "engine/platform/Files.hpp"
#include "engine/visual/Texture.hpp"

namespace talvora {

// Pictures for the loading screen that are published on the web, and kept on the device.
class LoadingImageManager : public Component {
 public:
  static constexpr const char* LocalFileName = "loadingImages.json";

  // The address of the list.
  std::string ListUrl;

  // Brings the pictures on the device in line with the list.
  void StartDownload();
  bool IsComplete() const { return isComplete_; }

  // One of them at random; none before any is loaded.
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
