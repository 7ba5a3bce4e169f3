#include "client/ui/framework/popups/UIExitPopup.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "engine/app/App.hpp"

namespace talvora {

void UIExitPopup::Show() {
  UIShow show = UIShow::AsPopup();
  show.onComplete = [] {
    if (UIExitPopup* shown = Shown()) shown->isAnimationCompleted_ = true;
  };
  Open(show).isAnimationCompleted_ = false;
}

void UIExitPopup::Hide() {
  if (UIExitPopup* shown = Shown()) shown->Close();
}

void UIExitPopup::OnShown() { TextMessage->setText(TextOf("EXIT_MESSAGE")); }
void UIExitPopup::OnClickConfirm() { App::current().quit(); }

}  // namespace talvora
