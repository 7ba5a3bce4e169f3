#include "apps/playthrough/runner/Roam.hpp"

#include <algorithm>
#include <deque>

#include "client/ui/framework/core/UIDim.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/app/ScriptLine.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/ui/widgets/Selectable.hpp"

namespace talvora::playthrough {
namespace {

// Parts of the paths of widgets that would end the roaming.
constexpr std::string_view OffLimits[]{"Logout",  "LogOut",   "Withdraw",
                                       "UITools", "UIDebug/", "UIExitPopup/Frame/Buttons/ButtonConfirm"};
constexpr int GesturesBetweenReturns = 50, TriesToReturn = 80;
constexpr double SecondsOfWaitSign = 60;
constexpr std::size_t GesturesTold = 8;

class Roamer {
 public:
  Roamer(Stage& stage, std::uint64_t seed)
      : stage_(stage),
        hands_(stage.Playing().Player()),
        random_(seed),
        hadMainDisplay_(HasMainDisplay()),
        dimsAtStart_(Dims()) {}

  std::set<std::string> Seen;

  void Roam(int count) {
    for (int done = 1; done <= count; ++done) {
      Act();
      Pause();
      if (done % GesturesBetweenReturns == 0 || done == count) Return();
    }
  }

  std::string LastGestures() const {
    std::string lines;
    for (const std::string& gesture : lastGestures_) lines += "\n  " + gesture;
    return lines;
  }

 private:
  bool Chance(float share) { return random_.unit() < share; }
  Vec2 ScreenSize() const { return hands_.world().service<UiSystem>().screen(); }
  bool HasMainDisplay() const { return UIManager::Instance().IsUiActive("UIMain"); }
  std::size_t Dims() const { return hands_.world().findAll<UIDim>().size(); }

  std::string NameAt(Vec2 point) const {
    const std::vector<UiHit> hits = hands_.world().service<UiSystem>().hitsAt(point);
    return hits.empty() ? "the scene" : UiDriver::pathOf(*hits.front().object);
  }
  bool IsOffLimits(Vec2 point) const {
    const std::string name = NameAt(point);
    return std::ranges::any_of(OffLimits, [&](std::string_view part) { return name.find(part) != name.npos; });
  }
  void Tell(const std::string& gesture, std::optional<Vec2> point = {}) {
    if (lastGestures_.size() == GesturesTold) lastGestures_.pop_front();
    lastGestures_.push_back(gesture);
    if (!point) return;
    lastGestures_.back() +=
        " " + std::to_string(int(point->x)) + "," + std::to_string(int(point->y)) + " on " + NameAt(*point);
  }

  template <class... Kinds>
  std::optional<Vec2> PointOnAny() {
    std::vector<const Object*> objects;
    hands_.world().eachRoot([&](const Object& root) { Collect<Kinds...>(root, objects); });
    while (!objects.empty()) {
      std::swap(objects.back(), objects[random_.range(std::int64_t{0}, std::ssize(objects))]);
      if (const auto point = hands_.pointOn(*objects.back()); point && !IsOffLimits(*point)) return point;
      objects.pop_back();
    }
    return std::nullopt;
  }
  template <class... Kinds>
  static void Collect(const Object& object, std::vector<const Object*>& found) {
    if (!object.isActive()) return;
    if ((object.get<Kinds>() || ...)) found.push_back(&object);
    for (const Object* child : object.children()) Collect<Kinds...>(*child, found);
  }
  std::optional<Vec2> PointOnWidget() { return PointOnAny<PointerClickHandler, PointerDownHandler, DragHandler>(); }
  Vec2 Anywhere() { return Vec2{random_.unit(), random_.unit()} * ScreenSize(); }
  Vec2 Target() {
    std::optional<Vec2> point = Chance(0.25f) ? PointOnAny<Collider>() : std::nullopt;
    if (!point && Chance(0.85f)) point = PointOnWidget();
    return point ? *point : Anywhere();
  }

  void Back() {
    Tell("key back");
    hands_.key(Key::Escape);
  }
  void Tap(Vec2 point) {
    Tell("tap", point);
    hands_.tap(point);
  }

  void Act() {
    const float kind = random_.unit();
    if (kind < 0.08f) return Back();
    const Vec2 point = Target();
    if (IsOffLimits(point)) return;
    if (kind > 0.28f) return Tap(point);
    const bool holds = kind<0.16f, drags = kind> 0.13f;
    Tell(!drags ? "hold" : holds ? "hold and drag from" : "drag from", point);
    hands_.press(point);
    if (holds) hands_.wait(1);
    if (drags) hands_.move(Anywhere());
    hands_.release();
  }

  // Often so short that the next gesture comes in the middle of an animation.
  void Pause() {
    using namespace std::chrono_literals;
    if (Chance(0.03f)) {
      constexpr std::chrono::minutes Jumps[]{1min, 10min, 1h, 24h};
      const auto jump = Jumps[random_.range(std::int64_t{0}, std::ssize(Jumps))];
      Tell("pass " + std::to_string(jump.count()) + " minutes");
      stage_.Pass(jump);
    }
    hands_.wait(random_.range(0.0f, Chance(0.1f) ? 2.0f : 0.4f));
    Look();
  }

  void Look() {
    if (!stage_.InHand().IsRunning()) throw ScriptFailure("the game has ended");
    const UIManager& ui = UIManager::Instance();
    using enum UIManager::Layer;
    for (const auto layer : {Main, Sub, Popup, Tutorial, Loading, Debug}) {
      for (const Object* child : ui.LayerRect(layer).object().children()) {
        const std::string name = child->name.substr(0, child->name.find('('));
        if (child->isActive() && UIManager::FindScreenType(name)) Seen.insert(name);
      }
    }
    // It covers everything, so that no input could help it.
    if (!hands_.waitFor(SecondsOfWaitSign, [&] { return !ui.IsUiActive("UINetwork"); }))
      throw ScriptFailure("the wait sign stays");
  }

  // By the back key where that helps, else by whatever can be tapped.
  void Return() {
    const auto lacksMainDisplay = [&] { return hadMainDisplay_ && !HasMainDisplay(); };
    for (int tries = 0; lacksMainDisplay() || Dims() > dimsAtStart_; ++tries) {
      if (tries == TriesToReturn)
        throw ScriptFailure(lacksMainDisplay() ? "the main display doesn't return" : "a dim stays");
      const auto point = tries % 3 == 2 ? PointOnWidget() : std::nullopt;
      point ? Tap(*point) : Back();
      hands_.wait(1);
      Look();
    }
  }

  Stage& stage_;
  Hands& hands_;
  Random random_;
  const bool hadMainDisplay_;
  const std::size_t dimsAtStart_;
  std::deque<std::string> lastGestures_;
};

}  // namespace

std::set<std::string> Roam(Stage& stage, int count, std::uint64_t seed) {
  Roamer roamer(stage, seed);
  try {
    roamer.Roam(count);
  } catch (const ScriptFailure& failure) {
    throw ScriptFailure(failure.what() + ("\nafter:" + roamer.LastGestures()));
  }
  return roamer.Seen;
}

}  // namespace talvora::playthrough
