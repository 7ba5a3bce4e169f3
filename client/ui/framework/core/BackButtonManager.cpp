#include "client/ui/framework/core/BackButtonManager.hpp"

#include <algorithm>

#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/UIExitPopup.hpp"
#include "client/ui/framework/popups/UINetwork.hpp"
#include "client/ui/framework/popups/UINetworkError.hpp"
#include "engine/input/Input.hpp"

namespace talvora {
namespace {

// What the server's answer opens would come to lie over the question.
bool IsScreenToCome() { return UINetwork::Shown() && !UINetworkError::Shown(); }

}  // namespace

void BackButtonManager::Pop(const Action<>& onClick) {
  const auto found = std::find(actions_.begin(), actions_.end(), onClick);
  if (found != actions_.end()) actions_.erase(found);
}

void BackButtonManager::onUpdate() {
  const Input& input = Input::current();
  if (input.touchCount() > 0 || !isActive_ || !input.pressed(Key::Escape)) return;
  const UIExitPopup* popup = UIManager::Instance().FindUI<UIExitPopup>();
  const bool shown = popup && popup->object().isActive();
  std::erase_if(actions_, [](const Action<>& action) { return !action; });
  if (IsBackButtonLock && shown) {
    if (popup->IsAnimationCompleted()) UIExitPopup::Hide();
  } else if (!IsBackButtonLock && !actions_.empty()) {
    const Action<> last = actions_.back();
    last();
  } else if (!shown && !IsScreenToCome()) {
    UIExitPopup::Show();
  }
}

}  // namespace talvora
