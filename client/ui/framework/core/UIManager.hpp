#pragma once

#include <memory>
#include <source_location>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "client/foundation/SceneSingleton.hpp"
#include "client/foundation/assets/AssetManager.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/core/ScreenMotions.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

class Camera;
class EventActionTarget;
class LoadUIOperation;
class UIDim;

// Owns the game's UI: the canvas with its seven layers, one instance of each screen, and the dimmed areas behind them.
class UIManager : public SceneSingleton<UIManager> {
 public:
  using Layer = talvora::Layer;

  // Durations, in seconds, and curves of the animations.
  float AnimationCurveSlideDuration = 0.5f, AnimationCurveSlideNormalDuration = 0.2f;
  float AnimationCurvePopDuration = 0.2f, AnimationCurvePopDuration2 = 0.3f, AnimationCurveWaveDuration = 0.5f;
  Curve AnimationCurveSlide = Ease::OutCubic, AnimationCurveSlideNormal = Ease::OutQuad;
  Curve AnimationCurvePop = Ease::OutBack, AnimationCurveWave = Ease::OutBack;
  Curve AnimationCurveSlideDim = Ease::Linear, AnimationCurvePopDim = Ease::Linear;
  float ButtonScale = 1.2f, AnimationCurveButtonScaleDuration = 1.5f;
  Curve AnimationCurveButtonScale = Ease::OutElastic;

  // Finds a screen type by the name that scripts and templates use. Null if there is none.
  static const TypeData* FindScreenType(std::string_view uiName);

  // Null if the screen has no instance.
  template <class T>
  T* FindUI() const {
    return dynamic_cast<T*>(FindUI(TypeTable::add<T>()));
  }
  Component* FindUI(const TypeData& type) const;
  Object* FindUI(std::string_view uiName) const;
  // Finds a screen through one of the interfaces in FeatureScreens.hpp, for callers that can't include the screen's
  // header.
  template <class Interface>
  Interface* FindUIAs(std::string_view uiName) const {
    const Object* screen = FindUI(uiName);
    return screen ? screen->get<Interface>() : nullptr;
  }
  template <class T>
  bool IsUiActive() const {
    return IsUiActive(TypeTable::add<T>());
  }
  bool IsUiActive(const TypeData& type) const;
  bool IsUiActive(std::string_view uiName) const;
  bool CheckUILoaded(std::string_view bundle) const;
  // FindObjectInCanvas finds a layer's direct child by name, even if it isn't a screen. FindComponentInCanvas finds a
  // component of a layer's own object, not of its children.
  Object* FindObjectInCanvas(std::string_view name) const;
  template <class T>
  T* FindComponentInCanvas() const {
    for (const Layer layer : ScreenLayers) {
      if (T* found = LayerRect(layer).object().template get<T>()) return found;
    }
    return nullptr;
  }

  // Moves the screen to the front of its layer, creating it if needed. `path` is the folder of its template. If empty,
  // the screen's own Path is used.
  template <class T>
  T* InstantiateUI(bool isActive, std::string_view path = {}) {
    return dynamic_cast<T*>(InstantiateUI(TypeTable::add<T>(), isActive, path));
  }
  Component* InstantiateUI(const TypeData& type, bool isActive, std::string_view path = {});
  Object* InstantiateUI(std::string_view uiName, bool isActive, std::string_view path = {});
  // Reuse the object in `slot`. If `slot` is null, create the object and store it there.
  void InstantiateUI(Ref<Object>& slot, const TypeData& type, bool isActive);
  void InstantiateUI(Ref<Object>& slot, std::string_view uiName, bool isActive);
  // Returns an active object from the instance pool, for popups of which several can be open at once. Null if it can't
  // be created.
  Object* PopFromPool(const TypeData& type, Layer layer = Layer::Popup);

  // Adds a screen that was loaded from a bundle or scene. Finds its type by the object's name. If there is no such
  // type, or it already has an instance, destroys the object and returns false. Also returns false for debug displays,
  // but doesn't destroy them.
  bool AddUIObjectAsChild(Object& screen, std::string_view bundle);
  // Register and unregister a screen without changing its object. RegisterUIObject returns false if the object has no
  // component of that type, or if the type already has an instance.
  bool RegisterUIObject(const TypeData& type, Object& screen, std::string_view bundle = OwnBundle);
  template <class T>
  void UnregisterUIObject() {
    screens_.erase(&TypeTable::add<T>());
  }
  template <class T>
  void RemoveUIObject() {
    RemoveUIObject(TypeTable::add<T>());
  }
  void RemoveUIObject(const TypeData& type);
  void RemoveUIObjectFromBundle(std::string_view bundle);
  void RemoveUIObjectAll();
  void RemoveHiddenUIObjects();

  // Creates all screens of a loaded bundle, and then calls onComplete. If the bundle isn't loaded, calls onComplete
  // immediately and returns null.
  AssetManagerRequestPtr LoadUIsFromBundle(std::string bundle, Action<> onComplete = {});
  // Adds the screens of the listed scenes to the current scene. Without a list, replaces the current scene with the
  // scene "UIAdditive".
  std::shared_ptr<const LoadUIOperation> LoadUIs(std::vector<std::string> uiList, Action<> onComplete);
  std::shared_ptr<const SceneLoad> LoadUIs(Action<> onComplete);

  // Shows a screen, creating it if needed. If the screen is still closing, finishes that first, including its
  // callbacks.
  template <class T>
  T* ActivateUI(const UIShow& show = {}) {
    return dynamic_cast<T*>(ActivateUI(TypeTable::add<T>(), show));
  }
  Component* ActivateUI(const TypeData& type, const UIShow& show);
  Object* ActivateUI(std::string_view uiName, const UIShow& show = {});
  // Shows any object that has a RectTransform. For panels within a screen, use AnimateIn, which doesn't dim the
  // background.
  void ActivateUI(Object& object, const UIShow& show);
  void AnimateIn(RectTransform& rect, const UIShow& show) { motions_.AnimateIn(rect, show); }

  // Hides a screen. Does nothing if it has no instance.
  template <class T>
  void DeactivateUI(const UIHide& hide = {}) {
    DeactivateUI(TypeTable::add<T>(), hide);
  }
  void DeactivateUI(const TypeData& type, const UIHide& hide);
  void DeactivateUI(std::string_view uiName, const UIHide& hide = {});
  void DeactivateUI(Object& object, const UIHide& hide);
  void AnimateOut(RectTransform& rect, const UIHide& hide) { motions_.AnimateOut(rect, hide); }

  // Show and hide the dimmed background of a screen, the owner. Once the background has faded in, a tap on it sends
  // "OnClickDim" to the owner.
  void ShowDim(Object& owner, UIDimType dim, Layer layer, const UIFade& fade = {}, bool activate = true);
  void HideDim(Object& owner, const UIFade& fade = {});
  // Block and unblock all touches.
  void ShowDim(UIDimType dim, Layer layer = Layer::Loading, const UIFade& fade = {});
  void HideDim(const UIFade& fade = {}) { HideDim(object(), fade); }
  // Blocks touches until the token is released. Keep the token in a routine's local variable, so that it is always
  // released.
  [[nodiscard]] std::shared_ptr<void> BlockTouches(Layer layer = Layer::Loading,
                                                   const std::source_location& by = std::source_location::current());
  // Like BlockTouches, but also blocks the back key. Use this before opening a screen that would cover the exit popup.
  [[nodiscard]] std::shared_ptr<void> BlockInput(const std::source_location& by = std::source_location::current());
  bool IsInputBlocked() const { return !inputBlock_.expired(); }
  bool IsUIDimActive(const Object& owner) const;
  // True if the screen has a dimmed background. "UIDimForTutorial" is the name of the tutorial's background. For an
  // empty name, true if touches are blocked.
  bool IsUIDimActive(std::string_view uiName) const;

  // The tutorial has its own dimmed background. Taps on it are sent to `eventSystem`.
  void InstantiateDimForTutorial();
  void ShowDimForTutorial(Object& eventSystem, UIDimType dim);
  void HideDimForTutorial();
  bool IsDimForTutorialActive() const;

  // Shows or hides the wait sign for server requests. The sign stays visible until every call with true has been
  // followed by one with false.
  void SetActiveUINetwork(bool isActive);
  // Shows the wait sign until the token is released, or until the game is stopped.
  [[nodiscard]] std::shared_ptr<void> ShowWaitSign();
  void InitUINetwork();
  void ActiveUiNetworkOnce();

  // Show the main screens of an area, such as the village, or hide all screens that close when the player leaves it
  // (see ScreenPolicy::HidesOnLeaving).
  void ActivateDefaultUI();
  void ActivateUIsForMyVillage();
  void DeactivateUIsForMyVillage();
  void DeactivateUiForFriendVillage();
  void ActivateUIsForMap();
  void DeactivateUIsForMap();
  void DeactivateAll();
  void ShowBackground();
  void HideBackground(bool hideMain);
  // True if anything is open that a message about an achievement must not cover.
  bool CheckUIs() const;
  // True if any screen or popup is open besides the main display.
  bool IsAnythingOpen() const;

  // Shows or hides buttons that depend on the player's level, on all open screens. Call after a level-up.
  void UpdateActiveUIEventActionTargets();
  static void UpdateEventActionTargets(std::span<const Ref<EventActionTarget>> targets);

  RectTransform& LayerRect(Layer layer) const { return *layers_[static_cast<std::size_t>(layer)]; }
  float GetCanvasWidth() const { return canvas_->width(); }
  float GetCanvasHeight() const { return canvas_->height(); }
  // Converts a position in the game's world to UI world coordinates, as seen by the camera.
  Vec3 CameraViewportToWorldPoint(const Camera& worldCamera, Vec3 position) const;
  Rect GetScreenRect(const RectTransform& rect) const;  // in pixels
  bool IsPointOnUI(Vec2 screenPoint) const;             // always true while a text field has the focus

  void onCreated() override;
  void onUpdate() override;

  static constexpr std::string_view OwnBundle = "[UIManager]";

 private:
  friend class ScreenMotions;

  struct Entry {
    Ref<Component> component;
    std::string bundle;
    std::uint32_t order = 0;  // position in the order of registration
    std::vector<Ref<EventActionTarget>> targets;
  };

  // All layers except Layer::World, whose overlays follow objects of the game's world.
  static constexpr Layer ScreenLayers[]{Layer::Main,     Layer::Sub,     Layer::Popup,
                                        Layer::Tutorial, Layer::Loading, Layer::Debug};

  static bool IsDeveloperDisplay(std::string_view name) { return name == "UIDebug" || name == "UIFPSDisplay"; }
  static Layer LayerOf(const Object& object);
  static void MoveToFront(Object& object);  // within its layer
  // Moves the wait sign or a touch blocker to the back if a screen with StaysInReach is open, so that the player can
  // answer it.
  void MoveBehindQuestions(Object& cover) const;
  const Entry* Find(const TypeData& type) const;
  std::vector<const TypeData*> ScreensInOrder() const;  // sorted by registration
  void HideScreensOnLeaving(GameArea place);            // see ScreenPolicy::HidesOnLeaving
  // If the screen has no template, creates one with MakePlainScreen.
  void EnsureTemplate(const TypeData& type, const std::string& path);
  Routine LoadScreens(AssetManagerRequestPtr request, std::string bundle, Action<> onComplete);
  void makeParticle(Vec2 screenPoint);

  static void LogUnboundFields(const Template& original);
  void SetActiveInFront(Object& screen, bool isActive);

  static Tween MakeFadeTween(UIDim& dim, float from, float to, const UIFade& fade);
  void ReleaseDim(Ref<UIDim> dim, const UIFade& fade);
  void ReleaseOrphanedDims();

  RectTransform* canvas_ = nullptr;
  std::vector<RectTransform*> layers_;
  std::unordered_map<const TypeData*, Entry> screens_;
  ScreenMotions motions_{*this};
  std::uint32_t lastOrder_ = 0;
  std::unordered_map<Handle, Ref<UIDim>> dims_;  // by owner
  std::vector<Ref<UIDim>> idleDims_;
  Ref<UIDim> dimForTutorial_;
  std::weak_ptr<void> inputBlock_;
  int networkCount_ = 0;
};

}  // namespace talvora
