/*
 * Runs the UI of a world: it keeps the canvases in drawing order, settles layouts, converts
 * between pixels and rectangles, finds what lies under a point, and paints. Hit tests and painting
 * walk the same trees. Both start from canvasesToDraw and skip nested canvases with their own
 * sorting, which that list holds separately. Canvases in the world depend on the matrix that
 * handlePointers refreshes before the pointers use it. The screen's canvases are painted into a
 * kept frame, which is reused while nothing changes, whereas paintWorld paints directly into the
 * frame it is given.
 */
#include "engine/ui/UiSystem.hpp"

#include <algorithm>

#include "engine/ui/CanvasGroup.hpp"
#include "engine/ui/Layout.hpp"
#include "engine/ui/Pointers.hpp"
#include "engine/ui/UiMask.hpp"
#include "engine/ui/widgets/ModelView.hpp"
#include "engine/visual/Camera.hpp"
#include "engine/visual/DrawWorld.hpp"
#include "engine/visual/UiPainter.hpp"
#include "engine/visual/renderers/Renderer.hpp"

namespace talvora {
namespace {

constexpr int LayoutPasses = 8;  // stops layouts that keep changing each other

constexpr float CameraDistance = 5000;
// A screen 720 high gives 25 pixels, one 1440 high gives 50.
constexpr float TapShare = 25 / 720.0f;  // Gestures::tapPixels as a share of the screen's height

// Returns the matrix that converts world positions of the UI to pixels. It drops the depth, which doesn't affect the
// drawing order.
Mat4 uiToPixels() {
  Mat4 matrix(1);
  matrix[2] = Vec4(0);
  matrix[3] = Vec4(-UiSystem::Origin.x, -UiSystem::Origin.y, 0, 1);
  return matrix;
}

// Returns the matrix that projects world positions to pixels. Divide the result by w.
Mat4 worldToPixels(const Projection& projection) {
  // Maps clip coordinates from -w..w to 0..screen size. The offset sits in the w column, so it
  // survives the later division: on a screen 1280 wide, x = 0 becomes 640.
  Mat4 toPixels(1);
  toPixels[0][0] = toPixels[3][0] = projection.screen.x * 0.5f;
  toPixels[1][1] = toPixels[3][1] = projection.screen.y * 0.5f;
  return toPixels * projection.toClip * projection.toCamera;
}

// Goes all the way up, so the topmost canvas decides and nested ones can't differ from it. Without
// any canvas, the result is Screen.
Canvas::Space spaceOf(const RectTransform& rect) {
  Canvas::Space space = Canvas::Space::Screen;
  for (const Object* object = &rect.object(); object; object = object->parent()) {
    const RectTransform* above = rectOf(*object);
    if (above && above->canvas) space = above->canvas->space();
  }
  return space;
}

// True if the canvas is drawn by itself, not as a part of its parent canvas.
bool isDrawnSeparately(const Canvas* canvas, Canvas::Space space) {
  return canvas && (canvas->isRoot() || canvas->overridesSorting()) && spaceOf(canvas->rect()) == space;
}

bool hasOwnSorting(const RectTransform& rect) { return rect.canvas && rect.canvas->overridesSorting(); }

float inheritedOpacity(const Object& object) {
  float opacity = 1;
  for (const Object* above = object.parent(); above; above = above->parent()) {
    const RectTransform* rect = rectOf(*above);
    if (rect && rect->group) opacity *= rect->group->opacity();
  }
  return opacity;
}

// False if a mask hides the element at this pixel, or if a group lets pointers pass through the element.
bool isReachable(const RectTransform& element, Vec2 pixel) {
  for (const Object* object = &element.object(); object; object = object->parent()) {
    const RectTransform* rect = rectOf(*object);
    if (!rect) continue;
    if (rect->group && !rect->group->blocksTouches()) return false;
    // A mask only affects its descendants, so the element's own mask is passed over, while its own
    // group does count.
    if (rect != &element && rect->mask && !rect->mask->isVisibleAt(rect->fromScreen(pixel))) return false;
  }
  return true;
}

// Adds parents before children and siblings in order, so later hits lie on top. Children are
// searched even if the parent is missed, as they may reach beyond its rectangle.
void collectHits(RectTransform& rect, Vec2 pixel, Canvas& canvas, std::vector<UiHit>& hits) {
  const Graphic* graphic = rect.graphic;
  if (graphic && graphic->touchable()) {
    const Vec2 local = rect.fromScreen(pixel);
    if (rect.rect().contains(local) && graphic->blocksPointerAt(local) && isReachable(rect, pixel))
      hits.push_back({rect.object(), canvas});
  }
  for (Object* child : rect.object().children()) {
    RectTransform* below = rectOf(*child);
    if (below && child->isActive() && !hasOwnSorting(*below)) collectHits(*below, pixel, canvas, hits);
  }
}

}  // namespace

UiSystem::UiSystem(World& world)
    : world_(world), pointers_(std::make_unique<Pointers>(*this, world)), painted_(std::make_unique<Frame>()) {
  // Gives Gestures the tag of the topmost element under a pixel, or nothing where there is no UI.
  world.service<Gestures>().uiAt = [this](Vec2 pixel) -> std::optional<std::string> {
    const std::vector<UiHit> hits = hitsAt(pixel);
    if (hits.empty()) return std::nullopt;
    return hits.front().object->tag;
  };
  world.service<Gestures>().isAccidental = [this](int finger) { return pointers_->isAccidental(finger); };
}

// Both functions hold `this` and must not be called after the system is gone.
UiSystem::~UiSystem() {
  world_.service<Gestures>().uiAt = nullptr;
  world_.service<Gestures>().isAccidental = nullptr;
}

// Creates the camera at first use and fits it to the screen on each call. One world unit is one
// pixel, since the orthographic size is half the height. The UI's plane lies halfway to the far
// limit, which leaves room for depth on both sides.
Camera& UiSystem::camera() {
  if (!camera_) {
    Object& object = world_.create("UICamera");
    world_.keepAcrossScenes(object);
    camera_ = object.add<Camera>();
    camera_->orthographic = camera_->drawnByUi = true;
    camera_->clears = false;
    camera_->farthest = CameraDistance * 2;
  }
  camera_->orthographicSize = screen_.y * 0.5f;
  camera_->object().setPosition(Origin + Vec3(screen_ * 0.5f, -CameraDistance));
  return *camera_;
}

void UiSystem::setScreen(Vec2 pixels) {
  world_.service<Viewport>().size = pixels;
  world_.service<Gestures>().tapPixels = pixels.y * TapShare;
  // The viewport and the tap distance are set even if the size is the same; only the rest is
  // skipped.
  if (pixels == screen_) return;
  screen_ = pixels;
  // Refits a camera that exists, but doesn't create one.
  if (camera_) camera();
  for (const Ref<Canvas>& canvas : canvases_) {
    if (canvas && canvas->fillsScreen()) canvas->fitToScreen(screen_);
  }
}

void UiSystem::addCanvas(Canvas& canvas) {
  // Removing it first lets a canvas be added again after its order has changed, without being
  // listed twice.
  removeCanvas(canvas);
  if (canvas.fillsScreen()) canvas.fitToScreen(screen_);
  // Inserts before the first canvas of a higher order, so equals keep the order in which they were
  // added: a new 1 among 0, 1, 5 goes before the 5.
  const auto after = std::find_if(canvases_.begin(), canvases_.end(), [&](const Ref<Canvas>& other) {
    return other && other->sortingOrder() > canvas.sortingOrder();
  });
  canvases_.insert(after, canvas);
  repaint();
}

void UiSystem::removeCanvas(Canvas& canvas) {
  // Also drops the references to canvases that no longer exist.
  std::erase_if(canvases_, [&](const Ref<Canvas>& other) { return !other || other.get() == &canvas; });
  repaint();
}

std::vector<Canvas*> UiSystem::canvasesToDraw(Canvas::Space space) const {
  std::vector<Canvas*> found;
  for (const Ref<Canvas>& canvas : canvases_) {
    if (isDrawnSeparately(canvas.get(), space)) found.push_back(canvas.get());
  }
  return found;
}

Mat4 UiSystem::toPixels(const RectTransform& rect) const {
  const bool onScreen = spaceOf(rect) == Canvas::Space::Screen;
  return (onScreen ? uiToPixels() : worldToPixels_) * rect.object().worldMatrix();
}

Vec2 UiSystem::toScreen(const RectTransform& rect, Vec2 localPoint) const {
  const Vec4 point = toPixels(rect) * Vec4(localPoint, 0, 1);
  return Vec2(point) / point.w;
}

// Finds the point (x, y, 0) on the rectangle's plane that is projected to the pixel.
Vec2 UiSystem::fromScreen(const RectTransform& rect, Vec2 pixel) const {
  const Mat4 matrix = toPixels(rect);
  // The point must satisfy x * column 0 + y * column 1 + column 3 = 0 once pixel * w is subtracted
  // from each. Column 2 is left out because z is 0. The two equations are then solved with
  // determinants.
  const auto row = [&](int column) { return Vec2(matrix[column]) - pixel * matrix[column].w; };
  const Vec2 x = row(0), y = row(1), rest = -row(3);
  const float determinant = x.x * y.y - y.x * x.y;
  // The plane is seen edge-on or has no extent. The huge result lies outside any ordinary
  // rectangle, so nothing is hit.
  if (determinant == 0) return Vec2(std::numeric_limits<float>::max());
  return Vec2(rest.x * y.y - y.x * rest.y, x.x * rest.y - rest.x * x.y) / determinant;
}

std::vector<UiHit> UiSystem::hitsAt(Vec2 screenPoint) {
  std::vector<UiHit> hits;
  // World canvases come first because the screen's UI covers them. After the reversal, the front
  // of the list is the topmost hit.
  for (const Canvas::Space space : {Canvas::Space::World, Canvas::Space::Screen}) {
    for (Canvas* canvas : canvasesToDraw(space)) collectHits(canvas->rect(), screenPoint, *canvas, hits);
  }
  std::reverse(hits.begin(), hits.end());
  return hits;
}

// While something is selected, every touch is claimed, even one beside the UI.
bool UiSystem::claimsTouchAt(Vec2 screenPoint) { return selected() || !hitsAt(screenPoint).empty(); }

bool UiSystem::ignoresTapAt(Vec2 screenPoint) { return pointers_->ignoresTapAt(screenPoint); }

// An inactive object doesn't count as selected, but it is remembered and counts again once it is
// active.
Object* UiSystem::selected() const { return selected_ && selected_->isActive() ? selected_.get() : nullptr; }

void UiSystem::select(Object* object) { selected_ = object; }

std::optional<Rect> UiSystem::caret() const {
  const Object* field = selected();
  const auto* writer = field ? field->get<KeyHandler>() : nullptr;
  return writer && writer->wantsKeys() ? std::optional(writer->caret()) : std::nullopt;
}

void UiSystem::handlePointers() {
  const bool hasSurfaces = std::any_of(canvases_.begin(), canvases_.end(), [](const Ref<Canvas>& canvas) {
    return isDrawnSeparately(canvas.get(), Canvas::Space::World);
  });
  // The projection is only needed for canvases in the world. If there is no main camera, the last
  // matrix stays in use.
  const Camera* main = hasSurfaces ? Camera::main(world_) : nullptr;
  if (main) worldToPixels_ = worldToPixels(main->projection());
  pointers_->step();
}

void UiSystem::requestLayout(RectTransform& rect) {
  if (rect.isActiveAndEnabled()) unsettled_.push_back(rect);
}

// Arranging may request further layouts. These gather in the emptied `unsettled_` and run in the
// next pass; whatever remains after the last pass is dropped.
void UiSystem::layout() {
  for (int pass = 0; pass < LayoutPasses && !unsettled_.empty(); ++pass) {
    std::swap(unsettled_, settling_);
    changed_.clear();
    for (const Ref<RectTransform>& rect : settling_) {
      // The rectangle may have been destroyed or disabled since it was requested.
      if (rect && rect->isActiveAndEnabled()) changed_.push_back(rect.get());
    }
    settling_.clear();
    Layout::arrangeAll(changed_);
  }
  unsettled_.clear();
}

// Finds the particles and models that are descendants of UI elements. Called in each frame, because renderers don't
// notify the UI.
void UiSystem::findRenderers() {
  renderers_.clear();
  for (const Renderer* renderer : world_.service<Enabled<Renderer>>().all()) {
    const Object* object = &renderer->object();
    // The UI lies around Origin, away from the game's world, so half of its height separates the
    // two.
    if (object->position().y < Origin.y * 0.5f) continue;  // belongs to the game's world
    while (object && !rectOf(*object)) object = object->parent();
    if (!object) continue;
    const RectTransform& owner = *rectOf(*object);
    // The nearest rectangle above owns the renderer. Those of a ModelView are left out and don't
    // cause a repaint here.
    if (!dynamic_cast<const ModelView*>(owner.graphic)) renderers_[&owner].push_back(renderer);
  }
}

void UiSystem::paintRenderers(UiPainter& painter, const RectTransform& rect) {
  const auto found = renderers_.find(&rect);
  if (found == renderers_.end()) return;
  const std::vector<const Renderer*>& own = found->second;
  // Draws through the UI's camera and lets only this rectangle's own renderers into the view.
  painter.drawView(viewOf(world_, camera(), screen_, [&](const Renderer& renderer) {
    return std::find(own.begin(), own.end(), &renderer) != own.end();
  }));
}

// Paints the graphic, then the children, then the renderers over them. Opacity and mask enclose
// the children and renderers, so each push needs its pop in reverse order.
void UiSystem::paintTree(UiPainter& painter, const Mat4& toPixels, RectTransform& rect) {
  const float opacity = rect.group ? rect.group->opacity() : 1;
  // Returns before anything is pushed, and also keeps animations in an invisible tree from causing
  // repaints.
  if (opacity <= 0) return;
  if (rect.group) painter.pushOpacity(opacity);
  painter.setTransform(toPixels * rect.object().worldMatrix());
  if (rect.graphic && (!rect.mask || rect.mask->showsImage())) {
    // A graphic may draw beyond its rectangle, so the test for visibility is widened on both
    // sides: 10 beyond makes a width of 100 into 120.
    const Vec2 beyond = rect.graphic->overflow();
    const Rect area{rect.rect().min - beyond, rect.size() + beyond * 2.0f};
    if (painter.isVisible(area)) runGuarded(rect.object().name, [&] { rect.graphic->paint(painter); });
    moving_ |= rect.graphic->isAnimated();
  }
  if (rect.mask) rect.mask->push(painter);
  // Copies the list, because painting may change the children.
  for (Object* child : std::vector<Object*>(rect.object().children())) {
    RectTransform* below = rectOf(*child);
    if (below && child->isActive() && !hasOwnSorting(*below)) paintTree(painter, toPixels, *below);
  }
  paintRenderers(painter, rect);
  if (rect.mask) rect.mask->pop(painter);
  if (rect.group) painter.popOpacity();
}

void UiSystem::paintCanvases(UiPainter& painter, Canvas::Space space, const Mat4& toPixels) {
  for (Canvas* canvas : canvasesToDraw(space)) {
    // The walk starts at the canvas, so the groups above it have to be applied here.
    painter.pushOpacity(inheritedOpacity(canvas->object()));
    paintTree(painter, toPixels, canvas->rect());
    painter.popOpacity();
  }
}

void UiSystem::paint(Frame& frame) {
  findRenderers();
  // `moving_` still holds the last painting's result, so the UI is painted once more after the
  // last animation or renderer has gone, which removes its picture.
  if (!upToDate_ || moving_ || !renderers_.empty()) {
    *painted_ = Frame{.screen = screen_};
    // Reset before painting; paintTree sets it again if it meets an animated graphic.
    moving_ = !renderers_.empty();
    UiPainter painter(*painted_);
    paintCanvases(painter, Canvas::Space::Screen, uiToPixels());
    upToDate_ = true;
  }
  frame.views.insert(frame.views.end(), painted_->views.begin(), painted_->views.end());
}

void UiSystem::paintWorld(Frame& frame, const View& camera) {
  if (canvasesToDraw(Canvas::Space::World).empty()) return;
  UiPainter painter(frame, camera);
  // The view's camera does the projection, so positions stay in world units.
  paintCanvases(painter, Canvas::Space::World, Mat4(1));
}

}  // namespace talvora
