/*
 * Puts small pieces of UI over village objects: pooled icons, a timed message, a hold bar and a
 * construction timer. It also opens, shows and hides the main display. Icons and messages are
 * handed to the caller as objects, while the bar, the timer and the main display are screens
 * reached through their own classes. Both icon functions share one helper, which wraps the tap
 * action so that the tutorial can take precedence.
 */
#include "client/village/map/Overlays.hpp"

#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/foundation/time/Scheduler.hpp"
#include "client/state/GameState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/home/hud/UIMain.hpp"
#include "client/ui/home/overlays/UIBuildProgressBar.hpp"
#include "client/ui/home/overlays/UIBuildTime.hpp"
#include "client/ui/home/overlays/UIExclamation.hpp"
#include "client/ui/home/overlays/UIVillageText.hpp"
#include "client/village/map/Map.hpp"
#include "client/village/placing/Construct.hpp"

namespace talvora::Village::Overlays {
namespace {

constexpr Vec3 AboveBuilding{0, 18, 0};
constexpr float TextSeconds = 2;

Object* CreateIcon(std::string_view path, std::string_view iconName, Object& parent, Vec3 offset, Action<> onClick) {
  const Vec3 position = GetLinkTopPosition(parent, false) + offset;
  Object* icon = InstancePoolManager::Instance().PopOrInstantiateFromResources(path, true);
  if (!icon) return nullptr;
  icon->setParent(&parent, false);
  // Set after attaching, so the icon ends up at the computed point whatever setParent did to its
  // position.
  icon->setPosition(position);
  // While the tutorial points at another object, the icon ignores taps, because it may cover that object.
  const auto click = [target = Ref(parent.get<EventActionTarget>()), onClick = std::move(onClick)] {
    MyVillageInput& input = *Map::Instance().Input;
    // A parent without an EventActionTarget still gets its taps, even while the tutorial has a
    // target name.
    if (input.TargetName && target && target->Name != *input.TargetName) return input.PassTapToScene();
    onClick();
  };
  // A pooled icon may still have the component from an earlier use, so it is reused and given the
  // new name and action.
  icon->getOrAdd<UIExclamation>().Init(iconName, {NoOwner, click});
  return icon;
}

}  // namespace

void ShowHoldBar(VillageBuilding& building, Action<> onComplete) {
  UIBuildProgressBar& bar = UIBuildProgressBar::Open();
  bar.FollowObject().SetFollowObject(&building.object(), AboveBuilding);
  bar.Init(std::move(onComplete));
}

void HideHoldBar() { UIManager::Instance().DeactivateUI<UIBuildProgressBar>(); }

void ShowUiBuildTime(VillageBuilding& building) {
  Construct& construct = *Map::Instance().Contruct;
  UIBuildTime& timer = UIBuildTime::Open();
  timer.FollowObject().SetFollowObject(&building.object(), GetLinkTopPosition(building.object(), true));
  // Captures the record instead of the building, so the button completes this construction even if
  // the object shows another building by then.
  timer.Init(*building.GameDataBuilding, {construct, [&construct, record = building.GameDataBuilding](int) {
                                            construct.CompleteConstruct(*record);
                                          }});
}

Object* CreateText(std::string_view message, Object& objectFollow, Vec3 offset) {
  Object& layer = UIManager::Instance().LayerRect(Layer::Main).object();
  Object* line = InstanceUtils::SpawnObject("UI/Common/UIVillageText", &layer, false);
  if (!line) return nullptr;
  const auto& text = line->getOrAdd<UIVillageText>();
  text.SetMessage(message);
  text.FollowObject().SetFollowObject(&objectFollow, offset);
  // The lambda holds a raw pointer, so it must not run after the line is gone. That is why the
  // line is also passed as the action's owner.
  Scheduler::CallWaitForSeconds(TextSeconds, {line, [line] { line->destroy(); }});
  return line;
}

Object* CreateIconExclamation(std::string_view iconName, Object& parent, Vec3 offset, Action<> onClick) {
  return CreateIcon(ExclamationPath, iconName, parent, offset, std::move(onClick));
}

Object* CreateIconGuideMini(std::string_view iconName, Object& parent, Vec3 offset, Action<> onClick) {
  return CreateIcon(GuideMiniPath, iconName, parent, offset, std::move(onClick));
}

// For example, "Kitchen(Clone)" gives "Kitchen". Without the suffix, find returns npos and substr
// keeps the whole name.
std::string IconNameOf(const Object& object) { return object.name.substr(0, object.name.find("(Clone)")); }

void OpenMainDisplay() {
  UIMain::Open().SetMode(Game().IsMyVillage() ? UIMain::Mode::MyVillage : UIMain::Mode::MyVillageFriend);
}

bool IsMainDisplayShown() {
  const UIMain* main = UIMain::Shown();
  // Counts as shown if there is no main display at all. ShowMainDisplay and HideMainDisplay do
  // nothing in that case.
  return !main || main->IsShow();
}

void ShowMainDisplay() {
  if (UIMain* main = UIMain::Shown()) main->Show();
}

void HideMainDisplay() {
  if (UIMain* main = UIMain::Shown()) main->Hide();
}

}  // namespace talvora::Village::Overlays
