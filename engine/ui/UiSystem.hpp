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

// The UI of a world: its canvases, pointer events, the selected element, layout and drawing.
class UiSystem {
 public:
  // Where the lower left corner of the screen lies in the world; a unit is a pixel. It is high above the game's ground,
  // so that no ray through the one world meets the other.
  static constexpr Vec3 Origin{0, 5000, 0};

  explicit UiSystem(World& world);
  ~UiSystem();
  static UiSystem& current() { return World::current().service<UiSystem>(); }

  Vec2 screen() const { return screen_; }
  void setScreen(Vec2 pixels);
  // Sees the screen canvases: for conversions between pixels, the UI's places and, by viewport points, those of the
  // game's cameras.
  Camera& camera();

  // All elements that take pointers at a screen point, top first.
  std::vector<UiHit> hitsAt(Vec2 screenPoint);
  // Also while any element is selected, wherever the point is.
  bool isOverUi(Vec2 screenPoint);
  // True if a tap there would be ignored as the second of two quick taps: see Pointers.
  bool isTooSoonForTap(Vec2 screenPoint);

  // What was pressed or opened last, until something else is pressed.
  Object* selected() const;
  void select(Object* object);
  // A text field is open: the window should let text come. The caret is in pixels.
  bool isWriting() const { return caret().has_value(); }
  std::optional<Rect> caret() const;

  // The parts of a frame: pointer events after Input::step and before Gestures::step; layout of what has changed;
  // drawing. World canvases are drawn on a view through a camera.
  void handlePointers();
  void layout();
  void paint(Frame& frame);
  void paintWorld(Frame& frame, const View& camera);

  // For the UI's own components.
  void enter(Canvas& canvas);
  void leave(Canvas& canvas);
  void repaint() { upToDate_ = false; }
  void needsLayout(RectTransform& rect);
  // See RectTransform.
  Vec2 toScreen(const RectTransform& rect, Vec2 localPoint) const;
  Vec2 fromScreen(const RectTransform& rect, Vec2 pixel) const;

 private:
  std::vector<Canvas*> drawn(Canvas::Space space) const;  // those with an order of their own, lowest first
  Mat4 toPixels(const RectTransform& rect) const;         // from its points to pixels, still to be divided by w
  void findRenderers();
  void paintRenderers(UiPainter& painter, const RectTransform& rect);
  void paintCanvases(UiPainter& painter, Canvas::Space space, const Mat4& toPixels);
  void paintTree(UiPainter& painter, const Mat4& toPixels, RectTransform& rect);

  World& world_;
  Vec2 screen_{1280, 720};
  std::vector<Ref<Canvas>> canvases_;
  std::vector<Ref<RectTransform>> unsettled_;
  std::vector<Ref<RectTransform>> settling_;  // this and the next are only kept for their room
  std::vector<RectTransform*> changed_;
  Ref<Object> selected_;
  Ref<Camera> camera_;
  Mat4 worldToPixels_{1};                                                             // through the game's main camera
  std::unordered_map<const RectTransform*, std::vector<const Renderer*>> renderers_;  // by the element they belong to
  std::unique_ptr<Pointers> pointers_;
  std::unique_ptr<Frame> painted_;  // the screen canvases as they were drawn last
  bool upToDate_ = false;
  bool moving_ = false;
};

}  // namespace talvora
