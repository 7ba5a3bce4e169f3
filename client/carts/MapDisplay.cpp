#include "client/carts/MapDisplay.hpp"

#include <utility>

#include "client/carts/UICartDirection.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/home/hud/UIMain.hpp"
#include "client/world/stage/MapCameraControlManager.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {

// Shows an arrow to the cart once it is well off the screen. At the screen's edge, the arrow would flicker.
void MapDisplay::UpdateCartPosition(Vec3 cart) {
  const UIMain* main = UIMain::Find();
  const Camera* camera = Camera::main(World::current());
  if (isSuspended_ || !camera || !main || !main->IsAnimatorInitialized()) return;
  if (MapCameraControlManager::Instance().IsFarFromTarget()) return;
  const Vec3 seen = camera->toViewport(cart);
  const bool hasLeft = seen.x < -0.03f || seen.x > 1.03f || seen.y < -0.15f || seen.y > 1.05f;
  if (UICartDirection::IsInView(seen))
    SetVisiblePart(VisiblePart::Main);
  else if (hasLeft || holder_ == VisiblePart::Nobody)
    SetVisiblePart(VisiblePart::Arrow);
}

void MapDisplay::Suspend() {
  isSuspended_ = true;
  SetVisiblePart(VisiblePart::Nobody);
}

void MapDisplay::SetVisiblePart(VisiblePart holder) {
  if (std::exchange(holder_, holder) == holder) return;
  if (UIMain* main = UIMain::Find()) holder == VisiblePart::Main ? main->Show() : main->Hide();
  if (holder == VisiblePart::Arrow)
    UICartDirection::Open().object().setSiblingIndex(0);  // behind screens that the player has opened
  else
    UIManager::Instance().DeactivateUI<UICartDirection>();
}

}  // namespace talvora
