#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows the latest chat line for a few seconds.
class UIMainChatLine : public Component {
 public:
  void onUpdate() override;

 private:
  Ref<Text> TextMessage;
  Ref<Object> chat_;
  std::optional<std::string> message_;
  std::uint64_t showingTime_ = 0;  // Unix seconds when the message arrived

  DESCRIBE(FIELDS(TextMessage))
};

}  // namespace talvora
