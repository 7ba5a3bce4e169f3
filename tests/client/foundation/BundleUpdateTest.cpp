/*
 * Updates bundles from a local HTTP server and checks what is downloaded, resumed, replaced, kept
 * or deleted. publish() sets a bundle and its entry in the served list. update() then restarts the
 * game, fetches the list, loads the bundles and returns the error, while updateAgain() does the
 * same without a restart. The server notes the Range header of each bundle request, so an empty
 * `ranges` proves that nothing was downloaded. It can also break off a transfer at a chosen byte.
 */
#include <map>
#include <mutex>
#include <nlohmann/json.hpp>

#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/assets/BundleHash.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/Listening.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

std::string textBundle(const std::string& assetPath, const std::string& text) {
  BundleWriter writer;
  writer.add(AssetKind::Text, "assets/resourcesforbundle/" + assetPath + ".txt", text);
  return writer.toBytes();
}

// Files can be created but not extended, so a download fails when its data arrives.
struct FullDisk : Files {
  bool append(const Path&, std::string_view) override { return false; }
};
struct ReadOnlyDisk : FullDisk {
  bool write(const Path&, std::string_view, FileAccess) override { return false; }
};
// Reports 1 MiB of free space, less than a bundle with a text of Large bytes needs.
struct SmallDisk : Files {
  std::optional<std::uint64_t> freeSpace(const Path&) const override { return 1024 * 1024; }
};

class BundleUpdateTest : public TestGame {
 protected:
  static constexpr std::size_t Large = 3'000'000;  // bytes, so that a bundle arrives in several fragments

  BundleUpdateTest() {
    addResource(AssetKind::Text, "version.txt", "1.2.0\n");
    // The desert is an additional resource of level 2 and is downloaded only after a test asks for
    // it.
    addResource(AssetKind::Text, "Data/AssetBundlesAdditional.json", R"({"world/desert": 2})");
    server.Get("/1.2.0/AssetBundles.json", [this](const httplib::Request&, httplib::Response& response) {
      // Handlers run on threads of the server, so they take the same lock as publish().
      const std::lock_guard lock(mutex);
      response.set_content(manifest, "application/json");
    });
    // The pattern also matches slashes, as in ui/default, and would match the list itself. The
    // route for the list therefore has to be registered first.
    server.Get("/1.2.0/(.+)", [this](const httplib::Request& request, httplib::Response& response) {
      const std::lock_guard lock(mutex);
      const auto bundle = bundles.find(request.matches[1]);
      if (bundle == bundles.end()) return void(response.status = 404);
      ranges += request.get_header_value("Range") + " ";
      // The provider is called after this handler has returned and released the lock, so it works
      // on its own copies of the bytes and the limit.
      response.set_content_provider(
          bundle->second.size(), "application/octet-stream",
          [bytes = bundle->second, end = breaksAt](std::size_t offset, std::size_t length, httplib::DataSink& sink) {
            // Returning false breaks the connection. The offset counts from the start of the
            // bundle, so a resumed download breaks at the same byte.
            if (offset >= end) return false;
            return sink.write(bytes.data() + offset, std::min({length, end - offset, std::size_t{100'000}}));
          });
    });
  }

  // The disk is moved into the settings, so it serves for one start of the game. A test that needs
  // a special disk again has to set it again.
  void configure(AppSettings& settings) override { settings.files = std::move(disk); }

  void publish(const std::string& name, const std::string& bytes, int level = 0) {
    const std::lock_guard lock(mutex);
    bundles[name] = bytes;
    entries[name] = {{"hash", BundleHashOf(bytes)}, {"size", bytes.size()}, {"additional", level}};
    // The list starts with a byte order mark, which the client has to skip before it parses the
    // JSON.
    manifest = "\xEF\xBB\xBF" + entries.dump();
  }
  // Takes the bundle out of the list only. The server would still deliver it, so whether the
  // client keeps it depends on the list.
  void unpublish(const std::string& name) {
    const std::lock_guard lock(mutex);
    entries.erase(name);
    manifest = "\xEF\xBB\xBF" + entries.dump();
  }

  // Restarts the game and updates its bundles.
  Error update() {
    begin();
    return updateAgain();
  }
  Error updateAgain() {
    AssetManager& manager = assets();
    manager.SetBundleServer({listening.address()});
    const RoutineHandle info = start(manager, manager.LoadBundleInfo());
    waitFor([&] { return !info.running(); });
    // Without a valid list the bundles are not loaded, and the error of the first step is the
    // result.
    if (manager.error != Error::None) return manager.error;
    bool done = false;
    // The callback has to come after a failure, too, or the wait below would not end with the
    // update.
    manager.LoadBundle([&done] { done = true; });
    waitFor([&] { return done; });
    return manager.error;
  }
  static AssetManager& assets() { return AssetManager::Instance(); }
  static std::string textOf(const std::string& path) {
    const auto asset = assets().LoadAsset<TextAsset>(path);
    return asset ? asset->text : "";
  }
  // An empty name gives the folder of the partial downloads itself.
  Path partial(const std::string& name) { return app().folders().cache / "AssetBundle_TMP" / name; }

  std::mutex mutex;
  std::map<std::string, std::string> bundles;
  nlohmann::ordered_json entries = nlohmann::ordered_json::object();
  std::string manifest = "\xEF\xBB\xBF{}";
  std::string ranges;
  std::size_t breaksAt = std::string::npos;
  std::unique_ptr<Files> disk;
  httplib::Server server;
  // Members are destroyed in reverse order, so this one goes before the server and before the data
  // that the handlers use.
  const Listening listening{server};
};

TEST_F(BundleUpdateTest, BundlesSurviveBrokenDownloadsAndNewVersions) {
  const std::string first(Large, '1'), second(Large, '2'), third(Large, '3');
  publish("data", textBundle("data/story", first));
  publish("ui/default", textBundle("ui/title", "title"));
  publish("world/desert", textBundle("maps/desert", "sand"), 2);

  breaksAt = 2'500'000;
  EXPECT_EQ(update(), Error::DownloadAssetBundleFail);
  EXPECT_GT(app().files().size(partial("data")), 1'000'000u);
  breaksAt = std::string::npos;
  ranges.clear();
  EXPECT_EQ(update(), Error::None);
  // The broken download continues at 2 MiB, so the bytes between there and the break at 2,500,000
  // are fetched again. The other bundle starts at 0, and the desert is not requested.
  EXPECT_EQ(ranges, "bytes=2097152- bytes=0- ");
  EXPECT_TRUE(textOf("Data/Story") == first);
  EXPECT_EQ(textOf("UI/Title"), "title");
  EXPECT_FALSE(assets().CheckBundle("world/desert"));

  // A partial download of another version is discarded, even if its size fits.
  publish("data", textBundle("data/story", second));
  breaksAt = 2'500'000;
  EXPECT_EQ(update(), Error::DownloadAssetBundleFail);
  // The failed update leaves the bundles that are already installed usable.
  EXPECT_EQ(textOf("UI/Title"), "title");
  // The third text is as long as the second, so only the hash can tell that the partial file
  // belongs to another version.
  publish("data", textBundle("data/story", third));
  unpublish("ui/default");
  breaksAt = std::string::npos;
  // The choice is made before update() restarts the game and has to survive the restart.
  assets().SetAdditionalResourceDownload("world/desert");
  EXPECT_EQ(update(), Error::None);
  EXPECT_TRUE(textOf("Data/Story") == third);
  EXPECT_EQ(textOf("Maps/Desert"), "sand");
  EXPECT_EQ(textOf("UI/Title"), "");
  EXPECT_FALSE(app().files().exists(app().folders().data / "AssetBundle/ui/default"));
  EXPECT_FALSE(app().files().exists(partial("")));

  ranges.clear();
  EXPECT_EQ(update(), Error::None);
  // Everything is up to date, so no bundle is requested, not even the additional one.
  EXPECT_EQ(ranges, "");
  EXPECT_EQ(textOf("Maps/Desert"), "sand");
  assets().UnloadAllBundle();
  EXPECT_FALSE(assets().CheckBundle("world/desert"));
  EXPECT_EQ(textOf("Maps/Desert"), "sand");  // loaded assets remain usable
  assets().UnloadAllAsset();
  EXPECT_EQ(textOf("Maps/Desert"), "");
}

TEST_F(BundleUpdateTest, ADamagedBundleOfTheRightSizeIsDownloadedAgain) {
  // The hash consists of the first 32 hexadecimal digits of SHA-256.
  EXPECT_EQ(BundleHashOf("abc"), "ba7816bf8f01cfea414140de5dae2223");
  const std::string text(Large, '1'), bytes = textBundle("data/story", text);
  publish("data", bytes);
  // One byte of the served copy changes after publish() has computed the hash, so the size still
  // fits the list but the contents don't.
  bundles["data"][Large] = '2';
  EXPECT_EQ(update(), Error::DownloadAssetBundleFail) << "damaged during the download";
  EXPECT_EQ(textOf("Data/Story"), "");
  publish("data", bytes);
  EXPECT_EQ(update(), Error::None);

  // The same kind of damage in the installed file: the update notices it by the hash and repairs
  // it with a new download.
  app().files().overwrite(app().folders().data / "AssetBundle/data", Large, "2");
  EXPECT_EQ(update(), Error::None) << "damaged on the device";
  EXPECT_TRUE(textOf("Data/Story") == text);
}

TEST_F(BundleUpdateTest, AManifestOfNestedBracketsIsRejected) {
  ExpectLoggedError("the list of bundles can't be read");
  // A parser that calls itself for each bracket could run out of stack at a depth of 300,000.
  const std::string nested = R"({"data": )" + std::string(300'000, '[') + std::string(300'000, ']') + "}";
  manifest = nested;
  EXPECT_EQ(update(), Error::DownloadAssetBundleFail);
  publish("data", textBundle("data/story", "story"));
  // Both lists on the device are unreadable now. The update treats them as missing and still
  // succeeds, because the served list is valid.
  app().files().write(app().folders().data / "AssetBundle/AssetBundles.json", nested);
  app().files().write(partial("AssetBundlesTmp.json"), nested);
  EXPECT_EQ(update(), Error::None);
  EXPECT_EQ(textOf("Data/Story"), "story");
}

TEST_F(BundleUpdateTest, APartialFileThatIsCompleteIsNotDownloadedAgain) {
  const std::string bytes = textBundle("data/story", "whole");
  publish("data", bytes);
  // The game has to run before its folders and preferences can be filled.
  begin();
  app().files().write(partial("data"), bytes);
  // The hash stored under the path of the partial file tells which version it belongs to. It has
  // to be saved, because update() restarts the game.
  app().preferences().setText(partial("data").string(), BundleHashOf(bytes));
  app().preferences().save();
  EXPECT_EQ(update(), Error::None);
  EXPECT_EQ(ranges, "");
  EXPECT_EQ(textOf("Data/Story"), "whole");
}

TEST_F(BundleUpdateTest, UsesTheBundlesOfAnEarlierVersionInTheirFolder) {
  const std::string bytes = textBundle("data/story", "old");
  publish("data", bytes);
  // The earlier place is in the cache folder, while new bundles go to the data folder. The files
  // match the served list, so they are used without a request.
  const Path older = app().folders().cache / "AssetBundle";
  app().files().write(older / "data", bytes);
  app().files().write(older / "AssetBundles.json", manifest);
  EXPECT_EQ(update(), Error::None);
  EXPECT_EQ(ranges, "");
  EXPECT_EQ(textOf("Data/Story"), "old");
}

TEST_F(BundleUpdateTest, ANewUpdateReplacesARunningOne) {
  const std::string text(Large, '1');
  publish("other", textBundle("data/other", "other"));
  EXPECT_EQ(update(), Error::None);
  publish("data", textBundle("data/story", text));
  const RoutineHandle info = start(assets(), assets().LoadBundleInfo());
  EXPECT_EQ(assets().progressFile(), "AssetBundles.json");
  waitFor([&] { return !info.running(); });
  EXPECT_EQ(assets().progressFile(), "");
  bool isFirstHeard = false;
  assets().LoadBundle([&] { isFirstHeard = true; });
  // updateAgain() doesn't restart the game, so the first update is still under way when the second
  // begins. The callback of the first is then dropped.
  EXPECT_EQ(updateAgain(), Error::None);
  EXPECT_FALSE(isFirstHeard);
  EXPECT_TRUE(textOf("Data/Story") == text);
}

TEST_F(BundleUpdateTest, EveryErrorEndsTheUpdate) {
  AllowLoggedError("can't");
  const std::string text(Large, '1');
  publish("data", textBundle("data/story", text));
  disk = std::make_unique<FullDisk>();
  EXPECT_EQ(update(), Error::NotEnoughDiskSpace);
  disk = std::make_unique<ReadOnlyDisk>();
  EXPECT_EQ(update(), Error::NotEnoughDiskSpace);
  disk = std::make_unique<SmallDisk>();
  EXPECT_EQ(update(), Error::NotEnoughDiskSpace);
  network->up = false;
  // No special disk is set from here on, so this error comes from the network alone.
  EXPECT_EQ(update(), Error::NetworkDisconnected);
  network->up = true;
  // Size and hash of this file are correct, so the download succeeds, and the error appears only
  // when the bundle is opened.
  publish("data", "no bundle");
  EXPECT_EQ(update(), Error::DownloadAssetBundleFail);
  EXPECT_EQ(update(), Error::DownloadAssetBundleFail);  // and is downloaded again
  // The list still names the bundle, but the server now answers 404.
  bundles.clear();
  EXPECT_EQ(update(), Error::DownloadAssetBundleFail);
}

TEST_F(BundleUpdateTest, RejectsManifestsWithPathsOutsideTheFolder) {
  AllowLoggedError("the list of bundles can't be read");
  // The hash mixes small and capital letters, and both are accepted, as the valid list below
  // shows.
  const std::string entry = R"({"hash": "0123456789abcdef0123456789ABCDEF", "size": 5, "additional": 0})";
  // The names are inserted into JSON, so the escapes are read twice: the fifth name reaches the
  // parser's result as a\b and the sixth contains a null character. The last two are the names of
  // the lists themselves, which are refused regardless of case.
  for (const std::string name : {"../preferences", "/etc/passwd", "a/../../b", "a\\\\b", "a\\u0000b", "",
                                 "AssetBundles.json", "assetBundlesTMP.json"}) {
    EXPECT_FALSE(BundleManifest::Parse("{\"" + name + "\": " + entry + "}")) << name;
  }
  for (const std::string text :
       {"", "[]", "{\"a\": 1}", "<html>", R"({"a": {"hash": "x", "size": 1, "additional": 0}})",
        R"({"a": {"hash": "0123456789abcdef0123456789abcdef", "size": -1, "additional": 0}})"}) {
    EXPECT_FALSE(BundleManifest::Parse(text)) << text;
  }
  EXPECT_TRUE(BundleManifest::Parse("{\"ui/default\": " + entry + "}"));
  // This is the valid list from above with 2,000,000 spaces, so its length is the only reason to
  // reject it.
  EXPECT_FALSE(BundleManifest::Parse("{\"ui/default\": " + entry + std::string(2'000'000, ' ') + "}"))
      << "a long list would freeze the game";
  manifest = "<html>";
  EXPECT_EQ(update(), Error::DownloadAssetBundleFail);
}

}  // namespace
}  // namespace talvora
