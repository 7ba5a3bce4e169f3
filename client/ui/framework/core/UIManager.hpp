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

// Owns the game's UI: its canvas with seven layers, one instance of every screen, and the dims behind them.
class UIManager : public SceneSingleton<UIManager> {
 public:
  using Layer = talvora::Layer;

  // Seconds and shapes of the animations.
  float AnimationCurveSlideDuration = 0.5f, AnimationCurveSlideNormalDuration = 0.2f;
  float AnimationCurvePopDuration = 0.2f, AnimationCurvePopDuration2 = 0.3f, AnimationCurveWaveDuration = 0.5f;
  Curve AnimationCurveSlide = Ease::OutCubic, AnimationCurveSlideNormal = Ease::OutQuad;
  Curve AnimationCurvePop = Ease::OutBack, AnimationCurveWave = Ease::OutBack;
  Curve AnimationCurveSlideDim = Ease::Linear, AnimationCurvePopDim = Ease::Linear;
  float ButtonScale = 1.2f, AnimationCurveButtonScaleDuration = 1.5f;
  Curve AnimationCurveButtonScale = Ease::OutElastic;

  // Screens are looked up by their type. Scripts and servers name them by text: null for what is no screen.
  static const TypeData* FindScreenType(std::string_view uiName);

  // Null where the screen has no instance.
  template <class T>
  T* FindUI() const {
    return dynamic_cast<T*>(FindUI(TypeTable::add<T>()));
  }
  Component* FindUI(const TypeData& type) const;
  Object* FindUI(std::string_view uiName) const;
  // A screen of a room above, by what it implements of FeatureScreens.hpp.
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
  // Registered or not: a child of a layer by its name, and a component of a layer itself.
  Object* FindObjectInCanvas(std::string_view name) const;
  template <class T>
  T* FindComponentInCanvas() const {
    for (const Layer layer : ScreenLayers) {
      if (T* found = LayerRect(layer).object().template get<T>()) return found;
    }
    return nullptr;
  }

  // Makes the screen where it is missing, and puts it in front. Its template is that at its own Path, or at `path`.
  template <class T>
  T* InstantiateUI(bool isActive, std::string_view path = {}) {
    return dynamic_cast<T*>(InstantiateUI(TypeTable::add<T>(), isActive, path));
  }
  Component* InstantiateUI(const TypeData& type, bool isActive, std::string_view path = {});
  Object* InstantiateUI(std::string_view uiName, bool isActive, std::string_view path = {});
  // For callers that keep the screen's object: what the slot holds already is used, whatever it is.
  void InstantiateUI(Ref<Object>& slot, const TypeData& type, bool isActive);
  void InstantiateUI(Ref<Object>& slot, std::string_view uiName, bool isActive);
  // For what may be shown several times at once: an active one from the instance pool. Null where it can't be made.
  Object* PopFromPool(const TypeData& type, Layer layer = Layer::Popup);

  // Takes over a screen that a bundle or scene has brought, by its object's name. False, and the object is destroyed,
  // where its type has an instance already or is none. The developers' displays are left as they are.
  bool AddUIObjectAsChild(Object& screen, std::string_view bundle);
  // Enters and forgets a screen, and leaves its object alone. False where it would be refused as above.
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
  void RemoveHiddenUIObjects();  // of any bundle

  // Makes all screens of a loaded bundle. Null, and onComplete has run, for a bundle that isn't loaded.
  AssetManagerRequestPtr LoadUIsFromBundle(std::string bundle, Action<> onComplete = {});
  // Loads scenes that bring screens: these in addition, or the scene "UIAdditive" in place of all others.
  std::shared_ptr<const LoadUIOperation> LoadUIs(std::vector<std::string> uiList, Action<> onComplete);
  std::shared_ptr<const SceneLoad> LoadUIs(Action<> onComplete);

  // Shows a screen, and makes it first where it is missing. One that is closing ends that at once, with all that
  // waits for it.
  template <class T>
  T* ActivateUI(const UIShow& show = {}) {
    return dynamic_cast<T*>(ActivateUI(TypeTable::add<T>(), show));
  }
  Component* ActivateUI(const TypeData& type, const UIShow& show);
  Object* ActivateUI(std::string_view uiName, const UIShow& show = {});
  // Any object with a rectangle, with its dim; or its animation alone, for panels within a screen.
  void ActivateUI(Object& object, const UIShow& show);
  void AnimateIn(RectTransform& rect, const UIShow& show) { motions_.In(rect, show); }

  // Nothing happens where the screen has no instance.
  template <class T>
  void DeactivateUI(const UIHide& hide = {}) {
    DeactivateUI(TypeTable::add<T>(), hide);
  }
  void DeactivateUI(const TypeData& type, const UIHide& hide);
  void DeactivateUI(std::string_view uiName, const UIHide& hide = {});
  void DeactivateUI(Object& object, const UIHide& hide);
  void AnimateOut(RectTransform& rect, const UIHide& hide) { motions_.Out(rect, hide); }

  // One dim an owner, right behind it. It sends "OnClickDim" to its owner when it is tapped, once it has faded in.
  void ShowDim(Object& owner, UIDimType dim, Layer layer, const UIFade& fade = {}, bool activate = true);
  void HideDim(Object& owner, const UIFade& fade = {});
  // The manager's own, which blocks all touches.
  void ShowDim(UIDimType dim, Layer layer = Layer::Loading, const UIFade& fade = {});
  void HideDim(const UIFade& fade = {}) { HideDim(object(), fade); }
  // An invisible one until the token is dropped, as it is however a routine that keeps it ends. Each who blocks has his
  // own, so that nobody frees the touches for another.
  [[nodiscard]] std::shared_ptr<void> BlockTouches(Layer layer = Layer::Loading,
                                                   const std::source_location& by = std::source_location::current());
  // Holds back the back key as well, whose question would come to lie below the screen that is about to open.
  [[nodiscard]] std::shared_ptr<void> BlockInput(const std::source_location& by = std::source_location::current());
  bool IsInputBlocked() const { return !inputBlock_.expired(); }
  bool IsUIDimActive(const Object& owner) const;
  // A screen by its name; "" for the manager's own dim or blocked touches, "UIDimForTutorial" for that of the tutorial.
  bool IsUIDimActive(std::string_view uiName) const;

  // The tutorial's dim, whose taps go to the event system.
  void InstantiateDimForTutorial();
  void ShowDimForTutorial(Object& eventSystem, UIDimType dim);
  void HideDimForTutorial();
  bool IsDimForTutorialActive() const;

  // The sign that the game waits for the server. Counted: it stays until everybody has let go.
  void SetActiveUINetwork(bool isActive);
  // The same until the token is dropped. A stop of the game ends it too: later the token changes nothing.
  [[nodiscard]] std::shared_ptr<void> ShowWaitSign();
  void InitUINetwork();
  void ActiveUiNetworkOnce();

  // Groups of screens for the game's modes. Those that go with a place say so in their manners.
  void ActivateDefaultUI();
  void ActivateUIsForMyVillage();
  void DeactivateUIsForMyVillage();
  void DeactivateUiForFriendVillage();
  void ActivateUIsForMap();
  void DeactivateUIsForMap();
  void DeactivateAll();
  void ShowBackground();
  void HideBackground(bool hideMain);
  // Whether anything is open that must not be covered: a screen by its manners, a question, or the tutorial's dim.
  bool CheckUIs() const;
  // Whether anything at all is open over the main display, or in its place.
  bool IsAnythingOpen() const;

  // The rules that open up buttons with the player's level, applied anew to all screens that are shown, as at a
  // level-up.
  void UpdateActiveUIEventActionTargets();
  static void UpdateEventActionTargets(std::span<const Ref<EventActionTarget>> targets);

  RectTransform& LayerRect(Layer layer) const { return *layers_[static_cast<std::size_t>(layer)]; }
  float GetCanvasWidth() const { return canvas_->width(); }
  float GetCanvasHeight() const { return canvas_->height(); }
  // Where a place of the world lies on the UI, as the camera shows it.
  Vec3 CameraViewportToWorldPoint(const Camera& worldCamera, Vec3 position) const;
  Rect GetScreenRect(const RectTransform& rect) const;  // in pixels
  bool IsPointOnUI(Vec2 screenPoint) const;             // anywhere, while a text field has the keys

  void onCreated() override;
  void onUpdate() override;

  static constexpr std::string_view OwnBundle = "[UIManager]";

 private:
  friend class ScreenMotions;

  struct Entry {
    Ref<Component> component;
    std::string bundle;
    std::uint32_t order = 0;  // of registration
    std::vector<Ref<EventActionTarget>> targets;
  };

  // All but that of the overlays which follow objects of the world.
  static constexpr Layer ScreenLayers[]{Layer::Main,     Layer::Sub,     Layer::Popup,
                                        Layer::Tutorial, Layer::Loading, Layer::Debug};

  static bool StandsAlone(std::string_view name) { return name == "UIDebug" || name == "UIFPSDisplay"; }
  static Layer LayerOf(const Object& object);
  static void ToFront(Object& object);  // of its layer
  // For what covers everything else: nobody could answer a question below it.
  void PutBehindQuestions(Object& cover) const;
  const Entry* Find(const TypeData& type) const;
  std::vector<const TypeData*> ScreensInOrder() const;  // of their registration
  void HideWith(Place place);                           // what leaves with it
  // Afterwards there is a template at the path, if only a plain one.
  void EnsureTemplate(const TypeData& type, const std::string& path);
  Routine LoadScreens(AssetManagerRequestPtr request, std::string bundle, Action<> onComplete);
  void makeParticle(Vec2 screenPoint);

  static void CheckWidgets(const Template& original);
  void Present(Object& screen, bool isActive);

  static Tween FadeTween(UIDim& dim, float from, float to, const UIFade& fade);
  void ReleaseDim(Ref<UIDim> dim, const UIFade& fade);
  void ReleaseForgottenDims();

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
