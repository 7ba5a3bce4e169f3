/*
 * Plays a script file against a Simulation without a display, and reports how far it got. The
 * arguments fill the SimulationSettings, then the script is read, and PlayThrough() runs it until
 * it ends or throws. Returns 0 at the end of the script, 1 if playing fails, and 2 for invalid
 * options or an unreadable file.
 */
#include <cstdio>
#include <iostream>

#include "apps/playthrough/runner/Playthrough.hpp"
#include "engine/base/Log.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/TestPaths.hpp"

namespace {

using namespace talvora;
using namespace talvora::playthrough;

constexpr const char* Usage = R"(usage: playthrough FILE [--pictures=FOLDER] [--software] [--size=1280x720]

Plays the game as FILE describes, without a display and against its own servers. See tests/playthroughs/README.md.

  --pictures=FOLDER  saves the file's pictures in this folder, and one called "failure" if the play-through fails
  --software         draws every frame, like the game does without a graphics card. This takes much longer
  --size=1280x720    size of the screen, unless the file sets it
)";

}  // namespace

int main(int count, char** arguments) {
  // Declared before the simulation, which works in this folder, so that it is destroyed after it.
  const TestFolder scratch;
  SimulationSettings settings{
      .World = TestPaths::World(), .Content = TestPaths::PackedContent(), .Scratch = scratch.path};
  std::string file;
  for (const std::string argument : std::span(arguments + 1, count - 1)) {
    // Cleared by the branches below. The last one takes the file name: exchange() returns the
    // previous name, so a second file is refused.
    bool isUnderstood = true;
    if (argument == "--help") return std::cout << Usage, 0;
    if (argument.starts_with("--pictures="))
      settings.Pictures = argument.substr(argument.find('=') + 1);
    else if (argument == "--software")
      settings.DrawsInSoftware = true;
    else if (argument.starts_with("--size="))
      isUnderstood = std::sscanf(argument.c_str(), "--size=%4fx%4f", &settings.Screen.x, &settings.Screen.y) == 2;
    else
      isUnderstood = !argument.starts_with('-') && std::exchange(file, argument).empty();
    if (!isUnderstood) return std::cerr << "invalid option " << argument << "\n\n" << Usage, 2;
  }
  if (file.empty()) return std::cerr << Usage, 2;
  // Read before the simulation is created, so a wrong file name ends the program early.
  const auto script = Files().read(file);
  if (!script) return std::cerr << "can't read " << file << "\n", 2;

  Log::setLevel(LogLevel::Warning);
  if (!settings.Pictures.empty()) std::filesystem::remove(settings.Pictures / "failure.png");  // from an earlier run
  // Stands outside the try block because the handler still needs it for the refusals and the
  // picture.
  Simulation simulation(settings);
  try {
    PlayThrough(*script, simulation, std::cout);
    std::cout << file << ": played to the end in " << simulation.FrameCount() << " frames\n";
  } catch (const std::exception& failure) {
    std::cerr << simulation.GetErrorChecker().LastRefusals() << file << ": " << failure.what() << "\n";
    // A failure can come while no device is running, and then no picture is taken.
    if (simulation.CurrentDevice().IsRunning()) simulation.TakePicture("failure");
    return 1;
  }
}
