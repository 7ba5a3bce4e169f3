/*
 * Runs the game's local servers: an HTTP server for game requests, bundles, web pages, logs and
 * control commands, and a chat server beside it. Peers passes its calls on to Impl, whose
 * constructor registers the routes, binds the port, adds the game's handlers and only then starts
 * the thread that listens. Requests run on the HTTP server's threads and share the game, the chat
 * and the population. Settings decide which parts exist: without a world there is no population,
 * and without a content folder no bundles are served.
 */
#include "peers/host/Peers.hpp"

#include <httplib.h>

#include <deque>
#include <future>
#include <map>
#include <mutex>
#include <stdexcept>
#include <thread>

#include "client/masterdata/checksum/Checksum.hpp"
#include "engine/base/ParseNumber.hpp"
#include "engine/platform/Files.hpp"
#include "peers/handlers/Handlers.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/platform/directory/Directory.hpp"
#include "peers/platform/tickets/Ticket.hpp"
#include "peers/platform/web/WebSite.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/population/Population.hpp"
#include "peers/server/Session.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora {
namespace {

constexpr const char* Loopback = "127.0.0.1";
constexpr const char* Binary = "application/octet-stream";
// ServeLogs registers this path and GetLogAddresses publishes it, so both must use the same
// constant.
constexpr const char* WebhookPath = "/services/0000000000000000001/0000000000000000002/OnlyForTheLocalServers";
// Served as plain text at /control. The commands must match the routes in ServeControl, the
// parameters those in ParseFault, and the kinds those that ParseFaultKind knows.
constexpr const char* Help = R"(The game's local servers. To control them, post one of these commands, for example:
curl -d 'kind=drop&times=0&onein=10' http://127.0.0.1:PORT/control/fault

  fault     simulates an error in the next batch of requests:
              kind=delay       delays the answer by VALUE milliseconds
              kind=refuse      closes the connection without handling the batch
              kind=status      answers with the HTTP status VALUE
              kind=result      answers the request with the result code VALUE
              kind=empty       answers the request with a success that has no data
              kind=drop        handles the batch, but sends no answer
              kind=cutoff      handles the batch, but sends only half of the answer
              kind=wrongbytes  handles the batch, but sends a damaged answer
              value=VALUE
              request=CLASS    affects only batches with a request of this class
              times=N          affects N batches; by default 1, and 0 for unlimited
              onein=N          affects one in N batches, at random
  nofaults  ends all simulated errors
  dropchat  closes all chat connections
  announce  posts text=TEXT as an official message in chat channel=N

Only with --developers:

  skip      lets seconds=N pass immediately on the server
  mail      sends what=GOODS to=MEMBER, such as "gold 500" or "item Timber 5 from Hazel"
)";

// A missing parameter and an empty one both give the default. The default also determines the
// number type, so a 64-bit id needs a 64-bit default. In control commands, the exception becomes
// an answer with status 400.
template <class Number>
Number ReadNumberParameter(const httplib::Request& request, const char* name, Number otherwise) {
  const std::string text = request.get_param_value(name);
  if (text.empty()) return otherwise;
  if (const auto number = parseNumber<Number>(text)) return *number;
  throw std::invalid_argument(text + " isn't a number");
}

// Only the kind is required. Without other parameters, the fault has the value 0, names no request
// class and affects one batch, with odds of one in one.
Fault ParseFault(const httplib::Request& request) {
  const auto kind = ParseFaultKind(request.get_param_value("kind"));
  if (!kind) throw std::invalid_argument("unknown kind of error");
  return {*kind, ReadNumberParameter(request, "value", 0), request.get_param_value("request"),
          ReadNumberParameter(request, "times", 1), ReadNumberParameter(request, "onein", 1)};
}

// Removes the version folder from a bundle's path. Clients include the version in the path, but all versions share the
// same bundles.
std::string RemoveVersionFolder(const std::string& path) {
  const std::size_t end = path.find('/');
  // The part before the first slash is a version if it has only digits and dots: "1.2.3/ui/a"
  // becomes "ui/a", while "ui/a" stays as it is. A path without a slash isn't changed either.
  const bool isVersion = end != std::string::npos && path.find_first_not_of("0123456789.") == end;
  return isVersion ? path.substr(end + 1) : path;
}

// Used both for serving the bundles and for their checksum, so that the two describe the same
// folder.
Path GetBundleFolder(const PeerSettings& settings) { return Path(settings.Content) / "bundles"; }

// A missing list of bundles counts as empty text, so the server still starts.
std::string ChecksumOfBundles(const Path& folder) {
  return ComputeVersionChecksum({{0, Files().read(folder / "AssetBundles.json").value_or("")}});
}

void Send(httplib::Response& response, const GameAnswer& answer) {
  response.status = answer.Status;
  std::string body(answer.Body.begin(), answer.Body.end());
  if (!answer.IsCutOff) return response.set_content(body, Binary);
  // Simulate a broken connection: announce one byte more than is sent.
  const std::size_t length = body.size() + 1;
  // The provider runs after this function has returned, so it needs its own copy of the body. For
  // a body of 10 bytes, 11 are announced; the first call sends 10, and the next one, at offset 10,
  // returns false, which makes the HTTP library drop the connection.
  response.set_content_provider(length, Binary, [body](std::size_t offset, std::size_t, httplib::DataSink& sink) {
    return offset < body.size() && sink.write(body.data() + offset, body.size() - offset);
  });
}

// Loads each world only once per process, because loading is slow.
std::shared_ptr<const SampleWorld> LoadSampleWorld(const std::string& folder) {
  static std::mutex mutex;
  static std::map<std::string, std::shared_ptr<const SampleWorld>> worlds;
  // The lock is held while loading, so a second caller waits for the same world and doesn't load
  // it again. If loading throws, the entry stays null and the next call tries again.
  const std::lock_guard lock(mutex);
  std::shared_ptr<const SampleWorld>& world = worlds[folder];
  if (!world) world = std::make_shared<const SampleWorld>(SampleWorld::load(folder));
  return world;
}

// Stores the bodies of the requests that were posted to an address.
class Inbox {
 public:
  // The handler keeps a pointer to this inbox, so the inbox must outlive the HTTP server that uses
  // it.
  httplib::Server::Handler Handler() {
    return [this](const httplib::Request& request, httplib::Response& response) {
      const std::lock_guard lock(mutex_);
      texts_.push_back(request.body);
      bytes_ += request.body.size();
      // Drops the oldest texts until both limits are met. A single body above the byte limit is
      // dropped as well, which leaves the inbox empty with a count of 0.
      while (texts_.size() > Capacity || bytes_ > CapacityBytes) {
        bytes_ -= texts_.front().size();
        texts_.pop_front();
      }
      response.set_content("{}", "application/json");
    };
  }
  // Returns copies, so the caller can read them while new requests arrive.
  std::vector<std::string> GetPostedTexts() const {
    const std::lock_guard lock(mutex_);
    return {texts_.begin(), texts_.end()};
  }

 private:
  static constexpr std::size_t Capacity = 1000, CapacityBytes = 16 << 20;
  mutable std::mutex mutex_;
  std::deque<std::string> texts_;
  // Always the sum of the sizes in texts_, so that the limit can be checked without going through
  // the texts. Change both together, under the lock.
  std::size_t bytes_ = 0;
};

}  // namespace

// The steps of the constructor depend on each other: addresses need the bound port, the population
// needs the completed context, and the thread must come last.
struct Peers::Impl {
  explicit Impl(const PeerSettings& settings)
      : storeFile(settings.Store),
        store(settings.Store, States::CanRead),
        game(store, settings.Protocol, settings.Clock),
        chat(std::make_shared<ChatServer>(settings.ChatPort)) {
    ServeGame(settings.HoldBack);
    if (!settings.Content.empty()) ServeFolder("/bundles", GetBundleFolder(settings));
    if (!settings.Content.empty()) ServeFolder("/web/posters", Path(settings.Content) / "posters");
    ServeNotices(settings.Clock);
    // The HTTP library uses the first route that matches. This one covers everything below /web,
    // so the posters and notices must be registered before it.
    ServeWeb();
    ServeAccountCollisions(settings.TicketSecret);
    ServeLogs();
    ServeControl(settings.ServesDevelopers);

    // Sends small answers at once and doesn't wait to combine them into larger packets.
    http.set_tcp_nodelay(true);
    // The limit is so high that clients can keep one connection for many requests.
    http.set_keep_alive_max_count(1'000'000);
    http.set_keep_alive_timeout(1);  // seconds; an idle client delays the shutdown by this long
    // The HTTP library takes ownership of the pool that this function returns.
    http.new_task_queue = [] { return new httplib::ThreadPool(16); };  // each connection occupies a thread
    // Port 0 means any free port, which is bound here. A port from the settings is bound in the
    // condition below.
    port = settings.Port ? settings.Port : http.bind_to_any_port(Loopback);
    if (port <= 0 || (settings.Port && !http.bind_to_port(Loopback, port))) {
      throw std::runtime_error("port " + std::to_string(settings.Port) + " is already in use");
    }

    // Must follow the binding, because Url() contains the port, which may have been chosen only
    // just now.
    HandlerContext context{.Chat = chat,
                           .TicketSecret = settings.TicketSecret,
                           .TestTicket = settings.TestTicket,
                           .HasLinkedAccount = [this](std::int64_t member) { return HasLinkedAccount(member); },
                           .BundleUrl = Url() + "/bundles",
                           .Seed = settings.Seed,
                           .ServesDevelopers = settings.ServesDevelopers};
    if (!settings.Content.empty()) context.BundleChecksum = ChecksumOfBundles(GetBundleFolder(settings));
    if (!settings.World.empty()) {
      context.World = LoadSampleWorld(settings.World);
      context.Versions = std::make_shared<const WorldVersions>(*context.World);
      context.Players = std::make_shared<PlayerHandlers>(game, context.World, settings.Seed);
      // The population receives the context with the world, versions and players already filled
      // in, so those assignments must stay above this line.
      population.emplace(game, context, settings.World, settings.HasNeighbours);
    }
    // The handlers are added before the thread starts, so that the first request already finds
    // them.
    AddHandlers(game, context);
    // Started last, because an exception after this point would destroy a thread that is still
    // joinable, which ends the program.
    thread = std::thread([this] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
  }

  // The order matters. Setting the promise wakes the requests that wait for a delayed answer, so
  // that they don't hold up the shutdown. Joining the thread then ensures that no request uses the
  // members while they are destroyed.
  ~Impl() {
    end.set_value();
    http.stop();
    thread.join();
  }

  // Correct only once the port is bound. Routes that need the address therefore call this for each
  // request and don't store the result when they are registered.
  std::string Url() const { return "http://" + std::string(Loopback) + ":" + std::to_string(port); }

  void ServeGame(const std::function<void(std::chrono::milliseconds)>& holdBack) {
    // The member id has at most 18 digits, so std::stoll can't overflow: the largest 64-bit number
    // has 19.
    http.Post(R"(/v1\.1/(-?\d{1,18}))", [this, holdBack](const httplib::Request& request, httplib::Response& response) {
      const GameAnswer answer = game.Post({std::stoll(request.matches[1]), request.get_header_value("SessionID"),
                                           Bytes(request.body.begin(), request.body.end())});
      // The batch has already been handled here, so a delay holds back only the answer. A HoldBack
      // function replaces the real wait; otherwise the wait ends early on shutdown.
      if (holdBack)
        holdBack(answer.Delay);
      else
        ended.wait_for(answer.Delay);
      Send(response, answer);
    });
  }

  void ServeFolder(const std::string& address, const Path& folder) {
    http.Get(address + "/(.+)", [folder](const httplib::Request& request, httplib::Response& response) {
      // If pathBelow gives no path, or the file has no size or can't be read, the answer is 404.
      const auto file = pathBelow(folder, RemoveVersionFolder(request.matches[1]));
      const Files files;
      auto content = file && files.size(*file) ? files.read(*file) : std::nullopt;
      if (content)
        response.set_content(*std::move(content), Binary);
      else
        response.status = 404;
    });
  }

  void ServeNotices(const std::shared_ptr<WallClock>& clock) {
    http.Get("/web/service/popup", [this, clock](const httplib::Request& request, httplib::Response& response) {
      // Without a clock in the settings, uses the system's time.
      const auto now = clock ? clock->now() : std::chrono::system_clock::now();
      // Use the language of the player's account, which may differ from the language of the device.
      std::size_t language = 0;
      // RunAs has finished when it returns, so the language can be read afterwards. It stays 0 for
      // a member without an account, which selects the first entry of Nations.
      game.RunAs(ReadNumberParameter<std::int64_t>(request, "sno", 0), [&](Session& player) {
        if (const auto* account = player.FindStateOf<Account>(player.MemberId)) language = account->Language();
      });
      const std::string_view nation = Account::Nations[language];
      // The list stays empty until PostNotices is called.
      response.set_content(hasNotices ? NoticeList(Url() + "/web", nation, now) : R"({"items": []})",
                           "application/json");
    });
    http.Get("/web/service/loading", [this](const httplib::Request&, httplib::Response& response) {
      response.set_content(hasNotices ? MakeLoadingPictureList(Url() + "/web") : R"({"items": []})",
                           "application/json");
    });
  }

  void ServeWeb() {
    http.Get("/web/.*", [](const httplib::Request& request, httplib::Response& response) {
      const std::string language = request.get_header_value("Accept-Language");
      // Removes the leading "/web", so "/web/community" is looked up as "/community".
      if (const auto file = FindWebFile(request.target.substr(std::strlen("/web")), language))
        response.set_content(file->Body, file->Type);
      else
        response.status = 404;
    });
  }

  void ServeAccountCollisions(const std::string& secret) {
    http.Post("/platform/collisions", [this, secret](const httplib::Request& request, httplib::Response& response) {
      const auto collision = ReadCollisionNotice(secret, request.body);
      // If the notice can't be read with the secret, the request is refused before any account is
      // touched.
      if (!collision) return void(response.status = 403);
      game.RunAs(collision->MemberNo,
                 [&](Session& session) { session.State<Account>().CollidedWith = collision->OwnerNo; });
    });
  }

  // Returns the addresses of the web pages and the path of the account database, which all games on these servers
  // share.
  std::string GetPlatformAddresses() const {
    // Each line has a name, a space and a value. The names in the lists below therefore end with a
    // space.
    std::string lines = "community " + Url() + "/web/community\n";
    for (const char* name : {"community-KR ", "community-JP ", "community-TW "})
      lines += name + Url() + "/web/community\n";
    for (const char* name : {"portal ", "in-app ", "terms "}) lines += name + Url() + "/web\n";
    lines += "platform-collisions " + Url() + "/platform/collisions\n";
    return storeFile.empty() ? lines : lines + "platform-directory " + PlatformFile().string() + "\n";
  }

  // Derived from the store file: "game.db" gives the absolute path of "game.db.platform". The
  // published address and HasLinkedAccount both use it, so they mean the same database.
  Path PlatformFile() const { return std::filesystem::absolute(storeFile + ".platform"); }

  // Always true without a store file, because the server then can't read the account database.
  bool HasLinkedAccount(std::int64_t member) {
    if (storeFile.empty()) return true;
    if (!platform) platform.emplace(PlatformFile());
    // Guest identities don't count. A member with a guest identity and another one is linked; a
    // member with only a guest identity isn't.
    return platform->QueryValue("SELECT 1 FROM identity WHERE member = ? AND provider != 'GUEST'", {member}).Flag();
  }

  void ServeLogs() {
    http.Post("/v2/log", logRecords.Handler());
    http.Post(WebhookPath, [](const httplib::Request&, httplib::Response& response) {
      response.set_content("{}", "application/json");  // the real address posts to the team's messenger
    });
    // Sends the address of the control page as the only URL. It is put together for each request,
    // because the port isn't known yet when the route is registered.
    http.Get("/v2/perf/[^/]+/urls", [this](const httplib::Request&, httplib::Response& response) {
      response.set_content(R"({"result": [")" + Url() + R"(/control"]})", "application/json");
    });
  }

  std::string GetLogAddresses() const {
    return "telemetry-log-server " + Url() + "\ntelemetry-probe-host " + Loopback + ":" + std::to_string(port) +
           "\ntelemetry-webhook " + Url() + WebhookPath + "\n";
  }

  void ServeControl(bool servesDevelopers) {
    // Wraps a command so that its exceptions reach the caller as text with status 400. The
    // function is copied into the route, because the route outlives this method.
    const auto handle = [this](const std::string& path, auto function) {
      http.Post(path, [function](const httplib::Request& request, httplib::Response& response) {
        try {
          function(request);
          response.set_content("done\n", "text/plain");
        } catch (const std::exception& error) {
          response.status = 400;
          response.set_content(std::string(error.what()) + "\n", "text/plain");
        }
      });
    };
    http.Get("/control",
             [](const httplib::Request&, httplib::Response& response) { response.set_content(Help, "text/plain"); });
    handle("/control/fault", [this](const httplib::Request& request) { game.Faults.Add(ParseFault(request)); });
    handle("/control/nofaults", [this](const httplib::Request&) { game.Faults.Clear(); });
    handle("/control/dropchat", [this](const httplib::Request&) { chat->DropConnections(); });
    handle("/control/announce", [this](const httplib::Request& request) {
      chat->Announce(request.get_param_value("channel"), request.get_param_value("text"));
    });
    // The commands below aren't even registered without developer access, so requests for them get
    // a 404.
    if (!servesDevelopers) return;
    handle("/control/skip", [this](const httplib::Request& request) {
      game.SkipTime(std::chrono::seconds(ReadNumberParameter(request, "seconds", 0)));
    });
    handle("/control/mail", [this](const httplib::Request& request) {
      // The 64-bit default makes the parameter a 64-bit number, as member ids require.
      const std::int64_t member = ReadNumberParameter(request, "to", std::int64_t{0});
      bool isKnown = false;
      // Only looks the player up. An unknown member, one whose record is still new, or a server
      // without a world leads to the exception below, before any mail is prepared.
      game.RunAs(member, [&](Session& session) {
        const auto* record = session.FindStateOf<PlayerRecord>(member);
        isKnown = record && !record->IsNew();
      });
      if (!population || !isKnown) throw std::invalid_argument("there is no such player");
      population->PreparePlayer(member, "mail " + request.get_param_value("what"));
    });
  }

  // Members are created in this order and destroyed in reverse. The store must precede the game
  // that uses it, and the HTTP server comes after the objects that its routes refer to, so it is
  // gone before them.
  const std::string storeFile;
  Storage store;
  std::optional<Directory> platform;  // opened when needed
  GameServer game;
  std::shared_ptr<ChatServer> chat;
  std::optional<Population> population;  // empty without a world
  // Atomic, because PostNotices sets it while the HTTP server's threads may be reading it.
  std::atomic<bool> hasNotices = false;
  Inbox logRecords;
  std::promise<void> end;
  const std::shared_future<void> ended = end.get_future();  // set on shutdown, which ends the wait for delayed answers
  httplib::Server http;
  int port = 0;
  std::thread thread;
};

Peers::Peers(const PeerSettings& settings) : impl_(std::make_unique<Impl>(settings)) {}
Peers::~Peers() = default;

// The reference is valid only as long as this Peers object exists.
GameServer& Peers::Game() { return impl_->game; }
ChatServer& Peers::Chat() { return *impl_->chat; }
// Throws std::bad_optional_access if the settings name no world, because there is no population
// then. The same goes for PreparePlayer.
void Peers::PrepareNextPlayer(std::string text) { impl_->population.value().PrepareNextPlayer(std::move(text)); }
void Peers::PreparePlayer(std::int64_t memberId, const std::string& text) {
  impl_->population.value().PreparePlayer(memberId, text);
}
// Can't be undone: once set, notices and loading pictures are served until the servers end.
void Peers::PostNotices() { impl_->hasNotices = true; }
std::vector<std::string> Peers::GetLogRecords() const { return impl_->logRecords.GetPostedTexts(); }
std::string Peers::GameUrl() const { return impl_->Url(); }
std::string Peers::BundleUrl() const { return impl_->Url() + "/bundles"; }
std::string Peers::ControlUrl() const { return impl_->Url() + "/control"; }

// Puts all addresses into one text with a name and a value per line. Each part ends with a line
// break, so that the next one can be appended directly.
std::string Peers::Addresses() const {
  return impl_->GetPlatformAddresses() + impl_->GetLogAddresses() + "game " + GameUrl() + "\nbundles " + BundleUrl() +
         "\ncontrol " + ControlUrl() + "\nchat 127.0.0.1:" + std::to_string(impl_->chat->Port()) + "\n";
}

}  // namespace talvora
