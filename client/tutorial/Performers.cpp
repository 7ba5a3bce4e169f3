/*
 * Carries out one script action and tells how far it got. Perform() first looks for the action in
 * the table of masks, and otherwise takes a function from Performers(). These return Failed or
 * Done if there is nothing to wait for. They return UnderWay after handing a completion callback
 * to the dialogue, target, camera, cart or production state that will finish the action. That
 * callback leads back to EventActionManager, which holds the single pending action. Camera actions
 * use the village's camera if there is one, and MapCameraControlManager otherwise.
 */
#include "client/tutorial/Performers.hpp"

#include <algorithm>
#include <functional>
#include <map>

#include "client/carts/Cart.hpp"
#include "client/events/EventActionTarget.hpp"
#include "client/events/GameEventRunner.hpp"
#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/tutorial/EventActionManager.hpp"
#include "client/ui/framework/core/BackButtonManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "client/ui/home/guidance/GuideHands.hpp"
#include "client/ui/home/guidance/UIButtonClickThrough.hpp"
#include "client/ui/home/guidance/UITutorialGuideMessage.hpp"
#include "client/ui/home/guidance/UITutorialPopup.hpp"
#include "client/ui/home/quests/UIDialogue.hpp"
#include "client/ui/training/piggies/UIPiggyTrainingCamp.hpp"
#include "client/village/bushes/BushKeeper.hpp"
#include "client/village/map/Map.hpp"
#include "client/world/stage/MapCameraControlManager.hpp"
#include "engine/app/App.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora::Tutorial {
namespace {

using GameEventSystem::EventAction;
using Call = const GameEventSystem::ActionCall&;
using Shape = UIButtonClickThrough::Shape;
using enum Progress;

// Selects where the search for a target starts: at the UI canvas or at the map's root. Both
// searches end with the player's cart.
enum class Where { OnUI, InWorld };
using enum Where;

// Reads the text without a bounds check. The parameter check in EventActionManager or the caller
// must ensure that it exists.
EventActionTarget* FindTarget(Call call, Where where, std::size_t index = 0) {
  return EventActionManager::FindEventActionTarget(call.Texts[index], where == OnUI);
}

Vec3 ReadPosition(Call call) { return {call.Floats[0], call.Floats[1], call.Floats[2]}; }

// Uses the overload of Callback() without parameters, which closes masks, resets the camera's
// smoothing and reports success.
Action<> MakeCompletionCallback() {
  return {&EventActionManager::Instance(), [] { EventActionManager::Instance().Callback(); }};
}

// Activation works on hidden targets because the search doesn't skip inactive objects.
Progress Activate(Call call, Where where, bool isActive) {
  EventActionTarget* target = FindTarget(call, where);
  if (target) target->object().setActive(isActive);
  return target ? Done : Failed;
}

// The ScrollRect must be on the same object as the target. Its children aren't searched.
Progress EnableScrolling(Call call, bool isEnabled) {
  const EventActionTarget* target = FindTarget(call, OnUI);
  auto* view = target ? target->object().get<ScrollRect>() : nullptr;
  if (view) view->setEnabled(isEnabled);
  return view ? Done : Failed;
}

Progress ShowDialogue(Call call) {
  std::string line = TextOf(call.Texts[0]);
  // Checked before the dialogue opens, so a text that is empty fails at once and the script
  // doesn't wait for a blank dialogue.
  if (line.empty()) return Failed;
  UIDialogue::Open().Init(UIDialogue::Direction{call.Longs[0]}, call.Longs[1], UIDialogue::Face{call.Longs[2]},
                          std::move(line), MakeCompletionCallback(), true);
  return UnderWay;
}

// Completes as soon as the popup is open, without waiting for the player to close it.
Progress ShowTutorialPopup(Call call) {
  UITutorialPopup::Open().Init(UITutorialPopup::Contents{call.Longs[0]});
  return Done;
}

Progress AskForReview(Call) {
  // Counts as done without showing the popup, so the script continues normally.
  if (Game().IsReviewMode) return Done;
  return UIManager::Instance().ActivateUI("UIReviewPopup", {.dim = UIDimType::Full}) ? Done : Failed;
}

// The target of a UI action can also be the player's cart, which has no RectTransform.
GuideTarget MakeGuideTarget(EventActionTarget& target, Where where) {
  // A world target is passed as a plain object even if it has a RectTransform.
  RectTransform* rect = where == OnUI ? rectOf(target.object()) : nullptr;
  return rect ? GuideTarget(*rect) : GuideTarget(target.object());
}

// One kind of mask and the two actions that show it. `AtOnce` completes when the mask is open,
// `OnClick` when the player taps the target.
struct Mask {
  Where Target;
  Shape Hole;
  float Alpha;
  EventAction AtOnce, OnClick;
};

const Mask* FindMask(EventAction action) {
  using enum EventAction;
  using enum Shape;
  // Static, because FindMask() returns a pointer into this table.
  // UIObjectClickThroughRectAlphaWithCallback, for example, matches the fourth row: a rectangle on
  // the UI with alpha 0 that waits for a tap. An action should appear only once, since the first
  // match is used.
  static constexpr Mask Masks[]{
      {OnUI, Circle, 1, UIObjectClickThroughCircle, UIObjectClickThroughCircleWithCallback},
      {OnUI, Rect, 1, UIObjectClickThroughRect, UIObjectClickThroughRectWithCallback},
      {OnUI, Circle, 0, UIObjectClickThroughCircleAlpha, UIObjectClickThroughCircleAlphaWithCallback},
      {OnUI, Rect, 0, UIObjectClickThroughRectAlpha, UIObjectClickThroughRectAlphaWithCallback},
      {InWorld, Circle, 1, WorldObjectClickThroughCircle, WorldObjectClickThroughCircleWithCallback},
      {InWorld, Rect, 1, WorldObjectClickThroughRect, WorldObjectClickThroughRectWithCallback},
      {InWorld, Circle, 0, WorldObjectClickThroughCircleAlpha, WorldObjectClickThroughCircleAlphaWithCallback},
      {InWorld, Rect, 0, WorldObjectClickThroughRectAlpha, WorldObjectClickThroughRectAlphaWithCallback}};
  const Mask* mask =
      std::ranges::find_if(Masks, [action](const Mask& one) { return one.AtOnce == action || one.OnClick == action; });
  return mask == std::end(Masks) ? nullptr : mask;
}

Progress ShowMask(Call call, const Mask& mask) {
  EventActionTarget* target = FindTarget(call, mask.Target);
  RectTransform* rect = target ? rectOf(target->object()) : nullptr;
  // A target on the UI needs a RectTransform, which is dereferenced below. The search can also
  // return the cart, which has none. World targets are passed as objects and don't need one.
  if (!target || (mask.Target == OnUI && !rect)) return Failed;
  // The words are optional. A missing text or an unknown key shows the mask without words instead
  // of failing the action.
  const bool hasWords = call.Texts.size() > 1 && TextManager::Instance().IsTextExist(call.Texts[1]);
  const std::string words = hasWords ? TextOf(call.Texts[1]) : "";
  // World masks need four numbers, passed as two pairs: 1, 2, 3, 4 become {1, 2} and {3, 4}. UI
  // masks take their area from the RectTransform and ignore the numbers.
  if (const auto& numbers = call.Floats; mask.Target == InWorld)
    UIButtonClickThrough::Open().Init(mask.Hole, target->object(), {numbers[0], numbers[1]}, {numbers[2], numbers[3]},
                                      mask.Alpha, words);
  else
    UIButtonClickThrough::Open().Init(mask.Hole, *rect, mask.Alpha, words);
  // Reports success while the mask is still open. EventActionManager::Callback() closes masks only
  // for the `OnClick` actions.
  if (call.Action == mask.AtOnce) return Done;
  target->SetClickCallback(MakeCompletionCallback());
  return UnderWay;
}

// Completes when the hint is shown, not when the player taps.
Progress ShowTapHint(Call call, Where where) {
  EventActionTarget* target = FindTarget(call, where);
  if (target) UIClickMe::Open().Init(MakeGuideTarget(*target, where));
  return target ? Done : Failed;
}

Progress ShowDragHint(Call call, Where where) {
  EventActionTarget *from = FindTarget(call, where), *to = FindTarget(call, where, 1);
  // Both ends must exist before the hint opens, so a failure leaves nothing on the screen.
  if (!from || !to) return Failed;
  UIDragMe::Open().Init(MakeGuideTarget(*from, where), MakeGuideTarget(*to, where));
  return Done;
}

// Uses the same hint as dragging, but with an empty second target and two numbers from the script
// in its place.
Progress ShowSwipeHint(Call call, Where where) {
  EventActionTarget* target = FindTarget(call, where);
  if (target) UIDragMe::Open().Init(MakeGuideTarget(*target, where), {}, {call.Floats[0], call.Floats[1]});
  return target ? Done : Failed;
}

// Null if there is no village map. Callers then use MapCameraControlManager or fail.
Village::CameraController* VillageCamera() {
  const Village::Map* village = Village::Map::FindInstance();
  return village ? village->MapCamera.get() : nullptr;
}

// Always under way, because either camera receives the completion callback and reports when it
// arrives.
Progress LookAt(Vec3 position) {
  if (auto* camera = VillageCamera())
    camera->SetLookAtPosition(position, true, MakeCompletionCallback());
  else
    MapCameraControlManager::Instance().SetTarget(MapCameraControlManager::Target::FreeMove, nullptr, position, Vec3(0),
                                                  MakeCompletionCallback());
  return UnderWay;
}

// The follow distance changes only in the village. Elsewhere this does the same as LookAt(). The
// completion callback belongs to the movement, so it must not be passed a second time here.
Progress ZoomTo(Vec3 position) {
  LookAt(position);
  if (auto* camera = VillageCamera()) camera->SetFollowDistance();
  return UnderWay;
}

Progress FocusOnBuilding(Call call) {
  const Village::Map* village = Village::Map::FindInstance();
  // Null outside the village or if no such building is found. Both cases fail the action without
  // moving the camera.
  const auto* building = village ? village->GetVillageBuilding(BuildingType{call.Longs[0]}) : nullptr;
  return building ? ZoomTo(building->object().position()) : Failed;
}

Progress FocusOnObject(Call call) {
  constexpr float SlowGlide = 0.1f;  // smoothing time in seconds
  const EventActionTarget* target = FindTarget(call, InWorld);
  if (!target) return Failed;
  ZoomTo(target->object().position());
  const std::string& name = call.Texts[0];
  // The first two names must match exactly, while the third may occur anywhere, so
  // "TUTORIAL_ACTION_NPC_2" is slow too. EventActionManager::Callback() restores the default
  // smoothing when the action completes.
  if (name == "TUTORIAL_ACTION_WORLD_BUSH" || name == "TUTORIAL_ACTION_CART" ||
      name.find("TUTORIAL_ACTION_NPC") != name.npos)
    MapCameraControlManager::Instance().CameraMoveSmoothTime = SlowGlide;
  return UnderWay;
}

// The point is chosen with the app's random generator, so the camera may go to a different place
// each time.
Progress FocusOnFreeSpace(Call) {
  const Village::Map* village = Village::Map::FindInstance();
  return village ? ZoomTo(village->Grid().GetLargeBuildPoint(App::current().random())) : Failed;
}

Progress ReturnFocus(Call) {
  auto* camera = VillageCamera();
  if (camera) camera->ReturnFocus(MakeCompletionCallback());
  return camera ? UnderWay : Failed;
}

// Serves both CameraZoomIn and CameraZoomOut. The direction depends only on the distance in the
// script, not on the action.
Progress ZoomCamera(Call call) {
  if (auto* camera = VillageCamera())
    camera->SetDistance(call.Floats[0], true, MakeCompletionCallback());
  else
    MapCameraControlManager::Instance().Zoom(call.Floats[0], MakeCompletionCallback());
  return UnderWay;
}

// The lock belongs to the camera that is in use now, so the unlocking action must run while the
// same camera is in use.
Progress LockCamera(bool isLocked) {
  if (auto* camera = VillageCamera())
    camera->IsLock = isLocked;
  else
    isLocked ? MapCameraControlManager::Instance().Lock() : MapCameraControlManager::Instance().Unlock();
  return Done;
}

Progress LockSavedCameraPosition(bool isKept) {
  auto* camera = VillageCamera();
  if (camera) camera->IsCameraPositionSaveLock = isKept;
  return camera ? Done : Failed;
}

Object& TutorialLayer() { return UIManager::Instance().LayerRect(Layer::Tutorial).object(); }

// `words` is the index in `call.Texts` of the message to show with the effect.
Progress ShowEffect(Call call, std::optional<Vec3> position, std::size_t words) {
  const std::string& name = call.Texts[0];
  if (name.find("..") != name.npos) return Failed;  // prevents path traversal
  Object* effect = AssetManager::Instance().Instantiate("Effect/UIeffect/" + name, false);
  if (!effect) return Failed;
  // RemoveEffect() finds the effect by this name, so it must equal the name in the script.
  effect->name = name;
  UIEffects::Attach(*effect, TutorialLayer());
  if (!position) return Failed;
  // Converts the world position to the layer's coordinates and drops the depth, so that the effect
  // lies in the plane of the layer.
  effect->setLocalPosition(Vec3(Vec2(TutorialLayer().toLocal(*position)), 0));
  // The message needs both a direction and a non-empty text. If either is missing, the effect is
  // shown alone.
  if (!call.Longs.empty() && call.Texts.size() > words && !call.Texts[words].empty())
    UITutorialGuideMessage::Open().Init(UITutorialGuideMessage::Direction{call.Longs[0]}, call.Texts[words]);
  return Done;
}

Progress ShowEffectOnUI(Call call) {
  // The texts are the effect, the target to place it at, and the message. Only the first is
  // guaranteed by the parameter check, so the second is tested here before FindTarget() reads it.
  EventActionTarget* anchor = call.Texts.size() > 1 && !call.Texts[1].empty() ? FindTarget(call, OnUI, 1) : nullptr;
  return ShowEffect(call, anchor ? MakeGuideTarget(*anchor, OnUI).GetPosition() : std::nullopt, 2);
}

Progress ShowEffectAtWorldPosition(Call call) {
  const Camera* camera = Camera::main(World::current());
  // ReadPosition() needs three numbers, and the parameter check doesn't count them for this
  // action.
  if (!camera || call.Floats.size() < 3) return ShowEffect(call, std::nullopt, 1);
  return ShowEffect(call, UIManager::Instance().CameraViewportToWorldPoint(*camera, ReadPosition(call)), 1);
}

// Only removes effects. The tutorial's layer also contains screens.
Progress RemoveEffect(Call call) {
  const auto& shown = TutorialLayer().children();
  // Destroyed objects can still be among the children, so they are skipped. Otherwise a second
  // removal could pick the same object again. Only the first match is destroyed: two effects with
  // the same name take two actions.
  const auto effect = std::ranges::find_if(shown, [&](const Object* one) {
    return one->name == call.Texts[0] && !one->isDestroyed() && !one->get<ScreenBase>();
  });
  if (effect != shown.end()) (*effect)->destroy();
  UIManager::Instance().DeactivateUI<UITutorialGuideMessage>();
  // Also succeeds if there was no such effect, so a script can clean up without knowing what is
  // shown.
  return Done;
}

void KeepBushPromptOpen(bool isKept) {
  // Does nothing outside the village, and the action still succeeds.
  if (Village::Map::FindInstance()) Village::BushKeeper::Instance().IsHideUiUnlockBushLock = isKept;
}

Progress RestrictCartToTutorialArea(bool isHeld) {
  auto& maps = Maps();
  // Both switching the restriction on and switching it off fail in the player's own village.
  if (maps.IsMapMyVillage()) return Failed;
  isHeld ? maps.SetCartMoveOnlyTutorialAreaOn() : maps.SetCartMoveOnlyTutorialAreaOff();
  return Done;
}

Progress WaitForCartToStop(Call) {
  // Checked before the callback is set. Without a cart nothing would ever stop, and the script
  // would wait forever.
  if (Maps().IsMapMyVillage() || !Cart::Instance()) return Failed;
  Cart::Instance()->SetStopCallback(MakeCompletionCallback());
  return UnderWay;
}

Progress HaltCart(Call) {
  if (!Cart::Instance()) return Failed;
  Cart::Instance()->Stop(true);
  return Done;
}

// Completes the action when the job is finished. Scripts always see a failure, because `how` is DoneByTime or
// DoneByGems, but never Success.
Progress WaitForProduction(const std::function<void(Action<std::int32_t>)>& listen) {
  // Uses the overload of Callback() with a parameter, which passes `how` on unchanged and skips
  // the clean-up of masks and camera.
  listen({&EventActionManager::Instance(), [](std::int32_t how) { EventActionManager::Instance().Callback(how); }});
  return UnderWay;
}

using Performer = std::function<Progress(Call)>;

// Wraps an action that completes immediately and always succeeds.
Performer MakeImmediatePerformer(std::function<void(Call)> perform) {
  // Takes ownership of the function, because the result is stored in the map and outlives this
  // call.
  return [perform = std::move(perform)](Call call) {
    perform(call);
    return Done;
  };
}

// Maps actions to their functions. Actions that allow taps only on a target are missing, because ShowMask() handles
// them.
const std::map<EventAction, Performer>& Performers() {
  using enum EventAction;
  static const std::map<EventAction, Performer> performers{
      {UIObjectActivate, [](Call call) { return Activate(call, OnUI, true); }},
      {UIObjectDeactivate, [](Call call) { return Activate(call, OnUI, false); }},
      {WorldObjectActivate, [](Call call) { return Activate(call, InWorld, true); }},
      {WorldObjectDeactivate, [](Call call) { return Activate(call, InWorld, false); }},
      {EnableScrollRect, [](Call call) { return EnableScrolling(call, true); }},
      {DisableScrollRect, [](Call call) { return EnableScrolling(call, false); }},
      {UIDialogue, ShowDialogue},
      {UITutorialPopup, ShowTutorialPopup},
      {UIReviewPopup, AskForReview},
      {UIAchievementAdd, [](Call) { return Done; }},
      {UIObjectClickMe, [](Call call) { return ShowTapHint(call, OnUI); }},
      {UIObjectDragMe, [](Call call) { return ShowDragHint(call, OnUI); }},
      {UIObjectSwipe, [](Call call) { return ShowSwipeHint(call, OnUI); }},
      {WorldObjectClickMe, [](Call call) { return ShowTapHint(call, InWorld); }},
      {WorldObjectDragMe, [](Call call) { return ShowDragHint(call, InWorld); }},
      {WolrdObjectSwipe, [](Call call) { return ShowSwipeHint(call, InWorld); }},
      {CameraFocusOnPosition, [](Call call) { return LookAt(ReadPosition(call)); }},
      {CameraFocusOnBuilding, FocusOnBuilding},
      {CameraFocusOnWorldObject, FocusOnObject},
      {CameraFocusOnSpace, FocusOnFreeSpace},
      {CameraFocusReturn, ReturnFocus},
      {CameraZoomIn, ZoomCamera},
      {CameraZoomOut, ZoomCamera},
      {CameraLock, [](Call) { return LockCamera(true); }},
      {CameraUnlock, [](Call) { return LockCamera(false); }},
      {CameraPositionSaveLock, [](Call) { return LockSavedCameraPosition(true); }},
      {CameraPositionSaveUnlock, [](Call) { return LockSavedCameraPosition(false); }},
      {InstantiateEffectOnUIPosition, ShowEffectOnUI},
      {InstantiateEffectOnWorldPosition, ShowEffectAtWorldPosition},
      {DestroyEffect, RemoveEffect},
      {ClickLock, MakeImmediatePerformer([](Call) {
         // Blocks taps without darkening the screen. EventActionManager::Initialize() removes it
         // too, so it doesn't outlast a reset.
         UIManager::Instance().ShowDimForTutorial(GameEventRunner::Instance().object(), UIDimType::Invisible);
       })},
      {ClickUnlock, MakeImmediatePerformer([](Call) { UIManager::Instance().HideDimForTutorial(); })},
      {BackButtonLock, MakeImmediatePerformer([](Call) { BackButtonManager::Instance().IsBackButtonLock = true; })},
      {BackButtonUnlock, MakeImmediatePerformer([](Call) { BackButtonManager::Instance().IsBackButtonLock = false; })},
      {HideUiUnlockBushLock, MakeImmediatePerformer([](Call) { KeepBushPromptOpen(true); })},
      {HideUiUnlockBushUnlock, MakeImmediatePerformer([](Call) { KeepBushPromptOpen(false); })},
      {MarketPause, MakeImmediatePerformer([](Call) { Markets().Pause(); })},
      {MarketResume, MakeImmediatePerformer([](Call) { Markets().Resume(); })},
      {PlaySoundOnce, MakeImmediatePerformer([](Call call) { SoundManager::Instance().Play(call.Texts[0], false); })},
      {PlaySoundLoop, MakeImmediatePerformer([](Call call) { SoundManager::Instance().Play(call.Texts[0], true); })},
      {StopSound, MakeImmediatePerformer([](Call call) { SoundManager::Instance().Stop(call.Texts[0]); })},
      {CartMoveOnlyTutorialAreaOn, [](Call) { return RestrictCartToTutorialArea(true); }},
      {CartMoveOnlyTutorialAreaOff, [](Call) { return RestrictCartToTutorialArea(false); }},
      {WaitForCartMoveStop, WaitForCartToStop},
      {StopCart, HaltCart},
      {WaitForBuildingConstructComplete,
       [](Call) {
         // Assigns the listener, so a new wait replaces the previous one.
         return WaitForProduction([](auto report) { Buildings().OnWaitForBuildingConstructComplete = report; });
       }},
      {WaitForManufactureComplete,
       [](Call) { return WaitForProduction([](auto report) { Items().SetManufactureCompleteCallback(report); }); }},
      {WaitForSummonBirdComplete,
       [](Call) { return WaitForProduction([](auto report) { Units().SetSummonBirdCompleteCallback(report); }); }},
      {WaitForBabyPiggyGrowUpComplete,
       [](Call) { return WaitForProduction(UIPiggyTrainingCamp::SetBabyPiggyGrowUpCompleteCallback); }},
  };
  return performers;
}

}  // namespace

Progress Perform(Call call) {
  // Masks come first because Performers() has no entries for them. An action that is in neither
  // table fails, so its script gets a report instead of waiting.
  if (const Mask* mask = FindMask(call.Action)) return ShowMask(call, *mask);
  const auto performer = Performers().find(call.Action);
  return performer == Performers().end() ? Failed : performer->second(call);
}

bool WaitsForClick(EventAction action) {
  // Both actions of a mask find the same row, so the comparison is needed:
  // UIObjectClickThroughRectWithCallback gives true, but UIObjectClickThroughRect gives false.
  const Mask* mask = FindMask(action);
  return mask && mask->OnClick == action;
}

}  // namespace talvora::Tutorial
