#include "client/tools/menu/UIToolsButton.hpp"

#include "client/tools/menu/UITools.hpp"
#include "client/ui/framework/core/BackButtonManager.hpp"
#include "client/ui/framework/core/GameControl.hpp"

namespace talvora {

// In a tool's scene, the back key opens the menu, because there is no village to leave.
void UIToolsButton::OnShown() {
  if (GameControl::Instance().IsStopped())
    BackButtonManager::Instance().Push(Action<>::of<&UIToolsButton::OnClickTools>(this));
}

void UIToolsButton::OnHidden() {
  if (auto* backKey = BackButtonManager::InstanceOrNull())
    backKey->Pop(Action<>::of<&UIToolsButton::OnClickTools>(this));
}

void UIToolsButton::OnClickTools() { UITools::Open(); }

}  // namespace talvora
