#include "client/ui/framework/core/UIManager.hpp"

#include <algorithm>
#include <limits>
#include <unordered_set>

#include "client/events/EventActionTarget.hpp"
#include "client/foundation/GameLayers.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/UIDim.hpp"
#include "client/ui/framework/popups/UICommonMessage.hpp"
#include "client/ui/framework/popups/UINetwork.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/ui/plain/PlainScreen.hpp"
#include "engine/ui/plain/Widgets.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

constexpr float BeyondEdge = 1.2f;  // canvas sizes
constexpr float PopSlideHeight = 100;

bool IsSlide(UIAnimationType anim) { return anim >= UIAnimationType::SlideUp && anim <= UIAnimationType::SlideRight; }
bool IsPop(UIAnimationType anim) { return anim == UIAnimationType::PopScale || anim == UIAnimationType::PopScale2; }

SoundClip SoundOf(UIAnimationType anim, SoundClip wanted, bool shows) {
  if (anim == UIAnimationType::None || anim >= UIAnimationType::ScrollWave) return SoundClip::None;
  if (wanted != SoundClip::Default) return wanted;
  if (IsSlide(anim) || anim == UIAnimationType::PopScale) {
    return shows ? SoundClip::EffectUiBigPopupOpen : SoundClip::EffectUiBigPopupClose;
  }
  return shows ? SoundClip::EffectUiSmallPopupOpen : SoundClip::EffectUiSmallPopupClose;
}

void PlaySound(SoundClip clip) {
  if (clip != SoundClip::None) SoundManager::Instance().PlayOnce(clip);
}

// By name: each is loaded anew with its bundle.
struct CheckedTemplates {
  std::unordered_set<std::string> names;
};

// The number of each screen's latest animation.
struct AnimationMarks {
  std::unordered_map<Handle, std::uint64_t> latest;
  std::uint64_t last = 0;
};

// Event scripts ask whether a screen is in animation. The mark of one that was cut short must not end that of the next.
UIAnimationMark MarkAnimation(Object& object) {
  const Ref<EventActionTarget> target = object.get<EventActionTarget>();
  if (!target) return nullptr;
  target->Set(EventActionTarget::InAnimation);
  auto& marks = object.world().service<AnimationMarks>();
  std::erase_if(marks.latest, [](const auto& entry) { return !entry.first.alive(); });
  const std::uint64_t number = marks.latest[target->handle()] = ++marks.last;
  return UIAnimationMark(nullptr, [&marks, target, number](void*) {
    if (target && marks.latest[target->handle()] == number) target->Reset(EventActionTarget::InAnimation);
  });
}

Vec3 AtRest(const RectTransform& rect) { return {0, 0, rect.anchoredPosition().z}; }

void PutAtRest(RectTransform& rect) {
  rect.setAnchoredPosition(AtRest(rect));
  rect.object().setLocalScale(Vec3(1));
}

Tween MoveAnchored(RectTransform& rect, Vec3 from, Vec3 to, float seconds) {
  return Tween::value(from, to, seconds, [target = Ref<RectTransform>(rect)](Vec3 position) {
    if (target) target->setAnchoredPosition(position);
  });
}

}  // namespace

const TypeData* UIManager::FindScreenType(std::string_view uiName) {
  const TypeData* type = TypeTable::find(uiName);
  return type && ScreenBase::HomeOf(*type) ? type : nullptr;
}

void UIManager::onCreated() {
  SceneSingleton::onCreated();
  if (object().isDestroyed()) return;
  Canvas& canvas = ui::makeCanvas(world(), "UICanvas");
  world().keepAcrossScenes(canvas.object());
  canvas_ = &canvas.rect();
  for (const char* name : GameLayers::Screens) {
    // Some screens are called like their layer, and whoever looks for one must not find the other.
    RectTransform& layer = ui::makeRect(canvas.object(), std::string(name) + "Layer");
    layer.stretch();
    layer.object().layer = Layers::number(name);
    layers_.push_back(&layer);
  }
  PlayerRecords().OnLevelUp.Add({this, [this](std::int32_t) { UpdateActiveUIEventActionTargets(); }});
}

void UIManager::ToFront(Object& object) { object.setSiblingIndex(std::numeric_limits<int>::max()); }

UIManager::Layer UIManager::LayerOf(const Object& object) {
  const int number = object.layer - GameLayers::FirstScreen;
  return number >= 0 && number < static_cast<int>(std::size(GameLayers::Screens)) ? static_cast<Layer>(number)
                                                                                  : Layer::Main;
}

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
  const auto component = std::ranges::find_if(components, [&](const auto& one) { return &one->type() == &type; });
  if (component == components.end() || Find(type)) return false;
  const auto targets = screen.getAllInChildren<EventActionTarget>(true);
  screens_[&type] = {component->get(), std::string(bundle), ++lastOrder_, {targets.begin(), targets.end()}};
  return true;
}

bool UIManager::AddUIObjectAsChild(Object& screen, std::string_view bundle) {
  if (StandsAlone(screen.name)) return false;
  const TypeData* type = FindScreenType(screen.name);
  if (!type || !RegisterUIObject(*type, screen, bundle)) {
    Log::warning("\"", screen.name, "\" of ", bundle, " is not taken: it is no screen, or there is one already");
    screen.destroy();
    return false;
  }
  // One whose template names no layer goes where its type belongs.
  if (screen.layer < GameLayers::FirstScreen) screen.layer = LayerRect(ScreenBase::HomeOf(*type)->layer).object().layer;
  screen.setParent(&LayerRect(LayerOf(screen)).object(), false);
  return true;
}

void UIManager::Present(Object& screen, bool isActive) {
  FinishClosing(screen);
  screen.setActive(isActive);
  ToFront(screen);
}

Component* UIManager::InstantiateUI(const TypeData& type, bool isActive, std::string_view path) {
  if (const Component* screen = FindUI(type)) FinishClosing(screen->object());  // which may remove it
  if (Component* screen = FindUI(type)) {
    Present(screen->object(), isActive);
    return screen;
  }
  const ScreenBase::Home* home = ScreenBase::HomeOf(type);
  if (!home) return nullptr;
  const std::string templatePath = std::string(path.empty() ? home->path : path) + type.name;
  EnsureTemplate(type, templatePath);
  Object* copy = AssetManager::Instance().Instantiate(templatePath, true);
  if (!copy) return nullptr;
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

void UIManager::InstantiateUI(Ref<Object>& slot, std::string_view uiName, bool isActive) {
  if (slot)
    Present(*slot, isActive);
  else
    slot = InstantiateUI(uiName, isActive);
}

Object* UIManager::PopFromPool(const TypeData& type) {
  const std::string path = std::string(ScreenBase::Path) + type.name;
  EnsureTemplate(type, path);
  Object* popup = InstancePoolManager::Instance().PopOrInstantiateFromResources(path, true);
  if (!popup) return nullptr;
  Object& layer = LayerRect(Layer::Popup).object();
  popup->layer = layer.layer;
  popup->setParent(&layer, false);
  return popup;
}

// A screen without content of its own, as in tests, gets a plain one made from what it describes.
void UIManager::EnsureTemplate(const TypeData& type, const std::string& path) {
  AssetManager& assets = AssetManager::Instance();
  if (const auto original = assets.LoadAsset<Template>(path)) return CheckWidgets(*original);
  const auto plain = std::make_shared<Template>(world(), type.name);
  makePlainScreen(plain->root(), type);
  world().service<CheckedTemplates>().names.insert(type.name);
  assets.AddToDictionary(path, Asset(plain));
}

void UIManager::CheckWidgets(const Template& original) {
  const Object& root = original.root();
  if (!root.world().service<CheckedTemplates>().names.insert(root.name).second) return;
  for (const std::string& field : root.unboundFields()) Log::error("the template ", root.name, " doesn't set ", field);
}

void UIManager::RemoveUIObject(const TypeData& type) {
  const auto found = screens_.find(&type);
  if (found == screens_.end()) return;
  if (Component* screen = found->second.component.get()) {
    HideDim(screen->object());
    screen->object().destroy();
  }
  screens_.erase(found);
}

void UIManager::RemoveUIObjectFromBundle(std::string_view bundle) {
  for (const TypeData* type : ScreensInOrder()) {
    const Entry* screen = Find(*type);
    if (screen && screen->bundle == bundle) RemoveUIObject(*type);
  }
}

void UIManager::RemoveHiddenUIObjects() {
  for (const TypeData* type : ScreensInOrder()) {
    if (!IsUiActive(*type)) RemoveUIObject(*type);
  }
}

void UIManager::RemoveUIObjectAll() {
  while (!screens_.empty()) RemoveUIObject(*screens_.begin()->first);
}

Component* UIManager::ActivateUI(const TypeData& type, const UIShow& show) {
  if (const Component* closing = FindUI(type)) FinishClosing(closing->object());
  Component* screen = FindUI(type);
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
  FinishClosing(object);
  // An animation that is cut short would leave it half shrunk or half way out.
  Tweens& tweens = world().service<Tweens>();
  if (tweens.running(object)) PutAtRest(*rectOf(object));
  tweens.cancel(object);
  if (auto* screen = object.get<ScreenBase>()) {
    screen->entrance_ = show.anim;
    const Entry* entry = Find(screen->type());
    if (entry && entry->component == screen) UpdateEventActionTargets(entry->targets);
  }
  // Lines that are still fading would lie over it.
  if (show.dim > UIDimType::Invisible) {
    DeactivateUI<UICommonMessage>();
    DeactivateUI<UICommonMessage03>();
  }
  object.setActive(true);
  ShowDim(object, show.dim, LayerOf(object), FadeOf(show.anim));
  AnimateIn(*rectOf(object), show);
}

UIFade UIManager::FadeOf(UIAnimationType anim) const {
  if (IsSlide(anim)) return {AnimationCurveSlideDim, AnimationCurveSlideDuration};
  if (anim == UIAnimationType::PopScale2) return {AnimationCurvePopDim, AnimationCurvePopDuration2};
  if (anim == UIAnimationType::PopScale || anim == UIAnimationType::PopSlide) {
    return {AnimationCurvePopDim, AnimationCurvePopDuration};
  }
  return {};
}

// Where a moving screen is when it is out of sight, on its way in or out.
Vec3 UIManager::OutOfSight(UIAnimationType anim, bool shows, float z) const {
  const float height = BeyondEdge * GetCanvasHeight(), width = BeyondEdge * GetCanvasWidth();
  const float way = shows ? -1.0f : 1.0f;
  switch (anim) {
    case UIAnimationType::SlideDown:
      return {0, -way * height, z};
    case UIAnimationType::SlideLeft:
      return {-way * width, 0, z};
    case UIAnimationType::SlideRight:
      return {way * width, 0, z};
    case UIAnimationType::PopSlide:
      return {0, PopSlideHeight, z};
    default:
      return {0, way * height, z};
  }
}

UIManager::Motion UIManager::MotionOf(UIAnimationType anim) const {
  switch (anim) {
    case UIAnimationType::SlideUpNormal:
      return {AnimationCurveSlideNormal, AnimationCurveSlideNormalDuration};
    case UIAnimationType::PopScale:
    case UIAnimationType::PopSlide:
      return {AnimationCurvePop, AnimationCurvePopDuration};
    case UIAnimationType::PopScale2:
      return {AnimationCurvePop, AnimationCurvePopDuration2};
    default:
      return {AnimationCurveSlide, AnimationCurveSlideDuration};
  }
}

void UIManager::AnimateIn(RectTransform& rect, const UIShow& show) {
  Object& object = rect.object();
  FinishClosing(object);
  object.setActive(true);
  const auto finish = [mark = MarkAnimation(object), done = show.onComplete] { done(mark); };
  // Taken out before the screen is put at its start, whose scale and place it would keep.
  if (show.extraObject) AnimateExtra(*show.extraObject, show.extraAnim);
  const Motion motion = MotionOf(show.anim);
  const bool moves = IsPop(show.anim) || IsSlide(show.anim) || show.anim == UIAnimationType::PopSlide;
  if (auto* screen = object.get<ScreenBase>(); screen && moves) screen->IgnoreSecondTap(motion.duration);
  Tweens& tweens = world().service<Tweens>();
  if (IsPop(show.anim)) {
    object.setLocalScale(Vec3(0));
    tweens.play(object, Tween::scaleTo(object, Vec3(1), motion.duration).with(motion.curve).inRealTime().then(finish));
  } else if (moves) {
    const Vec3 from = OutOfSight(show.anim, true, rect.anchoredPosition().z);
    rect.setAnchoredPosition(from);
    tweens.play(object,
                MoveAnchored(rect, from, AtRest(rect), motion.duration).with(motion.curve).inRealTime().then(finish));
  } else {
    finish();
  }
  PlaySound(SoundOf(show.anim, show.sound, true));
  ToFront(object);
  if (show.extraObject) ToFront(show.extraObject->object());
}

void UIManager::AnimateExtra(RectTransform& extra, UIAnimationType anim) {
  Object& object = extra.object();
  const Ref<Object> home = object.parent();
  object.setParent(&LayerRect(Layer::Sub).object());
  if (anim != UIAnimationType::ScrollWave) return;
  const Vec3 place = extra.anchoredPosition();
  const Vec3 from{0, BeyondEdge * GetCanvasHeight(), place.z};
  extra.setAnchoredPosition(from);
  world().service<Tweens>().play(object, MoveAnchored(extra, from, place, AnimationCurveWaveDuration)
                                             .with(AnimationCurveWave)
                                             .inRealTime()
                                             .then([moved = Ref<Object>(object), home] {
                                               if (moved && home) moved->setParent(home.get());
                                             }));
}

void UIManager::DeactivateUI(const TypeData& type, const UIHide& hide) {
  if (Component* screen = FindUI(type)) DeactivateUI(screen->object(), hide);
}

void UIManager::DeactivateUI(std::string_view uiName, const UIHide& hide) {
  if (Object* screen = FindUI(uiName)) DeactivateUI(*screen, hide);
}

void UIManager::DeactivateUI(Object& object, const UIHide& hide) {
  HideDim(object, FadeOf(hide.anim));
  AnimateOut(*rectOf(object), hide);
}

// Its animation ends here, so that nothing of it can reach the next showing.
void UIManager::FinishClosing(const Object& object) {
  // What a dead screen leaves may tell somebody as it goes, who closes others: it outlives the loop.
  std::vector<std::function<void()>> due, left;
  std::erase_if(closing_, [&](const auto& entry) {
    if (entry.first && entry.first != &object) return false;
    (entry.first ? due : left).push_back(entry.second);
    return true;
  });
  if (due.empty()) return;
  world().service<Tweens>().cancel(object);
  RectTransform& rect = *rectOf(object);
  PutAtRest(rect);
  rect.object().setActive(false);
  for (const auto& complete : due) guarded(object.name, complete);
}

void UIManager::AnimateOut(RectTransform& rect, const UIHide& hide) {
  Object& object = rect.object();
  if (auto* screen = object.get<ScreenBase>()) screen->isClosing_ = screen->IsShown();
  closing_.emplace_back(object, [mark = MarkAnimation(object), done = hide.onComplete] { done(mark); });
  const auto finish = [this, &object] { FinishClosing(object); };
  const Motion motion = MotionOf(hide.anim);
  Tweens& tweens = world().service<Tweens>();
  if (IsPop(hide.anim)) {
    const Vec3 from = object.localScale();
    // A curve that overshoots must not turn the screen inside out.
    const auto shrink = [target = Ref<Object>(object), from](float t) {
      if (target) target->setLocalScale(from * std::max(1 - t, 0.0f));
    };
    tweens.play(object, Tween{motion.duration, shrink}.with(motion.curve).inRealTime().then(finish));
  } else if (IsSlide(hide.anim) || hide.anim == UIAnimationType::PopSlide) {
    if (IsSlide(hide.anim)) rect.setAnchoredPosition(AtRest(rect));
    const Vec3 from = rect.anchoredPosition();
    tweens.play(object, MoveAnchored(rect, from, OutOfSight(hide.anim, false, from.z), motion.duration)
                            .with(motion.curve)
                            .inRealTime()
                            .then(finish));
  } else {
    finish();
  }
  PlaySound(SoundOf(hide.anim, hide.sound, false));
}

void UIManager::SetActiveUINetwork(bool isActive) {
  networkCount_ = std::max(networkCount_ + (isActive ? 1 : -1), 0);
  if (!isActive) {
    if (networkCount_ == 0) DeactivateUI<UINetwork>();
    return;
  }
  UINetwork* sign = InstantiateUI<UINetwork>(true);
  // The question whether to try again stays in reach, or nobody could answer it.
  if (sign && IsUiActive("UINetworkError")) sign->object().setSiblingIndex(0);
}

std::shared_ptr<void> UIManager::BlockTouches() {
  ShowDim(UIDimType::Invisible);
  return {nullptr, [ui = Ref(this)](void*) {
            if (ui && !ui->world().isEnding()) ui->HideDim();
          }};
}

std::shared_ptr<void> UIManager::ShowWaitSign() {
  SetActiveUINetwork(true);
  return {nullptr, [ui = Ref(this)](void*) {
            if (ui && !ui->world().isEnding()) ui->SetActiveUINetwork(false);
          }};
}

void UIManager::InitUINetwork() {
  networkCount_ = 0;
  DeactivateUI<UINetwork>();
}

void UIManager::ActiveUiNetworkOnce() {
  if (networkCount_ == 0) SetActiveUINetwork(true);
}

void UIManager::UpdateEventActionTargets(std::span<const Ref<EventActionTarget>> targets) {
  for (const Ref<EventActionTarget>& target : targets) {
    if (!target) continue;
    const bool active = target->object().isActiveSelf();
    if (active ? target->ShouldHide() : target->ShouldShow()) target->object().setActive(!active);
  }
}

void UIManager::UpdateActiveUIEventActionTargets() {
  // What a target shows may make or move screens, so they are collected first.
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

Vec3 UIManager::CameraViewportToWorldPoint(const Camera& worldCamera, Vec3 position) const {
  return UiSystem::Origin + Vec3(Vec2(worldCamera.toScreen(position)), 0);
}

Rect UIManager::GetScreenRect(const RectTransform& rect) const {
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
  return ui.isWriting() || ui.isOverUi(screenPoint);
}

void UIManager::onUpdate() {
  ReleaseForgottenDims();
  for (const Touch& touch : Input::current().touches()) {
    if (touch.phase == TouchPhase::Began && IsPointOnUI(touch.position)) makeParticle(touch.position);
  }
}

void UIManager::makeParticle(Vec2 screenPoint) {
  RectTransform& layer = LayerRect(Layer::Loading);
  UIEffects::Play("Effect/UIeffect/fx_ui_click", layer.object(),
                  layer.object().toWorld(Vec3(layer.fromScreen(screenPoint), 0)));
}

}  // namespace talvora
