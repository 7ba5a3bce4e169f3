#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/input/Gestures.hpp"
#include "engine/ui/Canvas.hpp"
#include "engine/ui/Graphic.hpp"
#include "engine/ui/PointerEvents.hpp"

namespace talvora {

class Camera;
class Pointers;
class Renderer;
class UiPainter;
struct Frame;
struct View;

struct UiHit {
  Ref<Object> object;
  Ref<Canvas> canvas;
};

// Manages the UI of a world: canvases, pointer events, the selected element, layout and drawing.
class UiSystem {
 public:
  // The world position of the screen's lower left corner. One unit is a pixel. The UI is far above the game's ground,
  // so that rays in the game never hit it.
  static constexpr Vec3 Origin{0, 5000, 0};

  explicit UiSystem(World& world);
  ~UiSystem();
  static UiSystem& current() { return World::current().service<UiSystem>(); }

  Vec2 screen() const { return screen_; }
  void setScreen(Vec2 pixels);
  // The camera that looks at the screen canvases. Use it to convert between pixels and positions in the UI.
  Camera& camera();

  // Returns all touchable elements at a point of the screen, topmost first.
  std::vector<UiHit> hitsAt(Vec2 screenPoint);
  // True if a touch at this point belongs to the UI: it would hit an element, or deselect the selected one.
  bool claimsTouchAt(Vec2 screenPoint);
  // True if a tap at this point would be ignored, because the player has just tapped there and the element has changed.
  bool ignoresTapAt(Vec2 screenPoint);

  // The control that was last pressed, or the text field that was last opened. Null after the player has pressed
  // elsewhere.
  Object* selected() const;
  void select(Object* object);
  // True while the player is editing a text field. The window must then provide text input. The caret is in pixels.
  bool isEditingText() const { return caret().has_value(); }
  std::optional<Rect> caret() const;

  // Called once per frame. handlePointers must run after Input::step and before Gestures::step. paint draws the screen
  // canvases. paintWorld draws the world canvases as seen by `camera`.
  void handlePointers();
  void layout();
  void paint(Frame& frame);
  void paintWorld(Frame& frame, const View& camera);

  // Called by UI components.
  void addCanvas(Canvas& canvas);
  void removeCanvas(Canvas& canvas);
  void repaint() { upToDate_ = false; }
  void requestLayout(RectTransform& rect);
  // Called by RectTransform::toScreen and RectTransform::fromScreen.
  Vec2 toScreen(const RectTransform& rect, Vec2 localPoint) const;
  Vec2 fromScreen(const RectTransform& rect, Vec2 pixel) const;

 private:
  std::vector<Canvas*> canvasesToDraw(Canvas::Space space) const;  // lowest first
  // Returns the matrix that projects the rectangle's points to pixels. Divide the result by w.
  Mat4 toPixels(const RectTransform& rect) const;
  void findRenderers();
  void paintRenderers(UiPainter& painter, const RectTransform& rect);
  void paintCanvases(UiPainter& painter, Canvas::Space space, const Mat4& toPixels);
  void paintTree(UiPainter& painter, const Mat4& toPixels, RectTransform& rect);

  World& world_;
  Vec2 screen_{1280, 720};
  std::vector<Ref<Canvas>> canvases_;
  std::vector<Ref<RectTransform>> unsettled_;
  // Only layout() uses these two. They are members so that their memory is reused.
  std::vector<Ref<RectTransform>> settling_;
  std::vector<RectTransform*> changed_;
  Ref<Object> selected_;
  Ref<Camera> camera_;
  Mat4 worldToPixels_{1};  // for the main camera
  // The particles and models that are drawn with each UI element, because they are its descendants.
  std::unordered_map<const RectTransform*, std::vector<const Renderer*>> renderers_;
  std::unique_ptr<Pointers> pointers_;
  std::unique_ptr<Frame> painted_;  // the screen canvases as last drawn
  bool upToDate_ = false;
  bool moving_ = false;
};

}  // namespace talvora
