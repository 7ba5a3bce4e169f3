#include "apps/playthrough/runner/Roam.hpp"

#include <algorithm>
#include <deque>

#include "apps/playthrough/player/ScriptLine.hpp"
#include "apps/playthrough/runner/Entering.hpp"
#include "apps/playthrough/runner/Follow.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/ui/framework/core/UIDim.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/ui/widgets/InputField.hpp"

namespace talvora::playthrough {
namespace {

// Widgets that must not be tapped, as parts of their paths: they would log the player out or end the game.
constexpr std::string_view OffLimits[]{"Logout",  "LogOut",   "Withdraw",
                                       "UITools", "UIDebug/", "UIExitPopup/Frame/Buttons/ButtonConfirm"};
constexpr int GesturesBetweenReturns = 50, TriesToReturn = 150;
constexpr int SecondsOfWaitSign = 60;
constexpr std::size_t GesturesTold = 16;

class Roamer {
 public:
  Roamer(Simulation& simulation, std::uint64_t seed)
      : simulation_(simulation),
        hands_(simulation.Playing().Player()),
        random_(seed),
        hadMainDisplay_(HasMainDisplay()),
        dimsAtStart_(Dims()) {}

  std::set<std::string> Seen;

  void Roam(int count, int kills) {
    for (int done = 1; done <= count; ++done) {
      Act();
      Pause();
      if (Chance(static_cast<float>(kills) / static_cast<float>(count))) Kill();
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
    return hits.empty() ? "the scene" : Eyes::pathOf(*hits.front().object);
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
    hands_.world().forEachRoot([&](const Object& root) { Collect<Kinds...>(root, objects); });
    while (!objects.empty()) {
      std::swap(objects.back(), objects[random_.range(std::int64_t{0}, std::ssize(objects))]);
      if (const auto point = hands_.eyes().pointOn(*objects.back()); point && !IsOffLimits(*point)) return point;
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
  void DoubleTap(Vec2 point) {
    Tell("double tap", point);
    hands_.tap(point);
    hands_.tap(point);
  }
  void Hold(Vec2 point) {
    Tell("hold", point);
    hands_.press(point);
    hands_.wait(1);
    hands_.release();
  }
  void Drag(Vec2 point) {
    Tell("drag from", point);
    hands_.press(point);
    hands_.move(Anywhere());
    hands_.release();
  }
  void HoldAndDrag(Vec2 point) {
    Tell("hold and drag from", point);
    hands_.press(point);
    hands_.wait(1);
    hands_.move(Anywhere());
    hands_.drop();
  }
  void Flick(Vec2 point) {
    Tell("flick from", point);
    hands_.flick(point, (Anywhere() - point) * 0.5f);
  }
  void Wheel(Vec2 point) {
    Tell("wheel", point);
    hands_.wheel(point, random_.range(-10.0f, 10.0f));
  }
  void TwoFingers(Vec2 point) {
    Tell("two fingers", point);
    hands_.twoFingers(point, (Anywhere() - point) * 0.3f, random_.range(0.2f, 3.0f));
  }
  // Taps with a second finger while the first one is still down elsewhere.
  void TapBesideFinger(Vec2 point) {
    Tell("finger down", point);
    hands_.press(point);
    if (const Vec2 other = Target(); !IsOffLimits(other)) {
      Tell("second finger", other);
      hands_.press(other, 2);
      hands_.release(2);
    }
    hands_.release();
  }

  bool IsWriting() const { return std::ranges::any_of(hands_.world().findAll<InputField>(), &InputField::isEditing); }
  void Write() {
    static constexpr const char* Texts[]{"Hi",
                                         "12",
                                         "-1",
                                         "99999999999999999999",
                                         "<b>{0} %s</b> &lt;",
                                         "안녕 😀",
                                         " ",
                                         "a line that is far longer than any name, note or number that anybody needs"};
    Write(Texts[random_.range(std::int64_t{0}, std::ssize(Texts))]);
  }
  void Write(const std::string& text) {
    Tell("type \"" + text + '"');
    hands_.type(text);
    if (Chance(0.5f)) hands_.key(Key::Enter);
  }

  void WriteName() {
    constexpr int LongestName = 8;
    for (int i = 0; i < LongestName; ++i) hands_.key(Key::Backspace);
    const std::string name = "Mia" + std::to_string(++names_);  // names must be unique
    Tell("type \"" + name + '"');
    hands_.type(name);
    hands_.key(Key::Enter);
  }

  void Act() {
    if (IsWriting() && Chance(0.7f)) return Write();
    if (Chance(0.06f)) return Back();
    static constexpr std::pair<float, void (Roamer::*)(Vec2)> Gestures[]{
        {0.05f, &Roamer::DoubleTap},  {0.05f, &Roamer::Hold},           {0.04f, &Roamer::HoldAndDrag},
        {0.09f, &Roamer::Drag},       {0.02f, &Roamer::Flick},          {0.02f, &Roamer::Wheel},
        {0.02f, &Roamer::TwoFingers}, {0.02f, &Roamer::TapBesideFinger}};
    const Vec2 point = Target();
    if (IsOffLimits(point)) return;
    float kind = random_.unit();
    for (const auto& [share, gesture] : Gestures) {
      if ((kind -= share) < 0) return (this->*gesture)(point);
    }
    Tap(point);
  }

  // Sends all deferred requests, as the game would do during the time that is about to be skipped. Returns false if it
  // takes longer than a second.
  bool HasTold() {
    NetworkManager& network = NetworkManager::Instance();
    network.RequestLazy();
    network.SendRequest();
    return hands_.waitFor(1, [&] { return network.IsIdle(); });
  }
  void Pass(std::chrono::minutes time) {
    Tell("pass " + std::to_string(time.count()) + " minutes");
    simulation_.Pass(time);
  }
  // Puts the game into the background for a while. If it stays there too long, it restarts.
  void LeaveFor(std::chrono::minutes time) {
    simulation_.Playing().Game().pause();
    Pass(time);
    lastGestures_.back() += " away from the game";
    simulation_.Playing().Game().resume();
    hands_.wait(1);
    if (hands_.world().find("UITitle")) EnterGame(simulation_);
  }

  // Waits for a random time, often so short that the next gesture interrupts an animation.
  void Pause() {
    using namespace std::chrono_literals;
    if (Chance(0.03f)) {
      constexpr std::chrono::minutes Jumps[]{1min, 10min, 1h, 24h};
      const auto jump = Jumps[random_.range(std::int64_t{0}, std::ssize(Jumps))];
      if (Chance(0.1f))
        LeaveFor(jump);
      else if (HasTold())
        Pass(jump);
    }
    hands_.wait(random_.range(0.0f, Chance(0.1f) ? 2.0f : 0.4f));
    Look();
  }

  void Look() {
    if (!simulation_.InHand().IsRunning()) throw ScriptFailure("the game has ended");
    const UIManager& ui = UIManager::Instance();
    using enum UIManager::Layer;
    for (const auto layer : {World, Main, Sub, Popup, Tutorial, Loading, Debug}) {
      for (const Object* child : ui.LayerRect(layer).object().children()) {
        const std::string name = child->name.substr(0, child->name.find('('));
        if (child->isActive() && UIManager::FindScreenType(name)) Seen.insert(name);
      }
    }
    // Answer the popups that ask whether to try again, or wait for the server.
    const auto waits = [&] { return ui.IsUiActive("UINetwork") || ui.IsUiActive("UINetworkError"); };
    for (int seconds = 0; waits(); ++seconds) {
      if (seconds == SecondsOfWaitSign) throw ScriptFailure("the wait sign doesn't disappear");
      for (const char* answer : {"UIPlatformDialog/ButtonNo", "UIPlatformPage/Close", "UINetworkError/ButtonConfirm"}) {
        const Object* button = hands_.eyes().find(answer);
        if (const auto point = button ? hands_.eyes().pointOn(*button) : std::nullopt) {
          Tap(*point);
          seconds = 0;
        }
      }
      hands_.waitFor(1, [&] { return !waits(); });
    }
  }

  void Kill() {
    Tell("killed");
    KillAndAgree(simulation_);
  }

  // Describes what keeps the player from the main display, or returns null.
  const char* Unfinished() const {
    if (hadMainDisplay_ && !HasMainDisplay()) return "the main display doesn't return";
    if (Dims() > dimsAtStart_) return "a dim doesn't disappear";
    if (UIManager::Instance().IsUiActive("UIBuildButtons")) return "a building is still being placed";
    return nullptr;
  }

  // Returns to the main display by following the tutorial's hints or pressing the back key, or else by tapping any
  // widget.
  void Return() {
    for (int tries = 0; const char* unfinished = Unfinished(); ++tries) {
      if (tries == TriesToReturn) throw ScriptFailure(unfinished);
      const bool triesAnything = tries % 3 == 2;
      if (!triesAnything && HintShown(hands_) && !UIManager::Instance().IsUiActive("UIExitPopup")) {
        Tell("as the tutorial shows");
        ObeyHint(hands_);
      } else {
        const auto point = triesAnything ? PointOnWidget() : std::nullopt;
        point ? Tap(*point) : Back();
        if (IsWriting()) WriteName();  // a new account asks for a name
      }
      hands_.wait(1);
      Look();
    }
  }

  Simulation& simulation_;
  Hands& hands_;
  Random random_;
  const bool hadMainDisplay_;
  const std::size_t dimsAtStart_;
  int names_ = 0;  // number of names typed so far
  std::deque<std::string> lastGestures_;
};

}  // namespace

std::set<std::string> Roam(Simulation& simulation, int count, std::uint64_t seed, int kills) {
  Roamer roamer(simulation, seed);
  simulation.Watching().AllowsStopsAtStart = true;
  try {
    roamer.Roam(count, kills);
  } catch (const ScriptFailure& failure) {
    throw ScriptFailure(failure.what() + ("\nafter:" + roamer.LastGestures()));
  }
  simulation.Watching().AllowsStopsAtStart = false;
  return roamer.Seen;
}

}  // namespace talvora::playthrough
