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

// Parts of the paths of widgets that must not be tapped, because they would log the player out or end the game.
constexpr std::string_view OffLimits[]{"Logout",  "LogOut",   "Withdraw",
                                       "UITools", "UIDebug/", "UIExitPopup/Frame/Buttons/ButtonConfirm"};
constexpr int GesturesBetweenReturns = 50, TriesToReturn = 150;
constexpr int SecondsOfWaitSign = 60;
constexpr std::size_t GesturesTold = 16;

class Roamer {
 public:
  Roamer(Simulation& simulation, std::uint64_t seed)
      : simulation_(simulation),
        input_(simulation.StartedDevice().Player()),
        random_(seed),
        hadMainDisplay_(HasMainDisplay()),
        dimsAtStart_(CountDims()) {}

  std::set<std::string> Seen;

  void Roam(int count, int kills) {
    for (int done = 1; done <= count; ++done) {
      MakeRandomGesture();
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
  Vec2 ScreenSize() const { return input_.world().service<UiSystem>().screen(); }
  bool HasMainDisplay() const { return UIManager::Instance().IsUiActive("UIMain"); }
  std::size_t CountDims() const { return input_.world().findAll<UIDim>().size(); }

  std::string NameAt(Vec2 point) const {
    const std::vector<UiHit> hits = input_.world().service<UiSystem>().hitsAt(point);
    return hits.empty() ? "the scene" : ScreenReader::pathOf(*hits.front().object);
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
  std::optional<Vec2> FindPointOnAny() {
    std::vector<const Object*> objects;
    input_.world().forEachRoot([&](const Object& root) { Collect<Kinds...>(root, objects); });
    while (!objects.empty()) {
      std::swap(objects.back(), objects[random_.range(std::int64_t{0}, std::ssize(objects))]);
      if (const auto point = input_.screenReader().findTapPoint(*objects.back()); point && !IsOffLimits(*point))
        return point;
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
  std::optional<Vec2> FindPointOnWidget() {
    return FindPointOnAny<PointerClickHandler, PointerDownHandler, DragHandler>();
  }
  Vec2 RandomPoint() { return Vec2{random_.unit(), random_.unit()} * ScreenSize(); }
  Vec2 Target() {
    std::optional<Vec2> point = Chance(0.25f) ? FindPointOnAny<Collider>() : std::nullopt;
    if (!point && Chance(0.85f)) point = FindPointOnWidget();
    return point ? *point : RandomPoint();
  }

  void PressBack() {
    Tell("key back");
    input_.key(Key::Escape);
  }
  void Tap(Vec2 point) {
    Tell("tap", point);
    input_.tap(point);
  }
  void DoubleTap(Vec2 point) {
    Tell("double tap", point);
    input_.tap(point);
    input_.tap(point);
  }
  void Hold(Vec2 point) {
    Tell("hold", point);
    input_.press(point);
    input_.wait(1);
    input_.release();
  }
  void Drag(Vec2 point) {
    Tell("drag from", point);
    input_.press(point);
    input_.move(RandomPoint());
    input_.release();
  }
  void HoldAndDrag(Vec2 point) {
    Tell("hold and drag from", point);
    input_.press(point);
    input_.wait(1);
    input_.move(RandomPoint());
    input_.releaseAtRest();
  }
  void Flick(Vec2 point) {
    Tell("flick from", point);
    input_.flick(point, (RandomPoint() - point) * 0.5f);
  }
  void Wheel(Vec2 point) {
    Tell("wheel", point);
    input_.wheel(point, random_.range(-10.0f, 10.0f));
  }
  void MoveTwoFingers(Vec2 point) {
    Tell("two fingers", point);
    input_.moveTwoFingers(point, (RandomPoint() - point) * 0.3f, random_.range(0.2f, 3.0f));
  }
  // Taps with a second finger while the first one is still down elsewhere.
  void TapWithSecondFinger(Vec2 point) {
    Tell("finger down", point);
    input_.press(point);
    if (const Vec2 other = Target(); !IsOffLimits(other)) {
      Tell("second finger", other);
      input_.press(other, 2);
      input_.release(2);
    }
    input_.release();
  }

  bool IsTyping() const { return std::ranges::any_of(input_.world().findAll<InputField>(), &InputField::isEditing); }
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
    input_.type(text);
    if (Chance(0.5f)) input_.key(Key::Enter);
  }

  void TypeName() {
    constexpr int LongestName = 8;
    for (int i = 0; i < LongestName; ++i) input_.key(Key::Backspace);
    const std::string name = "Mia" + std::to_string(++names_);  // names must be unique
    Tell("type \"" + name + '"');
    input_.type(name);
    input_.key(Key::Enter);
  }

  void MakeRandomGesture() {
    if (IsTyping() && Chance(0.7f)) return Write();
    if (Chance(0.06f)) return PressBack();
    static constexpr std::pair<float, void (Roamer::*)(Vec2)> Gestures[]{
        {0.05f, &Roamer::DoubleTap},      {0.05f, &Roamer::Hold},
        {0.04f, &Roamer::HoldAndDrag},    {0.09f, &Roamer::Drag},
        {0.02f, &Roamer::Flick},          {0.02f, &Roamer::Wheel},
        {0.02f, &Roamer::MoveTwoFingers}, {0.02f, &Roamer::TapWithSecondFinger}};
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
  bool SendDeferredRequests() {
    NetworkManager& network = NetworkManager::Instance();
    network.RequestLazy();
    network.SendRequest();
    return input_.waitFor(1, [&] { return network.IsIdle(); });
  }
  void PassTime(std::chrono::minutes time) {
    Tell("pass " + std::to_string(time.count()) + " minutes");
    simulation_.AdvanceClock(time);
  }
  // Puts the game into the background for a while. If it stays there too long, it restarts.
  void PauseGameFor(std::chrono::minutes time) {
    simulation_.StartedDevice().Game().pause();
    PassTime(time);
    lastGestures_.back() += " away from the game";
    simulation_.StartedDevice().Game().resume();
    input_.wait(1);
    if (input_.world().find("UITitle")) EnterGame(simulation_);
  }

  // Waits for a random time, often so short that the next gesture interrupts an animation.
  void Pause() {
    using namespace std::chrono_literals;
    if (Chance(0.03f)) {
      constexpr std::chrono::minutes Jumps[]{1min, 10min, 1h, 24h};
      const auto jump = Jumps[random_.range(std::int64_t{0}, std::ssize(Jumps))];
      if (Chance(0.1f))
        PauseGameFor(jump);
      else if (SendDeferredRequests())
        PassTime(jump);
    }
    input_.wait(random_.range(0.0f, Chance(0.1f) ? 2.0f : 0.4f));
    HandleOpenScreens();
  }

  void HandleOpenScreens() {
    if (!simulation_.CurrentDevice().IsRunning()) throw ScriptFailure("the game has ended");
    const UIManager& ui = UIManager::Instance();
    using enum UIManager::Layer;
    for (const auto layer : {World, Main, Sub, Popup, Tutorial, Loading, Debug}) {
      for (const Object* child : ui.LayerRect(layer).object().children()) {
        const std::string name = child->name.substr(0, child->name.find('('));
        if (child->isActive() && UIManager::FindScreenType(name)) Seen.insert(name);
      }
    }
    // Wait for pending responses. Meanwhile, close error messages and the platform's dialogs.
    const auto waits = [&] { return ui.IsUiActive("UINetwork") || ui.IsUiActive("UINetworkError"); };
    for (int seconds = 0; waits(); ++seconds) {
      if (seconds == SecondsOfWaitSign) throw ScriptFailure("the wait sign doesn't disappear");
      for (const char* answer : {"UIPlatformDialog/ButtonNo", "UIPlatformPage/Close", "UINetworkError/ButtonConfirm"}) {
        const Object* button = input_.screenReader().find(answer);
        if (const auto point = button ? input_.screenReader().findTapPoint(*button) : std::nullopt) {
          Tap(*point);
          seconds = 0;
        }
      }
      input_.waitFor(1, [&] { return !waits(); });
    }
  }

  void Kill() {
    Tell("killed");
    KillAndCompareWithServer(simulation_);
  }

  // Describes what keeps the player from the main display, or returns null.
  const char* DescribeObstacle() const {
    if (hadMainDisplay_ && !HasMainDisplay()) return "the main display doesn't return";
    if (CountDims() > dimsAtStart_) return "a dim doesn't disappear";
    if (UIManager::Instance().IsUiActive("UIBuildButtons")) return "a building is still being placed";
    return nullptr;
  }

  // Returns to the main display by following the tutorial's hints or pressing the back key, or else by tapping any
  // widget.
  void Return() {
    for (int tries = 0; const char* unfinished = DescribeObstacle(); ++tries) {
      if (tries == TriesToReturn) throw ScriptFailure(unfinished);
      const bool triesAnything = tries % 3 == 2;
      if (!triesAnything && FindHint(input_) && !UIManager::Instance().IsUiActive("UIExitPopup")) {
        Tell("as the tutorial shows");
        FollowHint(input_);
      } else {
        const auto point = triesAnything ? FindPointOnWidget() : std::nullopt;
        point ? Tap(*point) : PressBack();
        if (IsTyping()) TypeName();  // a new account asks for a name
      }
      input_.wait(1);
      HandleOpenScreens();
    }
  }

  Simulation& simulation_;
  InputSimulator& input_;
  Random random_;
  const bool hadMainDisplay_;
  const std::size_t dimsAtStart_;
  int names_ = 0;  // number of names typed so far
  std::deque<std::string> lastGestures_;
};

}  // namespace

std::set<std::string> Roam(Simulation& simulation, int count, std::uint64_t seed, int kills) {
  Roamer roamer(simulation, seed);
  simulation.GetErrorChecker().AllowsStopsAtStart = true;
  try {
    roamer.Roam(count, kills);
  } catch (const ScriptFailure& failure) {
    throw ScriptFailure(failure.what() + ("\nafter:" + roamer.LastGestures()));
  }
  simulation.GetErrorChecker().AllowsStopsAtStart = false;
  return roamer.Seen;
}

}  // namespace talvora::playthrough
