/*
 * Fills the question's three texts and stores the caller's callback, which the header's click
 * handlers answer with true or false.
 */
#include "client/ui/framework/popups/UIPopupMessage.hpp"

#include <utility>

namespace talvora {

void UIPopupMessage::Init(std::string_view message, std::string_view textOk, std::string_view textCancel,
                          Action<bool> onClose) {
  answer_.SetCallback(std::move(onClose));
  TextMessage->setText(message);
  TextOk->setText(textOk);
  TextCancel->setText(textCancel);
}

}  // namespace talvora
