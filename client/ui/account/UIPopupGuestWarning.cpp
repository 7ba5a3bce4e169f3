/*
 * Turns both ways out of the popup into one bool answer, which selects the callback given to Init.
 */
#include "client/ui/account/UIPopupGuestWarning.hpp"

#include <string>

#include "client/foundation/time/Timer.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {

void UIPopupGuestWarning::Init(Action<> onClose, Action<> onLinkAccount) {
  wantsAccount_.SetCallback({NoOwner, [onClose, onLinkAccount](bool wants) { (wants ? onLinkAccount : onClose)(); }});
}

void UIPopupGuestWarning::OnClickOk() {
  if (wantsAccount_.Set(true)) Close();
}

void UIPopupGuestWarning::OnClickCancel() {
  if (!wantsAccount_.Set(false)) return;
  // Only declining stores the time; linking an account leaves the preference as it was. If Set
  // refuses the answer, nothing is stored.
  App::current().preferences().setText(KeyGuestMappingLastTime, std::to_string(Timer::GetUnixTime()));
  Close();
}

}  // namespace talvora
