/*
 * Loads assets, sprites, sounds and scenes through AssetManager from built-in resources and from
 * bundles that the fixture writes to the device. install() puts the bundles and their lists in
 * place, lets the manager open them and prepares the sprites, so the tests start with everything
 * loaded. The tests then check which source wins, how paths and names are matched, what remains
 * after unloading and in what state copies of templates are created.
 */
#include "client/foundation/assets/AssetManager.hpp"
#include "client/foundation/assets/BundleHash.hpp"
#include "client/foundation/assets/LoadingFeedback.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "engine/assets/AssetDecoder.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "tests/client/foundation/TestGame.hpp"

namespace talvora {
namespace {

// Remembers where its object was when the creation hook ran, so a test can tell whether the
// position was set before or after that.
struct Birthplace : Component {
  Vec3 position{0};
  void onCreated() override { position = object().position(); }
};

// A game with two bundles, as after an update.
class AssetManagerTest : public TestGame {
 protected:
  void SetUp() override {
    addResource(AssetKind::Text, "Data/Greeting.txt", "built in");
    addResource(AssetKind::Template, "Effect/Puff.template", "Puff");
    app();
    BundleWriter data, atlas;
    // Each text is its own name, which shows what was loaded. Two names begin like
    // data/example.txt and are added before it, so a search that compares only the beginning would
    // find the wrong one. The greeting also exists as a built-in resource, which has precedence.
    for (const char* name : {"data/greeting.txt", "data/example2.txt", "data/example/part.txt", "data/example.txt"}) {
      data.add(AssetKind::Text, std::string("assets/resourcesforbundle/") + name, name);
    }
    const Path page = folder.path / "page.png";
    Picture(4, 4, {1, 0, 0, 1}).savePng(page);
    atlas.add(AssetKind::Picture, "assets/atlas/page.png", *app().files().read(page));
    // The sprite has no picture of its own and names its page by asset path. Its size of 2 by 3
    // identifies it later.
    atlas.add(AssetKind::Sprite, "assets/atlas/coin.png",
              encodeSprite("assets/atlas/page.png", Sprite(nullptr, {{0, 0}, {2, 3}})));
    install({{"data", data.toBytes()}, {"atlas", atlas.toBytes()}});
  }
  void install(const std::vector<std::pair<std::string, std::string>>& bundles) {
    std::string manifest;
    for (const auto& [name, bytes] : bundles) {
      app().files().write(app().folders().data / "AssetBundle" / name, bytes);
      // The first entry opens the object and each further one starts with a comma. The closing
      // bracket is added when the list is written.
      manifest += (manifest.empty() ? "{\"" : ", \"") + name + R"(": {"hash": ")" + BundleHashOf(bytes) +
                  R"(", "additional": 0, "size": )" + std::to_string(bytes.size()) + "}";
    }
    app().files().write(app().folders().data / "AssetBundle/AssetBundles.json", manifest + "}");
    // The list of the update is the same as the installed one, and hashes and sizes match the
    // files, so nothing has to be downloaded.
    app().files().write(app().folders().cache / "AssetBundle_TMP/AssetBundlesTmp.json", manifest + "}");
    assets().LoadBundle(nullptr);
    frames(4);
    EXPECT_TRUE(assets().isDone && assets().error == Error::None);
    assets().LoadSprites();
  }
  static AssetManager& assets() { return AssetManager::Instance(); }
};

TEST_F(AssetManagerTest, FindsBuiltInAndBundledAssets) {
  EXPECT_EQ(assets().LoadAsset<TextAsset>("Data/Greeting")->text, "built in");
  EXPECT_EQ(assets().LoadAsset<TextAsset>("Data/Example")->text, "data/example.txt");
  // Paths that lead out of the resource folder find nothing, even if they would end at an existing
  // asset.
  EXPECT_EQ(assets().LoadAsset<TextAsset>("../data/example"), nullptr);
  // The path is cached with the type of its first load.
  EXPECT_EQ(assets().LoadAsset<Template>("Data/Example"), nullptr);
  // The failed request for a template leaves the loaded text in the cache.
  EXPECT_TRUE(assets().isLoaded("Data/Example"));
  // With true, the assets loaded from the bundle are dropped as well.
  assets().UnloadBundle(assets().GetBundleUrl("data"), true);
  EXPECT_FALSE(assets().isLoaded("Data/Example"));
  EXPECT_EQ(assets().LoadAsset("Data/Example2"), Asset());
}

TEST_F(AssetManagerTest, InactiveCopiesDoNotChangeTheTemplate) {
  const auto puff = assets().LoadAsset<Template>("Effect/Puff");
  ASSERT_TRUE(puff);
  EXPECT_FALSE(assets().Instantiate("Effect/Puff", true)->isActive());
  EXPECT_TRUE(puff->root().isActiveSelf());
  Object& parent = world().create("parent");
  parent.setPosition({1, 2, 3});
  const Object* copy = assets().Instantiate("Effect/Puff", &parent, Vec3(5), Quat(1, 0, 0, 0), false);
  EXPECT_TRUE(copy->isActive());
  // The position is meant in the world. Relative to the parent it would be (6, 7, 8).
  EXPECT_EQ(copy->position(), Vec3(5));
  EXPECT_EQ(assets().Instantiate("Effect/Nothing", false), nullptr);
}

TEST_F(AssetManagerTest, ACopyIsPositionedBeforeItsHooksRun) {
  // The component is added to the template itself, so the copy receives it and runs its hook while
  // it is being created.
  assets().LoadAsset<Template>("Effect/Puff")->root().add<Birthplace>();
  const Object* copy = assets().Instantiate("Effect/Puff", Vec3(5), Quat(1, 0, 0, 0), false);
  EXPECT_EQ(copy->get<Birthplace>()->position, Vec3(5));
}

TEST_F(AssetManagerTest, SpritesAreReturnedImmediately) {
  std::string answers;
  // Notes + for a sprite and - for none. No frame passes before the answers are compared, so the
  // callbacks have to run within LoadSprite().
  const auto note = [&](const std::string& path, const Sprite& sprite) { answers += path + (sprite ? "+ " : "- "); };
  // The sprite is stored as assets/atlas/coin.png, so it is found by file name, without regard to
  // folder or case.
  for (const char* path : {"Icons/Coin", "UNKNOWN", "Icons/Coin"}) assets().LoadSprite(path, note);
  assets().UnloadAllBundle();
  assets().LoadSprite("Coin", note);
  EXPECT_EQ(answers, "Icons/Coin+ UNKNOWN- Icons/Coin+ Coin- ");
}

TEST_F(AssetManagerTest, AnImageShowsASpriteByName) {
  Image& image = world().create("image").add<Image>();
  image.setEnabled(false);
  // An empty name leaves the image as it is. An unknown name further below removes the sprite but
  // doesn't disable the image.
  ImageExtension::ChangeSprite(image, "", true);
  EXPECT_FALSE(image.isEnabled());
  ImageExtension::ChangeSprite(image, "COIN", true);
  EXPECT_TRUE(image.isEnabled());
  EXPECT_EQ(image.rect().size(), Vec2(2, 3));
  ImageExtension::ChangeSprite(image, "UNKNOWN", true);
  EXPECT_TRUE(image.isEnabled());
  EXPECT_FALSE(image.sprite());
}

TEST_F(AssetManagerTest, ScenesChangeThroughTheLoadingScene) {
  std::string loaded;
  world().defineScene("Loading", [](World&) {});
  world().defineScene("Island", [](World&) {});
  world().sceneLoaded.Add([&](const std::string& name) { loaded += name + " "; });
  std::function<float()> progress;
  LoadingFeedback::Instance().OnAddProgress.Add([&](std::function<float()> source) { progress = std::move(source); });
  assets().LoadSceneAsync("Island", true);
  frames(3);
  EXPECT_EQ(loaded, "Loading Island ");
  // The source has to be registered by now, since calling an empty std::function throws. It
  // reports 1 once the scene is loaded.
  EXPECT_EQ(progress(), 1);
}

TEST_F(AssetManagerTest, FindsTheFirstSoundWithAFileName) {
  BundleWriter sounds;
  // Both paths have the file name oink, and the first one added is kept. The contents don't matter
  // here, because only names are collected.
  for (const char* name : {"assets/farm/oink.wav", "assets/wild/oink.wav"}) sounds.add(AssetKind::Text, name, "");
  install({{"sounds", sounds.toBytes()}});
  assets().LoadSounds();
  EXPECT_EQ(assets().SoundsByName(), (std::unordered_map<std::string, std::string>{{"oink", "assets/farm/oink.wav"}}));
}

}  // namespace
}  // namespace talvora
