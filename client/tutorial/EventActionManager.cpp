/*
 * Runs one scripted action at a time and reports its result. Action() stores the callback, checks
 * the parameters and hands the call to Tutorial::Perform(), which either finishes at once or
 * leaves the action under way. In the second case, whatever the action waits for calls Callback()
 * later. While an action is pending, the name of its target is also kept in the village's input.
 * The static lookups serve the performers, which find their targets by name.
 */
#include "client/tutorial/EventActionManager.hpp"

#include <algorithm>

#include "client/carts/Cart.hpp"
#include "client/events/EventActionTarget.hpp"
#include "client/masterdata/tables/CartTables.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/tutorial/Performers.hpp"
#include "client/ui/framework/core/BackButtonManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/home/guidance/GuideHands.hpp"
#include "client/ui/home/guidance/UIButtonClickThrough.hpp"
#include "client/village/map/Map.hpp"
#include "client/world/stage/MapCameraControlManager.hpp"
#include "client/world/stage/MapNames.hpp"

namespace talvora {
namespace {

bool HasParameters(const GameEventSystem::ActionCall& call, const GameEventSystem::EventActionKind& kind) {
  // These two actions only require the effect's name. The position is optional.
  using enum GameEventSystem::EventAction;
  // The functions that perform these actions check the remaining texts and numbers themselves.
  if (call.Action == InstantiateEffectOnUIPosition || call.Action == InstantiateEffectOnWorldPosition)
    return !call.Texts.empty() && !call.Texts.front().empty();
  // Texts from the first 'K' on are optional. Without a 'K', find() returns npos, the largest
  // value, so min() makes all texts required. With 'K' at index 1, only the first text must be
  // present and non-empty.
  const std::size_t texts = std::min(kind.Texts.find('K'), kind.Texts.size());
  return call.Longs.size() >= kind.Longs && call.Floats.size() >= kind.Floats && call.Texts.size() >= texts &&
         std::none_of(call.Texts.begin(), call.Texts.begin() + texts, std::mem_fn(&std::string::empty));
}

// Searches depth-first and tests an object before its children, so if a name occurs twice, the
// outer or earlier target wins.
EventActionTarget* FindTargetInTree(const Object& root, const std::string& name) {
  if (auto* target = root.get<EventActionTarget>(); target && target->Name == name) return target;
  for (const Object* child : root.children())
    if (EventActionTarget* target = FindTargetInTree(*child, name)) return target;
  return nullptr;
}

const Object* ModelOfCurrentCart() {
  const CartState::Cart* record = Carts().GetCart();
  if (!record || !World::current().find(MapPaths::Root)) return nullptr;
  // Without a Cart instance, the model is looked up by its object name. A CartFileName of "Wagon"
  // is searched as "Wagon(Clone)".
  if (const Cart* cart = Cart::Instance()) return &cart->object();
  const auto row = CartRows().GetCart(record->CartMasterId);
  return row ? World::current().find(row->CartFileName + "(Clone)") : nullptr;
}

}  // namespace

void EventActionManager::Initialize() {
  eventAction_ = EventAction::None;
  callback_ = nullptr;
  SetTargetName(std::nullopt);
  MapCameraControlManager::Instance().Unlock();
  Maps().SetCartMoveOnlyTutorialAreaOff();
  if (auto* backKey = BackButtonManager::FindInstance()) backKey->IsBackButtonLock = false;
  if (auto* ui = UIManager::FindInstance()) ui->HideDimForTutorial();
}

void EventActionManager::Action(const ActionCall& call, ActionReport callback) {
  eventAction_ = call.Action;
  callback_ = std::move(callback);
  const GameEventSystem::EventActionKind* kind = GameEventSystem::FindEventAction(call.Action);
  if (!kind) return;
  if (!HasParameters(call, *kind)) return Callback(Failure);
  // Must come before Perform(). Completing the action clears the name, so a name set afterwards
  // would outlast the action.
  if (!kind->Texts.empty()) SetTargetName(call.Texts.front());

  const Tutorial::Progress progress = Tutorial::Perform(call);
  if (progress != Tutorial::Progress::UnderWay) Callback(progress == Tutorial::Progress::Done ? Success : Failure);
}

void EventActionManager::Callback(std::int32_t param) {
  SetTargetName(std::nullopt);
  // Emptied before the call, because the callback may start the next action, whose own callback
  // must not be erased. A second completion then finds nothing to report.
  if (const ActionReport callback = std::exchange(callback_, nullptr)) callback(param);
}

void EventActionManager::Callback() {
  if (Tutorial::WaitsForClick(eventAction_)) {
    UIManager::Instance().DeactivateUI<UIButtonClickThrough>();
    UIManager::Instance().DeactivateUI<UIClickMe>();
  }
  // Undoes the slower movement that FocusOnObject() sets for some targets. This must precede the
  // report, which may start another camera action.
  if (eventAction_ == EventAction::CameraFocusOnWorldObject)
    MapCameraControlManager::Instance().CameraMoveSmoothTime = MapCameraControlManager::DefaultSmoothTime;
  Callback(Success);
}

void EventActionManager::SetTargetName(std::optional<std::string> name) {
  eventActionTargetName_ = std::move(name);
  if (const Village::Map* village = Village::Map::FindInstance()) village->Input->TargetName = eventActionTargetName_;
}

EventActionTarget* EventActionManager::FindEventActionTarget(const std::string& name, bool isUI) {
  const UIManager* ui = UIManager::FindInstance();
  // The parent of the main layer is the root, so targets on its sibling layers are found too.
  const Object* canvas = ui ? ui->LayerRect(Layer::Main).object().parent() : nullptr;
  const Object* root = isUI ? canvas : World::current().find(MapPaths::Root);
  return root ? FindEventActionTargetInChildren(*root, name) : nullptr;
}

EventActionTarget* EventActionManager::FindEventActionTargetInChildren(const Object& root, const std::string& name) {
  if (EventActionTarget* target = FindTargetInTree(root, name)) return target;
  const Object* cart = ModelOfCurrentCart();
  return cart ? FindTargetInTree(*cart, name) : nullptr;
}

}  // namespace talvora
