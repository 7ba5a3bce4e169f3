/*
 * Starts the game in a window and plays it until it quits. main() turns the arguments into
 * Options, or prints the usage for a lone --help. run() then creates the window, the settings and
 * the App in that order, connects the platform and starts the game. playInWindow() hands the
 * window's events to the App, advances it by the measured time and shows the result, once per
 * frame. Errors reach main() as exceptions, which it prints before it returns 1.
 */
#include <epoxy/gl.h>

#include <chrono>
#include <fstream>
#include <iostream>
#include <memory>
#include <random>
#include <sstream>
#include <thread>

#include "client/foundation/GamePerformance.hpp"
#include "client/sdk/device/DeviceServices.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "client/startup/StartGame.hpp"
#include "client/tools/menu/DeveloperTools.hpp"
#include "engine/app/App.hpp"
#include "engine/audio/AudioBackend.hpp"
#include "engine/input/Input.hpp"
#include "engine/platform/FramePace.hpp"
#include "engine/platform/Http.hpp"
#include "engine/platform/Window.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/visual/gl/GlBackend.hpp"
#include "peers/platform/views/ConnectLocalPlatform.hpp"

namespace {

using namespace talvora;

constexpr const char* Usage = R"(usage: talvora [OPTION]...

  --addresses=FILE  the servers' addresses, with a name and an address on each line
  --content=FOLDER  the packed content
  --home=FOLDER     stores the player's files in this folder
  --size=1280x720   size of the window
  --development     enables the developers' tools and cheats, and the test login and team servers in the addresses file
)";

// A text that stays empty means that the option wasn't given, and run() then leaves the matching
// setting alone.
struct Options {
  std::string addresses, content, home;
  int width = 1280, height = 720;
  bool development = false;
};

std::string readFile(const std::string& name) {
  std::ifstream file(name);
  if (!file) throw std::runtime_error("can't read " + name);
  std::ostringstream text;
  text << file.rdbuf();
  return text.str();
}

// Goes from left to right, so the last of several equal options wins. Throws on unknown names, and
// the message includes the usage.
Options parseOptions(int count, char** arguments) {
  Options options;
  for (int i = 1; i < count; ++i) {
    const std::string argument = arguments[i];
    const std::size_t equals = argument.find('=');
    // Without an equals sign, find() returns npos and substr() takes the whole argument as the
    // name.
    const std::string name = argument.substr(0, equals);
    std::string value = equals == std::string::npos ? "" : argument.substr(equals + 1);
    // Has to come before the step that takes the next argument as a value, or this flag would
    // swallow the option behind it.
    if (name == "--development") {
      options.development = true;
      continue;
    }
    if (equals == std::string::npos && i + 1 < count) value = arguments[++i];  // also accepts "--home FOLDER"
    // The last condition covers both --size and unknown names: sscanf() runs only for --size and
    // must find two numbers. "--size=1280" yields one, and throws.
    if (name == "--addresses")
      options.addresses = value;
    else if (name == "--content")
      options.content = value;
    else if (name == "--home")
      options.home = value;
    else if (name != "--size" || std::sscanf(value.c_str(), "%dx%d", &options.width, &options.height) != 2)
      throw std::runtime_error("invalid option " + argument + "\n\n" + Usage);
  }
  return options;
}

// Needs a current OpenGL context, so run() calls it after the window exists. A text that OpenGL
// doesn't return leaves the fact as it was.
void describeGraphics(HardwareFacts& hardware) {
  const auto read = [](GLenum name, std::string& fact) {
    if (const GLubyte* text = glGetString(name)) fact = reinterpret_cast<const char*>(text);
  };
  read(GL_RENDERER, hardware.GraphicsName);
  read(GL_VENDOR, hardware.GraphicsVendor);
  read(GL_VERSION, hardware.GraphicsApi);
}

void playInWindow(App& app, Window& window) {
  // Uses the steady clock, because a change of the system's time must not make a step negative or
  // very long.
  const auto seconds = [] {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
  };
  FramePace pace;
  double last = seconds();
  // Tested once per frame, so after a quit event the current frame still runs to its end.
  while (!app.hasQuit()) {
    // Events are handled before the step, so that input takes effect in the same frame.
    for (WindowEvent& event : window.events()) {
      switch (event.kind) {
        case WindowEvent::Kind::Quit:
          app.quit();
          break;
        case WindowEvent::Kind::Paused:
          app.pause();
          break;
        case WindowEvent::Kind::Resumed:
          app.resume();
          break;
        case WindowEvent::Kind::Resized:
          app.resize(window.size());
          break;
        default:
          app.world().service<Input>().push(std::move(event));
      }
    }
    window.setTextInput(app.world().service<UiSystem>().caret());
    const double now = seconds();
    // exchange() stores the new time and returns the old one, so a step covers everything since
    // the previous step, including the sleep. If that took 0.016 seconds, the game advances by
    // 0.016.
    app.step(static_cast<float>(now - std::exchange(last, now)));
    const double frame = window.setFrameRate(GamePerformance::Instance().FrameRate());
    window.show();
    // Reads the clock again, so that the pause is based on the time after the picture was shown.
    std::this_thread::sleep_for(std::chrono::duration<double>(pace.pause(seconds(), frame)));
  }
}

void run(const Options& options) {
  // Must outlive the game, which draws to the window.
  Window window({"Talvora", options.width, options.height});
  if (window.hidden())
    throw std::runtime_error("there is no display; to play without one, use ./play --headless --pictures=FOLDER");

  AppSettings settings;
  settings.seed = std::random_device()();
  settings.screen = window.size();  // in pixels, not in the window's own units
  if (!options.home.empty()) settings.folders = Folders::below(options.home);
  if (!options.content.empty()) settings.builtInAssets = Path(options.content) / "resources.bundle";
  settings.draw = std::make_unique<GlBackend>();
  settings.audio = openAudioDevice();
  // Always report a network connection, because local servers can be reached without one.
  if (!options.addresses.empty()) settings.network = std::make_shared<SetNetwork>(true);

  // The settings are moved from here, so they must be complete by now.
  App app(std::move(settings));
  // Must come before ConnectLocalPlatform(), which is given the game server's address from these
  // settings.
  if (!options.addresses.empty()) GameSettings::Instance().Read(readFile(options.addresses));
  // Set after the file is read, so that the command line decides.
  GameSettings::Instance().IsDevelopment = options.development;
  describeGraphics(DeviceServices::Instance().Hardware);
  ConnectLocalPlatform(app, {.GameServerUrl = GameSettings::Instance().GameServerUrl});
  StartGame(app);
  DeveloperTools::Register();
  playInWindow(app, window);
}

}  // namespace

// Recognises --help only as the sole argument. Next to others, parseOptions() rejects it, which
// prints the usage as part of the error.
int main(int count, char** arguments) {
  try {
    if (count == 2 && std::string_view(arguments[1]) == "--help")
      std::cout << Usage;
    else
      run(parseOptions(count, arguments));
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
