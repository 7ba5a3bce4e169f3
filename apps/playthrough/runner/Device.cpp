/*
 * Builds a new App for each start and runs it with a simulated clock, network and disk, and in
 * frames of fixed length. The home folder, the clock's shift and the network switch belong to the
 * device and outlive the game. The App owns the disk, the sockets and the HTTP client; the device
 * keeps plain pointers to them, which are valid only as long as `app_` is set. The input simulator
 * works on the App's world, so it is created after the App and destroyed before it.
 */
#include "apps/playthrough/runner/Device.hpp"

#include <cmath>
#include <fstream>

#include "apps/playthrough/player/DeterministicHttp.hpp"
#include "apps/playthrough/player/ScriptLine.hpp"
#include "client/foundation/GameConst.hpp"
#include "client/foundation/assets/BundleManifest.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/scripts/ScriptUi.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "client/startup/StartGame.hpp"
#include "client/state/GameState.hpp"
#include "client/tools/menu/DeveloperTools.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/platform/TcpSocket.hpp"
#include "peers/cloud/LocalCloud.hpp"
#include "peers/host/Peers.hpp"
#include "peers/platform/views/ConnectLocalPlatform.hpp"

namespace talvora::playthrough {
namespace {

// Rounds to the nearest frame: 0.1 seconds are 3 frames, 0.01 seconds none.
int FramesIn(double seconds) { return static_cast<int>(std::lround(seconds / FrameSeconds)); }

}  // namespace

// Shifts only the date and time. `elapsed` stays that of the servers' clock, so moving the clock
// doesn't let game time pass.
class Device::Clock : public WallClock {
 public:
  explicit Clock(std::shared_ptr<WallClock> servers) : servers_(std::move(servers)) {}
  Time now() const override { return servers_->now() + Ahead; }
  std::chrono::nanoseconds elapsed() const override { return servers_->elapsed(); }
  std::chrono::milliseconds Ahead{};

 private:
  const std::shared_ptr<WallClock> servers_;
};

// Writes files without waiting for the disk, which is safe because the game is only killed between two frames.
class Device::Disk : public Files {
 public:
  // Once this is set, every change overridden below does nothing but reports success, so a game
  // being destroyed sees no failed writes.
  bool IsCut = false;

  bool write(const Path& file, std::string_view bytes, FileAccess) override {
    return IsCut || (createFolder(file.parent_path()) && std::ofstream(file, std::ios::binary) << bytes << std::flush);
  }
  bool append(const Path& file, std::string_view bytes) override { return IsCut || Files::append(file, bytes); }
  bool overwrite(const Path& file, std::uint64_t offset, std::string_view bytes) override {
    return IsCut || Files::overwrite(file, offset, bytes);
  }
  bool truncate(const Path& file, std::uint64_t size) override { return IsCut || Files::truncate(file, size); }
  bool remove(const Path& path) override { return IsCut || Files::remove(path); }
  bool move(const Path& from, const Path& to) override { return IsCut || Files::move(from, to); }
};

// `clock_` is built from `settings_`, which must therefore stay declared before it.
Device::Device(Settings settings) : settings_(std::move(settings)), clock_(std::make_shared<Clock>(settings_.Clock)) {}

// Links the files, because downloading or copying them would take too long.
void Device::InstallDownloads() {
  constexpr const char* Manifest = "AssetBundles.json";
  const Path from = settings_.Content / "bundles", to = Folders::below(settings_.Home).data / "AssetBundle";
  Files files;
  const BundleManifest all = BundleManifest::Parse(files.read(from / Manifest).value()).value();
  BundleManifest own;
  for (const BundleEntry& bundle : all.Entries()) {
    // Bundles of higher levels are neither linked nor listed, so the installed manifest names
    // exactly the files that are there.
    if (bundle.level > 0) continue;
    std::filesystem::create_directories((to / bundle.name).parent_path());
    // The target must be absolute, because a relative one would be resolved from the link's own
    // folder. Throws if the link already exists, so a home can be installed only once.
    std::filesystem::create_symlink(std::filesystem::absolute(from / bundle.name), to / bundle.name);
    own.Set(bundle);
  }
  files.write(to / Manifest, own.ToText());
}

void Device::Start(Peers& peers) {
  if (IsRunning()) throw ScriptFailure("the game is already running");
  // A game that has quit by itself isn't running but still has its App, which is cleared away
  // here.
  Quit();

  AppSettings settings;
  settings.folders = Folders::below(settings_.Home);
  settings.builtInAssets = settings_.Content / "resources.bundle";
  settings.screen = settings_.Screen;
  // Each start gets its own seed, but the same one in every run: with seed 7, the starts use 7, 8
  // and 9.
  settings.seed = settings_.Seed + starts_++;
  settings.usesThreads = false;
  settings.device = DeviceFacts{.model = "Phone", .system = "Linux", .language = Language, .memory = 4ull << 30};
  settings.clock = clock_;
  settings.network = network_;
  settings.files.reset(disk_ = new Disk);
  settings.http = [this](MainQueue::Sender queue) {
    // Called for each answer, so a change of `latency_` also affects the running game. With a
    // latency of 0.2 seconds and a server delay of 0.1, the answer is 9 frames late.
    const auto latency = [this] { return FramesIn(latency_ + settings_.TakeDelay()); };
    return std::unique_ptr<Http>(http_ = new DeterministicHttp(queue, latency));
  };
  settings.sockets.reset(sockets_ = makePolledSockets().release());
  app_ = std::make_unique<App>(std::move(settings));
  input_.emplace(app_->world(), settings_.Frame, FrameSeconds);

  if (!TellsIntro) app_->preferences().setInteger(GameConst::KeyIsShowIntro, 1);
  GameSettings& game = GameSettings::Instance();
  game.Read(peers.Addresses());
  game.IsDevelopment = IsDevelopment;
  if (HasTeamServer) game.TeamServers["LOCAL"] = game.GameServerUrl;
  // The cloud and platform folders lie beside the home, so devices whose homes share a parent
  // folder share them too.
  LocalCloud::Instance().Connect(CloudPrograms, settings_.Home.parent_path() / "cloud");
  platform_ = &ConnectLocalPlatform(*app_, {.GameServerUrl = game.GameServerUrl,
                                            .AccountName = Owner.empty() ? settings_.Name : Owner,
                                            .DirectoryFile = settings_.Home.parent_path() / "platform"});
  StartGame(*app_);
  // The qualification is needed, because inside this class `Game` means the member function.
  if (!IsGuided) talvora::Game().Connect(std::make_shared<GameEventSystem::ScriptUi>());
  DeveloperTools::Register();
  NetworkManager::Instance().ErrorRaised.Add(Action<Error, std::int32_t>::of<&Device::OnError>(this));
}

void Device::Quit() {
  if (app_) Game().quit();
  input_.reset();
  app_.reset();
}

void Device::Kill() {
  // Must come before the App is destroyed, since its destruction could otherwise still save files
  // or send requests. The destructor of the device takes this path too.
  if (app_) disk_->IsCut = http_->isCut = true;
  input_.reset();
  app_.reset();
}

void Device::Step(Peers& peers) {
  if (!app_) return;
  App& game = Game();
  // Let the game and the chat server exchange messages until none are left.
  if (sockets_->wereUsed()) {
    // Wait before polling, so that replies the chat server is still working on are picked up.
    // Whatever `poll` passes on may cause new messages, hence another round.
    do peers.Chat().WaitUntilIdle();
    while (sockets_->poll());
  }
  game.step(FrameSeconds);
}

App& Device::Game() {
  // Tests only whether there is an App. A game that has quit by itself can still be reached until
  // `Quit`, `Kill` or the next start.
  if (!app_) throw ScriptFailure("the game isn't running");
  app_->makeCurrent();
  return *app_;
}

InputSimulator& Device::Player() {
  // Called for its check and for making the game current; without it, `input_` could be empty
  // below.
  Game();
  return *input_;
}

void Device::SetScreen(Vec2 pixels) {
  settings_.Screen = pixels;
  if (app_) Game().resize(pixels);
}

// Shifts add up: moving by one hour twice puts the phone two hours ahead of the servers.
void Device::MoveClock(std::chrono::milliseconds by) { clock_->Ahead += by; }

void Device::OnError(Error error, std::int32_t code) {
  // Only records the error. A later one replaces it until `TakeStopReason` fetches it.
  stop_ = "error " + std::to_string(static_cast<int>(error)) + ", code " + std::to_string(code);
}

}  // namespace talvora::playthrough
