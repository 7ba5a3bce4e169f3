/*
 * Loads the local cloud library for a game and forwards control calls to it. The first game to
 * connect sets up the library and registers the callbacks; later games only get their own device
 * number, and the last one to go shuts the library down. The callbacks look up the current game
 * each time they run, because they are registered once for all games.
 */
#include "peers/cloud/LocalCloud.hpp"

#include <chrono>

#include "client/sdk/cloud/identity/Module.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Log.hpp"

namespace talvora {
namespace {

using Zumbra::CallNative;
using Zumbra::Rethrows;

// Device numbers start at 1, since 0 means not connected, and aren't reused: if game 1 of two
// leaves, the next one gets 3.
int connectedGames = 0, lastDevice = 0;

std::int64_t CurrentMilliseconds() {
  return std::chrono::duration_cast<std::chrono::milliseconds>(App::current().clock().now().time_since_epoch()).count();
}

void PresentPlacement(const char* name, int isShown, int isVideo, float x, float y, float width, float height) {
  runGuarded(name, [&] {
    const auto& present = LocalCloud::Instance().OnPlacement;
    if (present) present({name, isShown != 0, isVideo != 0, x, y, width, height});
  });
}

}  // namespace

bool LocalCloud::Connect(const Path& programs, Path folder) {
  if (IsConnected()) return true;
  Path library = Zumbra::ZUMBRASDKPINVOKE::GetDefaultLibraryPath();
  // Only the folder changes; the file keeps its default name.
  if (!programs.empty()) library = programs / library.filename();
  if (!std::filesystem::exists(library)) return false;
  Zumbra::ZUMBRASDKPINVOKE::SetLibraryPath(library);
  // Only the local stand-in exports this function. Don't connect to the partner's real library.
  if (!Zumbra::ZUMBRASDKPINVOKE::FindFunction("LocalCloud_SetClock")) return false;
  // If another game is already connected, this is true without any setup, and `folder` is ignored.
  const bool isReady = connectedGames > 0 || runGuarded("the local cloud", [&] {
                         Zumbra::ZUMBRASDK::SetUp();
                         if (folder.empty()) folder = App::current().folders().data / "cloud";
                         // The library refuses paths that don't start with a slash.
                         Zumbra::Application::InitializeWithPath(std::filesystem::absolute(folder).string());
                         CallNative<"LocalCloud_SetClock">(&CurrentMilliseconds);
                         CallNative<"LocalCloud_SetDeviceSource">(&CurrentDevice);
                         CallNative<"LocalCloud_SetPresenter">(&PresentPlacement);
                       });
  if (!isReady) return false;
  GameSettings::Instance().CloudLibrary = library;
  ++connectedGames;
  // Set only after success, so a failed attempt leaves the game unconnected and Connect can be
  // tried again.
  device_ = ++lastDevice;
  return true;
}

LocalCloud::~LocalCloud() {
  // The first test keeps a game that never connected from lowering the count.
  if (IsConnected() && --connectedGames == 0) runGuarded("the local cloud", Zumbra::Application::Destroy);
}

void LocalCloud::EndVideo(const std::string& placement, Zumbra::AdRewardResult result) {
  CallNative<Rethrows("LocalCloud_EndVideo")>(Zumbra::Text(placement), result);
}

void LocalCloud::SetSamples(const std::string& json) {
  CallNative<Rethrows("LocalCloud_SetSamples")>(Zumbra::Text(json));
}
void LocalCloud::SetNextOutcome(Outcome outcome) { CallNative<"LocalCloud_SetNextOutcome">(outcome); }
int LocalCloud::CountUndeletedObjects() const { return CallNative<"LocalCloud_CountObjects", int>(); }

std::vector<std::string> LocalCloud::Journal() const {
  std::vector<std::string> lines;
  // Without a connection the journal is empty and the library isn't called.
  if (!IsConnected()) return lines;
  for (const Zumbra::Text& line : CallNative<"LocalCloud_GetJournal", Zumbra::StringList>()) lines.push_back(*line);
  return lines;
}

}  // namespace talvora
