/*
 * Builds the UI canvas with one layer object per entry of GameLayers::Screens, and keeps a table,
 * screens_, with at most one live instance per screen type. Calls that take a name first turn it
 * into a type and then share the code of the calls that take a type. Showing a screen finishes its
 * closing animation, finds or creates the instance, updates its event targets, activates it, and
 * then starts the dim and the entrance animation. Closing animations can remove a screen, so the
 * code looks instances up again after finishing one. onCreated must have filled layers_ before
 * anything calls LayerRect.
 */
#include "client/ui/framework/core/UIManager.hpp"

#include <algorithm>
#include <limits>
#include <unordered_set>

#include "client/events/EventActionTarget.hpp"
#include "client/foundation/GameLayers.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/PlainScreen.hpp"
#include "client/ui/framework/core/UIDim.hpp"
#include "client/ui/framework/popups/UICommonMessage.hpp"
#include "client/ui/framework/popups/UINetwork.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "client/ui/framework/widgets/UIToolTip.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/MakeRect.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

// The names of templates that LogUnboundFields skips.
struct CheckedTemplates {
  std::unordered_set<std::string> names;
};

}  // namespace

// A type that is in TypeTable but has no screen registration also gives null. Callers such as
// AddUIObjectAsChild rely on this when they dereference FindRegistration for the result.
const TypeData* UIManager::FindScreenType(std::string_view uiName) {
  const TypeData* type = TypeTable::find(uiName);
  return type && ScreenBase::FindRegistration(*type) ? type : nullptr;
}

void UIManager::onCreated() {
  SceneSingleton::onCreated();
  // The base class may have destroyed this object. Stop here, so that no canvas is created for it
  // and kept across scenes.
  if (object().isDestroyed()) return;
  Object& canvas = world().create("UICanvas");
  world().keepAcrossScenes(canvas);
  canvas.layer = Layers::UI;
  canvas_ = &canvas.add<Canvas>().rect();
  // LayerRect uses the Layer value as an index into layers_, so the names in GameLayers::Screens
  // must be in the same order as the enumerators of Layer.
  for (const char* name : GameLayers::Screens) {
    // The suffix distinguishes layers from screens with the same name.
    RectTransform& layer = makeRect(canvas, std::string(name) + "Layer");
    layer.stretch();
    layer.object().layer = Layers::number(name);
    layers_.push_back(&layer);
  }
  PlayerRecords().OnLevelUp.Add({this, [this](std::int32_t) { UpdateActiveUIEventActionTargets(); }});
}

void UIManager::MoveToFront(Object& object) { object.setSiblingIndex(std::numeric_limits<int>::max()); }

// Turns the object's layer number into a Layer by its distance from FirstScreen: FirstScreen + 2
// gives the Layer with value 2. Numbers below FirstScreen or past the last screen layer count as
// Main.
UIManager::Layer UIManager::LayerOf(const Object& object) {
  const int number = object.layer - GameLayers::FirstScreen;
  return number >= 0 && number < static_cast<int>(std::size(GameLayers::Screens)) ? static_cast<Layer>(number)
                                                                                  : Layer::Main;
}

// An entry can outlive its object if the object is destroyed without RemoveUIObject. Such an entry
// counts as absent here, so RegisterUIObject can overwrite it with a new instance.
const UIManager::Entry* UIManager::Find(const TypeData& type) const {
  const auto found = screens_.find(&type);
  return found != screens_.end() && found->second.component ? &found->second : nullptr;
}

Component* UIManager::FindUI(const TypeData& type) const {
  const Entry* screen = Find(type);
  return screen ? screen->component.get() : nullptr;
}

Object* UIManager::FindUI(std::string_view uiName) const {
  const TypeData* type = FindScreenType(uiName);
  const Component* screen = type ? FindUI(*type) : nullptr;
  return screen ? &screen->object() : nullptr;
}

bool UIManager::IsUiActive(const TypeData& type) const {
  const Component* screen = FindUI(type);
  return screen && screen->object().isActive();
}

bool UIManager::IsUiActive(std::string_view uiName) const {
  const Object* screen = FindUI(uiName);
  return screen && screen->isActive();
}

// Returns a separate list, so callers can remove screens while they loop over it. It may include
// types whose object is already gone.
std::vector<const TypeData*> UIManager::ScreensInOrder() const {
  std::vector<const TypeData*> types;
  for (const auto& [type, screen] : screens_) types.push_back(type);
  std::ranges::sort(types, {}, [this](const TypeData* type) { return screens_.at(type).order; });
  return types;
}

bool UIManager::CheckUILoaded(std::string_view bundle) const {
  return std::ranges::any_of(
      screens_, [&](const auto& entry) { return entry.second.component && entry.second.bundle == bundle; });
}

// Unlike the loops over ScreenLayers, this also searches the World layer. If several children have
// the name, the first in this order of layers wins.
Object* UIManager::FindObjectInCanvas(std::string_view name) const {
  using enum Layer;
  for (const Layer layer : {Main, World, Sub, Popup, Tutorial, Loading, Debug}) {
    for (Object* child : LayerRect(layer).object().children()) {
      if (child->name == name) return child;
    }
  }
  return nullptr;
}

bool UIManager::RegisterUIObject(const TypeData& type, Object& screen, std::string_view bundle) {
  const auto& components = screen.components();
  // Compares the exact type, so a component of a derived class doesn't match.
  const auto component = std::ranges::find_if(components, [&](const auto& one) { return &one->type() == &type; });
  if (component == components.end() || Find(type)) return false;
  // The targets are collected once, at registration. Later updates go through this list and don't
  // search the screen again.
  const auto targets = screen.getAllInChildren<EventActionTarget>(true);
  screens_[&type] = {component->get(), std::string(bundle), ++lastOrder_, {targets.begin(), targets.end()}};
  return true;
}

bool UIManager::AddUIObjectAsChild(Object& screen, std::string_view bundle) {
  if (IsDeveloperDisplay(screen.name)) return false;
  const TypeData* type = FindScreenType(screen.name);
  if (!type || !RegisterUIObject(*type, screen, bundle)) {
    Log::warning("can't add ", screen.name, " from ", bundle, ": it isn't a screen, or is loaded already");
    screen.destroy();
    return false;
  }
  // If the template doesn't set a layer, use the type's default.
  if (screen.layer < GameLayers::FirstScreen)
    screen.layer = LayerRect(ScreenBase::FindRegistration(*type)->layer).object().layer;
  // The parent follows from the object's own layer number, so a template that sets one overrides
  // the layer with which its type was registered.
  screen.setParent(&LayerRect(LayerOf(screen)).object(), false);
  return true;
}

void UIManager::SetActiveInFront(Object& screen, bool isActive) {
  motions_.FinishClosing(screen);
  screen.setActive(isActive);
  MoveToFront(screen);
}

Component* UIManager::InstantiateUI(const TypeData& type, bool isActive, std::string_view path) {
  if (const Component* screen = FindUI(type)) motions_.FinishClosing(screen->object());  // this may remove the screen
  if (Component* screen = FindUI(type)) {
    SetActiveInFront(screen->object(), isActive);
    return screen;
  }
  const ScreenBase::Registration* registration = ScreenBase::FindRegistration(type);
  if (!registration) return nullptr;
  // The folder and the type name are joined as they are, so the folder must end with a slash. For
  // UILoading, "UI/Launcher/" gives "UI/Launcher/UILoading".
  const std::string templatePath = std::string(path.empty() ? registration->path : path) + type.name;
  EnsureTemplate(type, templatePath);
  Object* copy = AssetManager::Instance().Instantiate(templatePath, true);
  if (!copy) return nullptr;
  // AddUIObjectAsChild finds the type by the object's name, so the name must be set before that
  // call.
  copy->name = type.name;
  if (!AddUIObjectAsChild(*copy, OwnBundle)) return nullptr;
  copy->setActive(isActive);
  return FindUI(type);
}

Object* UIManager::InstantiateUI(std::string_view uiName, bool isActive, std::string_view path) {
  const TypeData* type = FindScreenType(uiName);
  const Component* screen = type ? InstantiateUI(*type, isActive, path) : nullptr;
  return screen ? &screen->object() : nullptr;
}

void UIManager::InstantiateUI(Ref<Object>& slot, const TypeData& type, bool isActive) {
  InstantiateUI(slot, type.name, isActive);
}

// While the slot holds an object, that object is used and `uiName` is ignored.
void UIManager::InstantiateUI(Ref<Object>& slot, std::string_view uiName, bool isActive) {
  if (slot)
    SetActiveInFront(*slot, isActive);
  else
    slot = InstantiateUI(uiName, isActive);
}

// The popup isn't entered in screens_, which is why several of one type can be open. FindUI and
// the Remove methods therefore don't find it. The template is looked up under ScreenBase::Path,
// not under a path of the type's own.
Object* UIManager::PopFromPool(const TypeData& type, Layer layer) {
  const std::string path = std::string(ScreenBase::Path) + type.name;
  EnsureTemplate(type, path);
  Object* popup = InstancePoolManager::Instance().PopOrInstantiateFromResources(path, true);
  if (!popup) return nullptr;
  Object& parent = LayerRect(layer).object();
  // Set the layer on each use, because a pooled popup may have been in another layer before.
  // ActivateUI reads it through LayerOf to choose the layer of the dim.
  popup->layer = parent.layer;
  popup->setParent(&parent, false);
  return popup;
}

// If a template exists, only checks its fields. Otherwise builds a plain one and stores it under
// the same path, so that the instantiation that follows can find it. If MakePlainScreen isn't set
// either, logs an error and leaves the failure to the caller's null check.
void UIManager::EnsureTemplate(const TypeData& type, const std::string& path) {
  AssetManager& assets = AssetManager::Instance();
  if (const auto original = assets.LoadAsset<Template>(path)) return LogUnboundFields(*original);
  if (!MakePlainScreen) return Log::error("there is no template ", path);
  const auto plain = std::make_shared<Template>(world(), type.name);
  MakePlainScreen(plain->root(), type);
  // Marks the plain template as checked, so that LogUnboundFields doesn't report its fields when
  // it is loaded later.
  world().service<CheckedTemplates>().names.insert(type.name);
  assets.AddToDictionary(path, Asset(plain));
}

void UIManager::LogUnboundFields(const Template& original) {
  const Object& root = original.root();
  // The insertion fails for a name that is already in the set, so each name is reported on at most
  // once.
  if (!root.world().service<CheckedTemplates>().names.insert(root.name).second) return;
  for (const std::string& field : root.unboundFields()) Log::error("the template ", root.name, " doesn't set ", field);
}

void UIManager::RemoveUIObject(const TypeData& type) {
  const auto found = screens_.find(&type);
  if (found == screens_.end()) return;
  if (Component* screen = found->second.component.get()) {
    // Release the dim while its owner still exists. Otherwise it would stay on the screen until
    // onUpdate finds it orphaned.
    HideDim(screen->object());
    screen->object().destroy();
  }
  screens_.erase(found);
}

void UIManager::RemoveUIObjectFromBundle(std::string_view bundle) {
  for (const TypeData* type : ScreensInOrder()) {
    // Look each screen up again, because removing an earlier one may have removed this one too.
    const Entry* screen = Find(*type);
    if (screen && screen->bundle == bundle) RemoveUIObject(*type);
  }
}

// Entries whose object is already gone count as inactive, so this drops them as well.
void UIManager::RemoveHiddenUIObjects() {
  for (const TypeData* type : ScreensInOrder()) {
    if (!IsUiActive(*type)) RemoveUIObject(*type);
  }
}

// Starts again from the first entry each time, because RemoveUIObject erases from the map and
// would invalidate an iterator. It erases the entry even if the object is gone, so the loop ends.
void UIManager::RemoveUIObjectAll() {
  while (!screens_.empty()) RemoveUIObject(*screens_.begin()->first);
}

Component* UIManager::ActivateUI(const TypeData& type, const UIShow& show) {
  if (const Component* closing = FindUI(type)) motions_.FinishClosing(closing->object());
  Component* screen = FindUI(type);
  // Create the screen inactive. The overload for objects activates it after it has set the
  // entrance and updated the targets.
  if (!screen) screen = InstantiateUI(type, false);
  if (!screen) return nullptr;
  ActivateUI(screen->object(), show);
  return screen;
}

Object* UIManager::ActivateUI(std::string_view uiName, const UIShow& show) {
  const TypeData* type = FindScreenType(uiName);
  const Component* screen = type ? ActivateUI(*type, show) : nullptr;
  return screen ? &screen->object() : nullptr;
}

void UIManager::ActivateUI(Object& object, const UIShow& show) {
  motions_.FinishClosing(object);
  ScreenMotions::CancelAnimation(object);
  if (auto* screen = object.get<ScreenBase>()) {
    screen->entrance_ = show.anim;
    const Entry* entry = Find(screen->type());
    // Only the registered instance has a list of targets. Pooled popups and other objects skip
    // this step.
    if (entry && entry->component == screen) UpdateEventActionTargets(entry->targets);
  }
  // Hide messages and tooltips, which would cover the screen.
  if (show.dim > UIDimType::Invisible) {
    // Only dim types that come after Invisible in UIDimType get here, so the order of its
    // enumerators matters.
    DeactivateUI<UICommonMessage>();
    DeactivateUI<UICommonMessage03>();
    DeactivateUI<UIToolTip>();
  }
  object.setActive(true);
  ShowDim(object, show.dim, LayerOf(object), motions_.FadeOf(show.anim));
  AnimateIn(*rectOf(object), show);
}

void UIManager::DeactivateUI(const TypeData& type, const UIHide& hide) {
  if (Component* screen = FindUI(type)) DeactivateUI(screen->object(), hide);
}

void UIManager::DeactivateUI(std::string_view uiName, const UIHide& hide) {
  if (Object* screen = FindUI(uiName)) DeactivateUI(*screen, hide);
}

// The dim fades while the object animates out. HideDim drops the owner's entry at once, so
// IsUIDimActive is false for it from the start of the closing animation.
void UIManager::DeactivateUI(Object& object, const UIHide& hide) {
  HideDim(object, motions_.FadeOf(hide.anim));
  AnimateOut(*rectOf(object), hide);
}

void UIManager::SetActiveUINetwork(bool isActive) {
  // After two calls with true the count is 2. One call with false leaves 1 and the sign stays, and
  // a second hides it. A surplus false stays at 0, so it can't cancel a later true.
  networkCount_ = std::max(networkCount_ + (isActive ? 1 : -1), 0);
  if (!isActive) {
    if (networkCount_ == 0) DeactivateUI<UINetwork>();
    return;
  }
  if (UINetwork* sign = InstantiateUI<UINetwork>(true)) MoveBehindQuestions(sign->object());
}

void UIManager::MoveBehindQuestions(Object& cover) const {
  const auto staysInReach = [this](const auto& entry) {
    return ScreenBase::FindRegistration(*entry.first)->policy.StaysInReach && IsUiActive(*entry.first);
  };
  // Index 0 is the back of the cover's own layer, so this only puts it behind screens in that
  // layer.
  if (std::ranges::any_of(screens_, staysInReach)) cover.setSiblingIndex(0);
}

std::shared_ptr<void> UIManager::ShowWaitSign() {
  SetActiveUINetwork(true);
  // The token owns nothing: `this` only serves as a pointer, and the deleter does the work. If the
  // stop count has changed since the sign was shown, the deleter leaves networkCount_ alone, so an
  // old token can't end a request made after the stop.
  return {this, [ui = Ref(this), game = GameControl::Instance().StopCount()](void*) {
            if (!ui || ui->world().isBeingDestroyed()) return;
            if (GameControl::Instance().StopCount() == game) ui->SetActiveUINetwork(false);
          }};
}

// Forgets all pending requests. Their later calls with false are harmless to the count as long as
// it is 0.
void UIManager::InitUINetwork() {
  networkCount_ = 0;
  DeactivateUI<UINetwork>();
}

// Adds a request only if there is none, so repeated calls need just one call with false.
void UIManager::ActiveUiNetworkOnce() {
  if (networkCount_ == 0) SetActiveUINetwork(true);
}

void UIManager::UpdateEventActionTargets(std::span<const Ref<EventActionTarget>> targets) {
  for (const Ref<EventActionTarget>& target : targets) {
    if (!target) continue;
    const bool active = target->object().isActiveSelf();
    // An active target is asked only whether to hide, and an inactive one only whether to show. If
    // the answer is no, its state stays as it is.
    if (active ? target->ShouldHide() : target->ShouldShow()) target->object().setActive(!active);
  }
}

void UIManager::UpdateActiveUIEventActionTargets() {
  // Collect the targets first, because showing one may create or move screens.
  std::vector<Ref<EventActionTarget>> targets;
  for (const Layer layer : ScreenLayers) {
    for (const Object* child : LayerRect(layer).object().children()) {
      const TypeData* type = child->isActiveSelf() ? FindScreenType(child->name) : nullptr;
      if (const Entry* screen = type ? Find(*type) : nullptr)
        targets.insert(targets.end(), screen->targets.begin(), screen->targets.end());
    }
  }
  UpdateEventActionTargets(targets);
}

// UI world coordinates are pixels offset by UiSystem::Origin. The depth is dropped, so the point
// lies in the plane of the origin. GetScreenRect subtracts the same offset.
Vec3 UIManager::CameraViewportToWorldPoint(const Camera& worldCamera, Vec3 position) const {
  return UiSystem::Origin + Vec3(Vec2(worldCamera.toScreen(position)), 0);
}

Rect UIManager::GetScreenRect(const RectTransform& rect) const {
  // Start with inverted extremes, so that the first corner replaces both. Corners from (10, 20) to
  // (110, 70) give the position (10, 20) and the size (100, 50). A rotated rectangle gives its
  // bounding box.
  Vec2 low(std::numeric_limits<float>::max()), high(std::numeric_limits<float>::lowest());
  for (const Vec3 corner : rect.worldCorners()) {
    const Vec2 pixel(corner - UiSystem::Origin);
    for (int i = 0; i < 2; ++i) {
      low[i] = std::min(low[i], pixel[i]);
      high[i] = std::max(high[i], pixel[i]);
    }
  }
  return {low, high - low};
}

bool UIManager::IsPointOnUI(Vec2 screenPoint) const {
  UiSystem& ui = UiSystem::current();
  return ui.isEditingText() || ui.claimsTouchAt(screenPoint);
}

void UIManager::onUpdate() {
  ReleaseOrphanedDims();
  for (const Touch& touch : Input::current().touches()) {
    // Only the frame in which a touch begins makes a particle, so holding or dragging adds none.
    if (touch.phase == TouchPhase::Began && IsPointOnUI(touch.position)) makeParticle(touch.position);
  }
}

void UIManager::makeParticle(Vec2 screenPoint) {
  RectTransform& layer = LayerRect(Layer::Loading);
  UIEffects::Play("Effect/UIeffect/fx_ui_click", layer.object(),
                  layer.object().toWorld(Vec3(layer.fromScreen(screenPoint), 0)));
}

}  // namespace talvora
