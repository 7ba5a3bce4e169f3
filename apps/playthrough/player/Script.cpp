/*
 * Plays script lines: the first word picks a command, which takes its own arguments from the line
 * and turns them into gestures of the InputSimulator. Places and goals are resolved to pixels
 * while the line is read, so the order of reading must follow the order of the words. Conditions
 * are parsed once into a function that can be asked again in every frame; it returns nothing when
 * the condition is met, and otherwise the reason why not. Errors are thrown as ScriptFailure and
 * end the script, since nothing here catches them.
 */
#include "apps/playthrough/player/Script.hpp"

#include <algorithm>
#include <ranges>

#include "engine/ui/UiSystem.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

constexpr double UsualPatience = 30, UsualHold = 1;
constexpr float NearTheMiddle = 30;  // pixels

// Reads "640,360", "50%,50%" (of `whole`) or "10,0,-5". Returns an empty list for any other text.
std::vector<float> parseCoordinates(std::string_view text, Vec2 whole) {
  std::vector<float> numbers;
  for (const auto part : std::views::split(text, ',')) {
    const std::string_view word(part.begin(), part.end());
    // Only the first two numbers can be shares, as `whole` has just two components. The count of
    // numbers read so far is also the axis: on a screen of 1280 x 720, "50%,50%" gives 640 and
    // 360.
    const bool isShare = word.ends_with('%') && numbers.size() < 2;
    const auto number = parseFiniteNumber(word.substr(0, word.size() - isShare));
    if (!number) return {};
    numbers.push_back(static_cast<float>(isShare ? *number / 100 * whole[int(numbers.size())] : *number));
  }
  return numbers;
}

// Letters and digits are computed from the first key of their range, so Key must list A to Z and 0
// to 9 without gaps: "c" is Key::A + 2.
Key findKey(const std::string& name) {
  static const std::map<std::string, Key> keys{
      {"back", Key::Escape}, {"enter", Key::Enter}, {"backspace", Key::Backspace}, {"delete", Key::Delete},
      {"tab", Key::Tab},     {"space", Key::Space}, {"left", Key::Left},           {"right", Key::Right},
      {"up", Key::Up},       {"down", Key::Down},   {"home", Key::Home},           {"end", Key::End}};
  if (const auto found = keys.find(name); found != keys.end()) return found->second;
  if (name.size() == 1 && name[0] >= 'a' && name[0] <= 'z') return Key(int(Key::A) + name[0] - 'a');
  if (name.size() == 1 && name[0] >= '0' && name[0] <= '9') return Key(int(Key::Digit0) + name[0] - '0');
  throw ScriptFailure("there is no key \"" + name + "\"");
}

// Plays or checks a single line. The conditions it makes capture `this`, so they must not outlive
// it.
class LinePlayer {
 public:
  LinePlayer(ScriptLine& line, InputSimulator& input, const ConditionReader& moreConditions)
      : line_(line), input_(input), screenReader_(input.screenReader()), moreConditions_(moreConditions) {}

  void play() {
    static const std::map<std::string, void (LinePlayer::*)()> commands{{"wait", &LinePlayer::wait},
                                                                        {"until", &LinePlayer::waitUntilMet},
                                                                        {"expect", &LinePlayer::expect},
                                                                        {"tap", &LinePlayer::tap},
                                                                        {"doubletap", &LinePlayer::doubleTap},
                                                                        {"rightclick", &LinePlayer::rightClick},
                                                                        {"hold", &LinePlayer::hold},
                                                                        {"drag", &LinePlayer::drag},
                                                                        {"flick", &LinePlayer::flick},
                                                                        {"pinch", &LinePlayer::pinch},
                                                                        {"pan", &LinePlayer::pan},
                                                                        {"wheel", &LinePlayer::wheel},
                                                                        {"look", &LinePlayer::scrollToPlace},
                                                                        {"press", &LinePlayer::press},
                                                                        {"move", &LinePlayer::move},
                                                                        {"release", &LinePlayer::release},
                                                                        {"type", &LinePlayer::type},
                                                                        {"key", &LinePlayer::key}};
    const std::string name = line_.takeWord();
    const auto command = commands.find(name);
    if (command == commands.end()) throw ScriptFailure("there is no command \"" + name + "\"");
    (this->*command->second)();
    // Comes last because only the command knows how many words it takes.
    line_.end();
  }
  bool isMet() {
    // `instead` holds the complaint, so an empty result means that the condition is met.
    const ScriptCondition instead = condition();
    line_.end();
    return !instead();
  }

 private:
  void wait() { input_.wait(line_.number()); }
  void waitUntilMet() {
    const ScriptCondition instead = condition();
    // The condition is read before the optional number of seconds that follows it. After a timeout
    // it is asked once more for its reason; no frame has run since the last check, so the state of
    // the game is still the one that failed.
    if (!input_.waitFor(line_.takeNumber().value_or(UsualPatience), [&] { return !instead(); })) fail(*instead());
  }
  void expect() {
    if (const auto instead = condition()()) fail(*instead);
  }
  // Fails with `reason`. If the object that the condition names is missing, says that instead, and lists the objects
  // that can be tapped.
  [[noreturn]] void fail(const std::string& reason) {
    // `looksAt_` stays empty for conditions from `moreConditions_`, whose reason is then used as
    // it is. A "gone" condition that fails also keeps its reason, because its object can be found.
    throw ScriptFailure(looksAt_.empty() || screenReader_.find(looksAt_) ? reason
                                                                         : screenReader_.describeObstacle(looksAt_));
  }

  void tap() { input_.tap(readPlace()); }
  void doubleTap() {
    // The place is read once, since reading takes its words from the line. The second tap follows
    // at once, without waiting for the object to rest again.
    const Vec2 point = readPlace();
    input_.tap(point);
    input_.tap(point);
  }
  void rightClick() { input_.rightClick(readPlace()); }
  void hold() {
    input_.press(readPlace());
    input_.wait(line_.takeNumber().value_or(UsualHold));
    input_.release();
  }
  void drag() {
    input_.press(readPlace());
    do {
      // Each step continues from where the finger is now, so "by 100,0 by 0,50" ends 100 to the
      // right and 50 up. At least one step is required.
      line_.take("hold") ? input_.wait(line_.number()) : input_.move(readGoal(input_.pointOfFinger(1)));
    } while (!line_.atEnd());
    input_.releaseAtRest();
  }
  void flick() {
    const Vec2 from = readPlace();
    // readGoal() returns a point on the screen, but the gesture wants the distance from the start.
    input_.flick(from, readGoal(from) - from);
  }
  void pinch() {
    const Vec2 middle = readPlace();
    const auto spread = static_cast<float>(line_.number());
    if (spread <= 0) throw ScriptFailure("the number must be greater than 0");
    input_.moveTwoFingers(middle, Vec2(0), spread);
  }
  void pan() {
    const Vec2 from = readPlace();
    input_.moveTwoFingers(from, readGoal(from) - from, 1);
  }
  void wheel() {
    const Vec2 point = readPlace();
    input_.wheel(point, static_cast<float>(line_.number()));
  }
  // Drags the map until the place is in the middle of the screen, or as close to it as the map's border allows.
  void scrollToPlace() {
    const std::string what = line_.takeWord();
    const Camera* camera = Camera::main(input_.world());
    if (!camera) throw ScriptFailure("the scene has no camera");
    // A drag covers at most 30% of the screen per axis. It starts between 35% and 65% (see
    // findOpenGround), so it ends between 5% and 95% and the finger never leaves the screen.
    const Vec2 middle = screen() / 2.0f, reach = screen() * 0.3f;
    std::optional<Vec3> before;
    while (true) {
      // The map has to move the way the place is off the middle. On a screen 1280 wide, a place at
      // x = 1500 needs -860, which is cut to -384 per drag, so it takes several rounds.
      const Vec2 way = middle - pixelOf(what, *camera);
      const Vec3 now = camera->object().position();
      // A camera that the last drag didn't move has reached the border, and going on would loop
      // forever. `before` is empty at first, so the first drag is never skipped for this reason.
      if (glm::length(way) < NearTheMiddle || now == before) break;
      before = now;
      const Vec2 from = findOpenGround();
      input_.press(from);
      input_.move(from + glm::clamp(way, -reach, reach));
      input_.releaseAtRest();
    }
    // Stopping at the border is fine as long as the place is on the screen, even far from the
    // middle.
    if (!Rect{Vec2(0), screen()}.contains(pixelOf(what, *camera)))
      throw ScriptFailure("\"" + what + "\" can't be brought into view");
  }
  void press() {
    // Read into a variable first: C++ doesn't fix the order in which arguments are evaluated, and
    // the finger stands before the place in the line.
    const int which = finger();
    input_.press(readPlace(), which);
  }
  void move() {
    const int which = finger();
    input_.move(readGoal(input_.pointOfFinger(which)), which);
  }
  void release() { input_.releaseAtRest(finger()); }
  void type() {
    // The tap comes first, so that the field can take the focus before the text arrives.
    input_.tap(readPlace());
    input_.type(line_.takeWord());
  }
  void key() { input_.key(findKey(line_.takeWord())); }

  int finger() { return line_.take("finger") ? static_cast<int>(line_.number()) : 1; }
  Vec2 screen() const { return input_.world().service<UiSystem>().screen(); }

  Vec2 readPlace() { return readPlace(line_.take("over")); }
  Vec2 readPlace(bool mayBeCovered) {
    // A quoted word is always a name or text, so a label that shows "3,5" isn't mistaken for a
    // pixel.
    const bool isText = line_.isQuoted();
    const std::string what = line_.takeWord();
    const std::vector<float> numbers = isText ? std::vector<float>() : parseCoordinates(what, screen());
    if (numbers.size() == 2) return {numbers[0], numbers[1]};
    if (line_.take("at")) return readPlaceWithin(what);
    // Only a plain name waits until it can be tapped. A point in the world and a place after
    // "over" are taken as they are in this frame, and fail at once if they have no pixel.
    if (numbers.size() != 3 && !mayBeCovered) return input_.waitForTapPoint(what);
    std::optional<Vec2> point;
    if (numbers.size() == 3)
      point = screenReader_.toScreen({numbers[0], numbers[1], numbers[2]});
    else if (const Object* object = screenReader_.find(what))
      point = screenReader_.centreOf(*object);
    if (!point) throw ScriptFailure("\"" + what + "\" isn't in sight");
    return *point;
  }
  Vec2 readPlaceWithin(const std::string& widget) {
    const Object* object = screenReader_.find(widget);
    const RectTransform* rect = object ? rectOf(*object) : nullptr;
    if (!rect) throw ScriptFailure("there is no widget \"" + widget + "\"");
    const std::vector<float> from = parseCoordinates(line_.takeWord(), rect->rect().size);
    if (from.size() != 2) throw ScriptFailure("expected \"at X%,Y%\"");
    // The offset counts from the widget's own minimum corner: in a widget of 200 x 100, "at
    // 25%,50%" adds (50, 50) before the conversion to pixels.
    return rect->toScreen(rect->rect().min + Vec2(from[0], from[1]));
  }
  // May return a point off the screen.
  Vec2 pixelOf(const std::string& what, const Camera& camera) const {
    const std::vector<float> numbers = parseCoordinates(what, screen());
    const Object* object = numbers.size() == 3 ? nullptr : screenReader_.find(what);
    if (numbers.size() != 3 && !object) throw ScriptFailure(screenReader_.describeObstacle(what));
    if (object && rectOf(*object)) return *screenReader_.centreOf(*object);
    const Vec3 point = camera.toScreen(object ? object->position() : Vec3(numbers[0], numbers[1], numbers[2]));
    // The camera looks down, so points behind it are below the screen.
    return point.z > 0 ? Vec2(point) : Vec2(screen().x / 2, -screen().y);
  }
  // Returns a point where no widget covers the map, so that a drag moves the map.
  Vec2 findOpenGround() const {
    // Tries the middle first, then points around it. These shares are tied to the reach in
    // scrollToPlace(): wider ones could let a drag run off the screen.
    for (const float x : {0.5f, 0.35f, 0.65f})
      for (const float y : {0.5f, 0.35f, 0.65f})
        if (input_.world().service<UiSystem>().hitsAt(screen() * Vec2(x, y)).empty()) return screen() * Vec2(x, y);
    throw ScriptFailure("widgets cover the whole map");
  }
  // The drop target may be covered, because the dragged object is often over it.
  Vec2 readGoal(Vec2 from) {
    if (line_.take("to")) return readPlace(true);
    // Shares refer to the screen, so "by 10%,0" moves 128 pixels on a screen 1280 wide. Without
    // "by" the list stays empty and fails the check below.
    const std::vector<float> way =
        line_.take("by") ? parseCoordinates(line_.takeWord(), screen()) : std::vector<float>();
    if (way.size() != 2) throw ScriptFailure("expected \"to PLACE\" or \"by X,Y\"");
    return from + Vec2(way[0], way[1]);
  }

  ScriptCondition condition() {
    // The caller's conditions come first and can therefore replace the built-in ones. If the
    // reader returns null, it must have left the line untouched, because the words are read again
    // below.
    if (ScriptCondition more = moreConditions_ ? moreConditions_(line_) : nullptr) return more;
    if (line_.take("text")) return readTextCondition();
    if (line_.take("filled")) return readFillCondition();
    const bool wanted = !line_.take("gone");
    // The word is taken while the function is built, not when it runs, so asking repeatedly
    // doesn't use up the line.
    return [this, wanted, what = looksAt_ = line_.takeWord()]() -> std::optional<std::string> {
      const auto isInSight = [&](const Object* object) { return screenReader_.isInSight(*object); };
      // For "gone", `wanted` is false: the condition is met if there is no match at all, or if
      // every match has faded out or lies off the screen.
      if (std::ranges::any_of(screenReader_.findAll(what), isInSight) == wanted) return std::nullopt;
      return "\"" + what + (wanted ? "\" is not shown" : "\" is shown");
    };
  }
  ScriptCondition readTextCondition() {
    // The two are initialised from left to right, so the object's name is read before the text.
    const std::string what = looksAt_ = line_.takeWord(), wanted = line_.takeWord();
    return [this, what, wanted]() -> std::optional<std::string> {
      const bool isStart = wanted.ends_with("...");
      std::string shown;
      for (const Object* object : screenReader_.findAll(what)) {
        for (const Text* label : object->getAllInChildren<Text>()) {
          const std::string text = ScreenReader::visibleTextOf(*label);
          // A wanted text that ends in "..." matches by its start: "Level..." accepts "Level 12".
          // One fitting label below any match is enough; the others are collected for the message.
          if (text == wanted || (isStart && text.starts_with(wanted.substr(0, wanted.size() - 3)))) return std::nullopt;
          shown += " \"" + text + "\"";
        }
      }
      return "\"" + what + "\" shows" + (shown.empty() ? " no text" : shown);
    };
  }
  ScriptCondition readFillCondition() {
    const std::string what = looksAt_ = line_.takeWord();
    return [this, what, share = line_.number()]() -> std::optional<std::string> {
      const Object* object = screenReader_.find(what);
      const Image* image = object ? object->get<Image>() : nullptr;
      if (!image) return "there is no picture \"" + what + "\"";
      // The share is a minimum, so a bar that has already filled further still passes.
      if (image->fillAmount() >= share) return std::nullopt;
      return "\"" + what + "\" is filled to " + std::to_string(image->fillAmount());
    };
  }

  ScriptLine& line_;
  InputSimulator& input_;
  const ScreenReader& screenReader_;
  const ConditionReader& moreConditions_;
  std::string looksAt_;  // the object that the last condition names
};

}  // namespace

void playLine(ScriptLine& line, InputSimulator& input, const ConditionReader& moreConditions) {
  LinePlayer(line, input, moreConditions).play();
}

void playLines(const std::string& script, InputSimulator& input) {
  // The whole script is parsed before its first line is played. A line that fails stops the ones
  // after it.
  for (ScriptLine& line : ScriptLine::parseAll(script)) playLine(line, input);
}

// Asks about the current state once and runs no frame itself, unlike "until".
bool isMet(ScriptLine& line, InputSimulator& input, const ConditionReader& moreConditions) {
  return LinePlayer(line, input, moreConditions).isMet();
}

}  // namespace talvora
