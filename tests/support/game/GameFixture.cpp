/*
 * Passes a test's steps on to one simulation. Taps, typing and waits go through the player of the
 * started device, while refusals go to the local game server as faults. A wait that isn't met
 * within Patience throws.
 */
#include "tests/support/game/GameFixture.hpp"

#include <stdexcept>

#include "apps/playthrough/runner/Entering.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/TestPaths.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {

// The header declares folder before simulation, so the path exists when the simulation is
// constructed, and the folder is deleted only after the simulation is gone.
GameFixture::GameFixture()
    : simulation({.World = TestPaths::World(), .Content = TestPaths::PackedContent(), .Scratch = folder.path}) {
  simulation.CurrentDevice().IsGuided = false;
}

void GameFixture::Enter() {
  if (!simulation.CurrentDevice().WasStarted()) simulation.CurrentDevice().InstallDownloads();
  playthrough::EnterGame(simulation);
}
void GameFixture::Agree() { playthrough::CompareWithServer(simulation); }

void GameFixture::Tap(const std::string& what) { Player().tap(what); }

void GameFixture::Type(const std::string& field, const std::string& text) {
  // Typing names no field, so the tap has to select it first.
  Tap(field);
  Player().type(text);
}

bool GameFixture::IsShown(const std::string& what) { return Player().screenReader().find(what) != nullptr; }

void GameFixture::Until(const std::string& what) {
  if (!Player().waitFor(Patience, [&] { return IsShown(what); })) throw std::runtime_error(what + " doesn't come");
}

void GameFixture::Until(const std::function<bool()>& isMet) {
  if (!Player().waitFor(Patience, isMet)) throw std::runtime_error("what the test waits for doesn't happen");
}

void GameFixture::Refuse(const std::string& request, int code) {
  Servers().Game().Faults.Add({.What = Fault::Kind::Result, .Value = code, .Request = request});
}

void GameFixture::ExpectError(const std::string& part) {
  // Both the log listener and the simulation's own checker look for errors, so the part is
  // announced to both. Only the first also requires that the error occurs.
  ExpectLoggedError(part);
  simulation.GetErrorChecker().AllowError(part);
}

}  // namespace talvora
