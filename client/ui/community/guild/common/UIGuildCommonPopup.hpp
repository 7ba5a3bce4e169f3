/*
 * Declares the guild screen's general popup, whose short Init overloads all forward to the first
 * one, so each use sets the callback, both texts and the cancel button anew.
 */
#pragma once

#include "client/ui/community/guild/common/GuildPart.hpp"

namespace talvora {

// Shows a message or a question, with an optional highlighted name above.
class UIGuildCommonPopup : public GuildPopup {
 public:
  void Init(Action<> onClickConfirm, std::string_view messageHighlighted, std::string_view message,
            bool enableCancelButton);
  void Init(Action<> onClickConfirm, std::string_view message, bool enableCancelButton) {
    Init(std::move(onClickConfirm), {}, message, enableCancelButton);
  }
  void Init(std::string_view message, bool enableCancelButton = false) {
    Init(nullptr, {}, message, enableCancelButton);
  }
  // The message must be a std::string, because a literal would convert to bool and select the
  // overload above.
  void Init(std::string_view messageHighlighted, const std::string& message) {
    Init(nullptr, messageHighlighted, message, false);
  }

 private:
  void OnClickBack();

  Ref<Text> MessageHighlighted, Message;
  Ref<Object> ButtonCancel;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(MessageHighlighted, Message, ButtonCancel), OPERATIONS(OnClickBack))
};

}  // namespace talvora
