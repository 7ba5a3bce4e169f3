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
  // The world position of the screen's lower left corner. One unit is a pixel. Far above the game's ground, so that
  // rays in the game never hit the UI.
  static constexpr Vec3 Origin{0, 5000, 0};

  explicit UiSystem(World& world);
  ~UiSystem();
  static UiSystem& current() { return World::current().service<UiSystem>(); }

  Vec2 screen() const { return screen_; }
  void setScreen(Vec2 pixels);
  // The camera that sees the screen canvases. Use it to convert between pixels and positions in the UI or, with
  // viewport coordinates, in the game's world.
  Camera& camera();

  // Returns all touchable elements at a point of the screen, topmost first.
  std::vector<UiHit> hitsAt(Vec2 screenPoint);
  // True if there is an element at the point, or if any element is selected.
  bool isOverUi(Vec2 screenPoint);
  // True if a tap there would be ignored as the second of two quick taps: see Pointers.
  bool isTooSoonForTap(Vec2 screenPoint);

  // The element that was last pressed or opened. Null after the player has pressed elsewhere.
  Object* selected() const;
  void select(Object* object);
  // True while a text field is being edited: the window must then provide text input. The caret is in pixels.
  bool isWriting() const { return caret().has_value(); }
  std::optional<Rect> caret() const;

  // The UI's steps in a frame. Call handlePointers after Input::step and before Gestures::step. paint draws the screen
  // canvases, paintWorld the world canvases as `camera` sees them.
  void handlePointers();
  void layout();
  void paint(Frame& frame);
  void paintWorld(Frame& frame, const View& camera);

  // Called by UI components.
  void addCanvas(Canvas& canvas);
  void removeCanvas(Canvas& canvas);
  void repaint() { upToDate_ = false; }
  void requestLayout(RectTransform& rect);
  // Used by the functions of RectTransform with the same names.
  Vec2 toScreen(const RectTransform& rect, Vec2 localPoint) const;
  Vec2 fromScreen(const RectTransform& rect, Vec2 pixel) const;

 private:
  std::vector<Canvas*> canvasesToDraw(Canvas::Space space) const;  // lowest first
  Mat4 toPixels(const RectTransform& rect) const;                  // projects the element's points; divide by w
  void findRenderers();
  void paintRenderers(UiPainter& painter, const RectTransform& rect);
  void paintCanvases(UiPainter& painter, Canvas::Space space, const Mat4& toPixels);
  void paintTree(UiPainter& painter, const Mat4& toPixels, RectTransform& rect);

  World& world_;
  Vec2 screen_{1280, 720};
  std::vector<Ref<Canvas>> canvases_;
  std::vector<Ref<RectTransform>> unsettled_;
  std::vector<Ref<RectTransform>> settling_;  // this and the next are members to reuse their memory
  std::vector<RectTransform*> changed_;
  Ref<Object> selected_;
  Ref<Camera> camera_;
  Mat4 worldToPixels_{1};                                                             // of the main camera
  std::unordered_map<const RectTransform*, std::vector<const Renderer*>> renderers_;  // by their UI element
  std::unique_ptr<Pointers> pointers_;
  std::unique_ptr<Frame> painted_;  // the screen canvases as last drawn
  bool upToDate_ = false;
  bool moving_ = false;
};

}  // namespace talvora
