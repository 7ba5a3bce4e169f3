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
std::vector<float> coordinatesIn(std::string_view text, Vec2 whole) {
  std::vector<float> numbers;
  for (const auto part : std::views::split(text, ',')) {
    const std::string_view word(part.begin(), part.end());
    const bool isShare = word.ends_with('%') && numbers.size() < 2;
    const auto number = numberIn(word.substr(0, word.size() - isShare));
    if (!number) return {};
    numbers.push_back(static_cast<float>(isShare ? *number / 100 * whole[int(numbers.size())] : *number));
  }
  return numbers;
}

Key keyNamed(const std::string& name) {
  static const std::map<std::string, Key> keys{
      {"back", Key::Escape}, {"enter", Key::Enter}, {"backspace", Key::Backspace}, {"delete", Key::Delete},
      {"tab", Key::Tab},     {"space", Key::Space}, {"left", Key::Left},           {"right", Key::Right},
      {"up", Key::Up},       {"down", Key::Down},   {"home", Key::Home},           {"end", Key::End}};
  if (const auto found = keys.find(name); found != keys.end()) return found->second;
  if (name.size() == 1 && name[0] >= 'a' && name[0] <= 'z') return Key(int(Key::A) + name[0] - 'a');
  if (name.size() == 1 && name[0] >= '0' && name[0] <= '9') return Key(int(Key::Digit0) + name[0] - '0');
  throw ScriptFailure("there is no key \"" + name + "\"");
}

class LinePlayer {
 public:
  LinePlayer(ScriptLine& line, Hands& hands, const ConditionReader& moreConditions)
      : line_(line), hands_(hands), eyes_(hands.eyes()), moreConditions_(moreConditions) {}

  void play() {
    static const std::map<std::string, void (LinePlayer::*)()> commands{{"wait", &LinePlayer::wait},
                                                                        {"until", &LinePlayer::until},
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
                                                                        {"look", &LinePlayer::look},
                                                                        {"press", &LinePlayer::press},
                                                                        {"move", &LinePlayer::move},
                                                                        {"release", &LinePlayer::release},
                                                                        {"type", &LinePlayer::type},
                                                                        {"key", &LinePlayer::key}};
    const std::string name = line_.word();
    const auto command = commands.find(name);
    if (command == commands.end()) throw ScriptFailure("there is no command \"" + name + "\"");
    (this->*command->second)();
    line_.end();
  }
  bool isMet() {
    const ScriptCondition instead = condition();
    line_.end();
    return !instead();
  }

 private:
  void wait() { hands_.wait(line_.number()); }
  void until() {
    const ScriptCondition instead = condition();
    if (!hands_.waitFor(line_.takeNumber().value_or(UsualPatience), [&] { return !instead(); })) fail(*instead());
  }
  void expect() {
    if (const auto instead = condition()()) fail(*instead);
  }
  // If the widget is missing, says what is on the screen, which helps more than `reason`.
  [[noreturn]] void fail(const std::string& reason) {
    throw ScriptFailure(looksAt_.empty() || eyes_.find(looksAt_) ? reason : eyes_.obstacleOf(looksAt_));
  }

  void tap() { hands_.tap(place()); }
  void doubleTap() {
    const Vec2 point = place();
    hands_.tap(point);
    hands_.tap(point);
  }
  void rightClick() { hands_.rightClick(place()); }
  void hold() {
    hands_.press(place());
    hands_.wait(line_.takeNumber().value_or(UsualHold));
    hands_.release();
  }
  void drag() {
    hands_.press(place());
    do {
      line_.take("hold") ? hands_.wait(line_.number()) : hands_.move(goalFrom(hands_.pointOfFinger(1)));
    } while (!line_.atEnd());
    hands_.drop();
  }
  void flick() {
    const Vec2 from = place();
    hands_.flick(from, goalFrom(from) - from);
  }
  void pinch() {
    const Vec2 middle = place();
    const auto spread = static_cast<float>(line_.number());
    if (spread <= 0) throw ScriptFailure("the number must be greater than 0");
    hands_.twoFingers(middle, Vec2(0), spread);
  }
  void pan() {
    const Vec2 from = place();
    hands_.twoFingers(from, goalFrom(from) - from, 1);
  }
  void wheel() {
    const Vec2 point = place();
    hands_.wheel(point, static_cast<float>(line_.number()));
  }
  // Drags the map until the place is in the middle of the screen, or as close to it as the map's border allows.
  void look() {
    const std::string what = line_.word();
    const Camera* camera = Camera::main(hands_.world());
    if (!camera) throw ScriptFailure("the scene has no camera");
    const Vec2 middle = screen() / 2.0f, reach = screen() * 0.3f;
    std::optional<Vec3> before;
    while (true) {
      const Vec2 way = middle - pixelOf(what, *camera);
      const Vec3 now = camera->object().position();
      if (glm::length(way) < NearTheMiddle || now == before) break;
      before = now;
      const Vec2 from = openGround();
      hands_.press(from);
      hands_.move(from + glm::clamp(way, -reach, reach));
      hands_.drop();
    }
    if (!Rect{Vec2(0), screen()}.contains(pixelOf(what, *camera)))
      throw ScriptFailure("\"" + what + "\" can't be brought into view");
  }
  void press() {
    const int which = finger();
    hands_.press(place(), which);
  }
  void move() {
    const int which = finger();
    hands_.move(goalFrom(hands_.pointOfFinger(which)), which);
  }
  void release() { hands_.drop(finger()); }
  void type() {
    hands_.tap(place());
    hands_.type(line_.word());
  }
  void key() { hands_.key(keyNamed(line_.word())); }

  int finger() { return line_.take("finger") ? static_cast<int>(line_.number()) : 1; }
  Vec2 screen() const { return hands_.world().service<UiSystem>().screen(); }

  Vec2 place() { return place(line_.take("over")); }
  Vec2 place(bool mayBeCovered) {
    const bool isText = line_.isQuoted();
    const std::string what = line_.word();
    const std::vector<float> numbers = isText ? std::vector<float>() : coordinatesIn(what, screen());
    if (numbers.size() == 2) return {numbers[0], numbers[1]};
    if (line_.take("at")) return placeWithin(what);
    if (numbers.size() != 3 && !mayBeCovered) return hands_.reach(what);
    std::optional<Vec2> point;
    if (numbers.size() == 3)
      point = eyes_.pointOf({numbers[0], numbers[1], numbers[2]});
    else if (const Object* object = eyes_.find(what))
      point = eyes_.middleOf(*object);
    if (!point) throw ScriptFailure("\"" + what + "\" isn't in sight");
    return *point;
  }
  Vec2 placeWithin(const std::string& widget) {
    const Object* object = eyes_.find(widget);
    const RectTransform* rect = object ? rectOf(*object) : nullptr;
    if (!rect) throw ScriptFailure("there is no widget \"" + widget + "\"");
    const std::vector<float> from = coordinatesIn(line_.word(), rect->rect().size);
    if (from.size() != 2) throw ScriptFailure("expected \"at X%,Y%\"");
    return rect->toScreen(rect->rect().min + Vec2(from[0], from[1]));
  }
  // May return a point off the screen.
  Vec2 pixelOf(const std::string& what, const Camera& camera) const {
    const std::vector<float> numbers = coordinatesIn(what, screen());
    const Object* object = numbers.size() == 3 ? nullptr : eyes_.find(what);
    if (numbers.size() != 3 && !object) throw ScriptFailure(eyes_.obstacleOf(what));
    if (object && rectOf(*object)) return *eyes_.middleOf(*object);
    const Vec3 point = camera.toScreen(object ? object->position() : Vec3(numbers[0], numbers[1], numbers[2]));
    // The camera looks down, so points behind it are below the screen.
    return point.z > 0 ? Vec2(point) : Vec2(screen().x / 2, -screen().y);
  }
  // Returns a point where no widget covers the map, so that a drag moves the map.
  Vec2 openGround() const {
    for (const float x : {0.5f, 0.35f, 0.65f})
      for (const float y : {0.5f, 0.35f, 0.65f})
        if (hands_.world().service<UiSystem>().hitsAt(screen() * Vec2(x, y)).empty()) return screen() * Vec2(x, y);
    throw ScriptFailure("widgets cover the whole map");
  }
  // The goal may be covered, since the dragged object is often over it.
  Vec2 goalFrom(Vec2 from) {
    if (line_.take("to")) return place(true);
    const std::vector<float> way = line_.take("by") ? coordinatesIn(line_.word(), screen()) : std::vector<float>();
    if (way.size() != 2) throw ScriptFailure("expected \"to PLACE\" or \"by X,Y\"");
    return from + Vec2(way[0], way[1]);
  }

  ScriptCondition condition() {
    if (ScriptCondition more = moreConditions_ ? moreConditions_(line_) : nullptr) return more;
    if (line_.take("text")) return showsText();
    if (line_.take("filled")) return isFilled();
    const bool wanted = !line_.take("gone");
    return [this, wanted, what = looksAt_ = line_.word()]() -> std::optional<std::string> {
      const auto isInSight = [&](const Object* object) { return eyes_.isInSight(*object); };
      if (std::ranges::any_of(eyes_.findAll(what), isInSight) == wanted) return std::nullopt;
      return "\"" + what + (wanted ? "\" is not shown" : "\" is shown");
    };
  }
  ScriptCondition showsText() {
    const std::string what = looksAt_ = line_.word(), wanted = line_.word();
    return [this, what, wanted]() -> std::optional<std::string> {
      const bool isStart = wanted.ends_with("...");
      std::string shown;
      for (const Object* object : eyes_.findAll(what)) {
        for (const Text* label : object->getAllInChildren<Text>()) {
          const std::string text = Eyes::readingOf(*label);
          if (text == wanted || (isStart && text.starts_with(wanted.substr(0, wanted.size() - 3)))) return std::nullopt;
          shown += " \"" + text + "\"";
        }
      }
      return "\"" + what + "\" shows" + (shown.empty() ? " no text" : shown);
    };
  }
  ScriptCondition isFilled() {
    const std::string what = looksAt_ = line_.word();
    return [this, what, share = line_.number()]() -> std::optional<std::string> {
      const Object* object = eyes_.find(what);
      const Image* image = object ? object->get<Image>() : nullptr;
      if (!image) return "there is no picture \"" + what + "\"";
      if (image->fillAmount() >= share) return std::nullopt;
      return "\"" + what + "\" is filled to " + std::to_string(image->fillAmount());
    };
  }

  ScriptLine& line_;
  Hands& hands_;
  const Eyes& eyes_;
  const ConditionReader& moreConditions_;
  std::string looksAt_;  // the object that the last condition names
};

}  // namespace

void playLine(ScriptLine& line, Hands& hands, const ConditionReader& moreConditions) {
  LinePlayer(line, hands, moreConditions).play();
}

void playLines(const std::string& script, Hands& hands) {
  for (ScriptLine& line : ScriptLine::allOf(script)) playLine(line, hands);
}

bool isMet(ScriptLine& line, Hands& hands, const ConditionReader& moreConditions) {
  return LinePlayer(line, hands, moreConditions).isMet();
}

}  // namespace talvora
