#pragma once

#include <cstdint>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// A player's picture. Until it has come from the web, what lies behind it shows.
class UIProfileImage : public ScreenPart {
 public:
  void SetUserId(std::int64_t userId);

 private:
  void OnShown() override;
  void Refresh();

  Ref<Image> Picture;
  std::int64_t userId_ = 0;

  DESCRIBE(FIELDS(Picture))
};

}  // namespace talvora
