#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The chat's latest line, for a few seconds.
class UIMainChatLine : public Component {
 public:
  void onUpdate() override;

 private:
  Ref<Text> TextMessage;
  Ref<Object> chat_;
  std::optional<std::string> message_;
  std::uint64_t showingTime_ = 0;  // when that came, in Unix seconds

  DESCRIBE(FIELDS(TextMessage))
};

}  // namespace talvora
