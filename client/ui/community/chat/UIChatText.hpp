#pragma once

#include <memory>

#include "client/ui/community/chat/ChatLine.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A line in the chat window. The name of another player is a button.
class UIChatText : public ScreenPart {
 public:
  void Init(std::shared_ptr<const ChatLine> line, Action<const ChatLine&> clickCallback);

 private:
  void OnClickSender() { clickCallback_(*line_); }

  Ref<Text> senderText, chatText;
  std::shared_ptr<const ChatLine> line_;
  Action<const ChatLine&> clickCallback_;

  DESCRIBE(FIELDS(senderText, chatText), OPERATIONS(OnClickSender))
};

}  // namespace talvora
