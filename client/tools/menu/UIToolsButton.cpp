#include "client/tools/menu/UIToolsButton.hpp"

#include "client/tools/menu/UITools.hpp"
#include "client/ui/framework/core/BackButtonManager.hpp"
#include "client/ui/framework/core/GameControl.hpp"

namespace talvora {

// A scene of the tools has no village to leave: there the back key leads to their list.
void UIToolsButton::OnShown() {
  if (GameControl::Instance().IsStopped())
    BackButtonManager::Instance().Push(Action<>::of<&UIToolsButton::OnClickTools>(this));
}

void UIToolsButton::OnHidden() {
  if (auto* backKey = BackButtonManager::InstanceOrNone())
    backKey->Pop(Action<>::of<&UIToolsButton::OnClickTools>(this));
}

void UIToolsButton::OnClickTools() { UITools::Open(); }

}  // namespace talvora
