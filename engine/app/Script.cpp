/*
 * Reads a text of commands, one per line, and plays them against a running App. The constructor
 * splits the lines into words and reports an open quote at once; what the words mean is only
 * checked when Player::play() reaches them. Each command runs as many frames as it needs through
 * stepWithoutHurry(), and run() ends at the first that isn't done.
 */
#include "engine/app/Script.hpp"

#include <chrono>
#include <sstream>
#include <stdexcept>
#include <thread>

#include "engine/app/App.hpp"
#include "engine/base/Log.hpp"
#include "engine/platform/Http.hpp"
#include "engine/ui/UiDriver.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/visual/Picture.hpp"

namespace talvora {
namespace {

constexpr float FrameSeconds = 1.0f / 60;

// Words are parted by blanks; quotes hold a text together.
std::vector<std::string> split(const std::string& line) {
  std::vector<std::string> words;
  std::istringstream rest(line);
  // Blanks are skipped before each look at the next character, so blanks at the end of a line add
  // no empty word. A # starts a comment only where a word would begin: tap "Play Again" # go gives
  // the two words tap and Play Again.
  for (std::string word; rest >> std::ws && rest.peek() != EOF;) {
    if (rest.peek() == '#') break;
    if (rest.peek() == '"') {
      rest.get();
      // Reaching the end of the line before the second quote sets eof. A closing quote as the last
      // character doesn't, and "" gives an empty word.
      if (!std::getline(rest, word, '"') || rest.eof()) throw std::runtime_error("a quote is not closed");
    } else {
      rest >> word;
    }
    words.push_back(word);
  }
  return words;
}

float number(const std::vector<std::string>& words, std::size_t index, float otherwise) {
  return index < words.size() ? std::stof(words[index]) : otherwise;
}

// Both numbers are required: at() throws where one is missing, unlike number(), which has a
// default.
Vec2 pixels(const std::vector<std::string>& words, std::size_t index) {
  return {std::stof(words.at(index)), std::stof(words.at(index + 1))};
}

// Holds references to the app and the path, so both must outlive it.
class Player {
 public:
  Player(App& app, const Path& pictures)
      : app_(app), pictures_(pictures), driver_(app.world(), [&app] { stepWithoutHurry(app); }) {}

  // False means that a target wasn't found or a wait ran out; commands that can't fail in this way
  // end in ", true". Needs at least one word, which holds because Script drops empty lines.
  bool play(const std::vector<std::string>& words) {
    const std::string& command = words[0];
    if (command == "wait") return wait(number(words, 1, 0)), true;
    if (command == "until") return waitFor(number(words, 2, 30), [&] { return driver_.find(words.at(1)) != nullptr; });
    if (command == "filled")
      return waitFor(number(words, 3, 30), [&] { return isFilled(words.at(1), number(words, 2, 1)); });
    if (command == "tap") return driver_.tap(words.at(1));
    if (command == "drag") return driver_.drag(words.at(1), pixels(words, 2));
    if (command == "tapat") return driver_.tapAt(pixels(words, 1)), true;
    if (command == "dragat") return driver_.dragAt(pixels(words, 1), pixels(words, 3)), true;
    if (command == "type") return driver_.type(words.at(1), words.at(2));
    if (command == "key" && words.at(1) == "back") return driver_.key(Key::Escape), true;
    if (command == "picture") return takePicture(words.at(1)), true;
    throw std::runtime_error("there is no command " + command);
  }

 private:
  void wait(float seconds) {
    for (float waited = 0; waited < seconds && !app_.hasQuit(); waited += FrameSeconds) stepWithoutHurry(app_);
  }

  // Game time runs ahead of threads and disks, so the patience is measured by the wall.
  template <class Condition>
  bool waitFor(float seconds, Condition met) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<float>(seconds);
    while (!met()) {
      // Comes after met(), so a condition that is fulfilled during the last frame still counts.
      if (app_.hasQuit() || std::chrono::steady_clock::now() > end) return false;
      stepWithoutHurry(app_);
    }
    return true;
  }

  // An object that is missing or has no Image counts as filled, so the wait also ends when a
  // progress bar disappears.
  bool isFilled(const std::string& what, float share) const {
    const Object* found = driver_.find(what);
    const Image* image = found ? found->get<Image>() : nullptr;
    return !image || image->fillAmount() >= share;
  }

  void takePicture(const std::string& name) {
    stepWithoutHurry(app_);
    const Picture picture = app_.picture();
    // Nothing is written if there is no picture, and the command still counts as done.
    if (picture.empty()) return;
    std::filesystem::create_directories(pictures_);
    picture.savePng(pictures_ / (name + ".png"));
  }

  App& app_;
  const Path& pictures_;
  UiDriver driver_;
};

}  // namespace

void stepWithoutHurry(App& app) {
  // int() cuts 16.67 to 16 milliseconds.
  if (app.http().busy()) app.mainQueue().waitFor(std::chrono::milliseconds(int(FrameSeconds * 1000)));
  app.step(FrameSeconds);
}

Script::Script(const std::string& text) {
  std::istringstream lines(text);
  std::string line;
  // Blank lines and comments are counted too, so that the numbers in messages match the text.
  for (int number = 1; std::getline(lines, line); ++number) {
    try {
      if (std::vector<std::string> words = split(line); !words.empty()) lines_.push_back({number, std::move(words)});
    } catch (const std::runtime_error& error) {
      throw std::runtime_error("line " + std::to_string(number) + ": " + error.what());
    }
  }
}

bool Script::run(App& app, const Path& pictures) const {
  Player player(app, pictures);
  for (const Line& line : lines_) {
    // Stays false if play() throws, so that counts as a failed line.
    bool done = false;
    guarded("script line " + std::to_string(line.number), [&] { done = player.play(line.words); });
    if (done) continue;
    Log::error("the script ends at line ", line.number, ": ", line.words[0], " could not be done");
    return false;
  }
  return true;
}

}  // namespace talvora
