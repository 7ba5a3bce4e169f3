/*
 * Checks how outline text becomes a Template and then live objects. The text is parsed into an
 * Outline, and a TemplateReader builds the tree from it, asking find for assets and passing errors
 * to problems instead of stopping. Stand has fields of many kinds and logs its creation, which
 * shows what was already set at that moment. The last test takes the longer way, with scenes and
 * templates stored in a bundle and loaded by the World.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/assets/Assets.hpp"
#include "engine/assets/BundleWriter.hpp"
#include "engine/assets/TemplateReader.hpp"
#include "engine/visual/Mesh.hpp"
#include "engine/visual/Texture.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora {
namespace {

class Stand : public Component {
 public:
  std::string title;
  float price = 0;
  Vec2 size{0};
  Colour colour;
  Sprite sprite;
  Ref<Object> door;
  Ref<Stand> neighbour;
  std::vector<Ref<Stand>> others;
  std::vector<int> hours;
  // Shared by all Stands, so SetUp must clear it before each test.
  static inline std::string created;
  // Writes "name:title" and then "+" or "-" for whether neighbour is set, so references must be
  // resolved before this call to show up.
  void onCreated() override { created += object().name + ":" + title + (neighbour ? "+" : "-") + " "; }
  static void Describe(TypeInfo<Stand>& type) {
    type.field("title", &Stand::title).field("price", &Stand::price).field("size", &Stand::size);
    type.field("colour", &Stand::colour).field("sprite", &Stand::sprite).field("door", &Stand::door);
    type.field("neighbour", &Stand::neighbour).field("others", &Stand::others).field("hours", &Stand::hours);
  }
};

class TemplateTest : public testing::Test {
 protected:
  void SetUp() override {
    // Makes the name Stand known to the reader; without it, "+ Stand" is reported as an unknown
    // component.
    TypeTable::add<Stand>();
    Stand::created.clear();
  }

  // Knows one sprite, and one template that a test may put into base beforehand. For other names
  // it returns an empty Asset, which the reader reports as missing.
  AssetFinder find = [this](std::type_index type, const std::string& path) -> Asset {
    if (type == typeid(Sprite) && path == "Coin") return std::make_shared<Sprite>(nullptr, Rect{}, Border{}, "Coin");
    if (type == typeid(Template) && path == "Base") return base;
    return {};
  };
  // Errors from several calls collect in problems, in the order they are reported.
  std::shared_ptr<Template> read(const std::string& text) {
    TemplateReader reader(world, find, [this](const OutlineError& error) { problems.push_back(error.what()); });
    return reader.readTemplate(Outline::parse(text));
  }

  World world;
  std::shared_ptr<Template> base;
  std::vector<std::string> problems;
};

TEST_F(TemplateTest, SetsFieldsOfEveryKind) {
  // Hall and its Door come after the Stand that refers to them, so references can't be resolved
  // while the lines are read. In others, "." means the object itself.
  const auto made = read(R"(
Market at 1 2 3 tag Shop
  + Stand title "two words" price 2.5 size 3 4 colour #FF000080
    sprite Coin
    door Hall/Door
    neighbour Hall
    others Hall .
    hours 8 12 18
  Hall off
    + Stand
    Door
)");
  EXPECT_EQ(problems, std::vector<std::string>{});
  Object& market = made->instantiate();
  const Stand& stand = *market.get<Stand>();
  EXPECT_EQ(market.localPosition(), Vec3(1, 2, 3));
  EXPECT_EQ(market.tag, "Shop");
  EXPECT_EQ(stand.title, "two words");
  EXPECT_EQ(stand.price, 2.5f);
  EXPECT_EQ(stand.size, Vec2(3, 4));
  // The last two digits are the alpha: hex 80 is 128, and 128 / 255 is about 0.502.
  EXPECT_NEAR(stand.colour.a, 0.5f, 0.01f);
  EXPECT_EQ(stand.sprite.name, "Coin");
  EXPECT_EQ(stand.door, market.child("Hall/Door"));
  // The text names an object, but the field holds a component, so the reader looks up the Stand on
  // it.
  EXPECT_EQ(stand.neighbour, market.child("Hall")->get<Stand>());
  EXPECT_EQ(stand.others, (std::vector<Ref<Stand>>{market.child("Hall")->get<Stand>(), market.get<Stand>()}));
  EXPECT_EQ(stand.hours, (std::vector<int>{8, 12, 18}));
  EXPECT_FALSE(market.child("Hall")->isActive());
}

TEST_F(TemplateTest, CopiesAndChangesAnotherTemplate) {
  base = read("Base\n  + Stand title old price 1\n  Door\n    + Stand title door\n");
  // "+ Stand" under a copied object changes the Stand that came with the copy, and fields not
  // mentioned keep their values. In the same way, Door is found again by its name, while Roof is
  // new, which makes two children.
  const auto made = read("Top\n  Left from Base\n    + Stand title new\n    Door\n      + Stand price 9\n    Roof\n");
  const Object& left = *made->root().child("Left");
  EXPECT_EQ(left.get<Stand>()->title, "new");
  EXPECT_EQ(left.get<Stand>()->price, 1);
  EXPECT_EQ(left.children().size(), 2u);
  EXPECT_EQ(left.child("Door")->get<Stand>()->title, "door");
  EXPECT_EQ(left.child("Door")->get<Stand>()->price, 9);
}

TEST_F(TemplateTest, ReportsEachErrorAndCreatesTheRest) {
  const auto made = read(R"(Shop
  + Nothing
  + Stand titel x
    price dear
    sprite Ghost
    door Missing
  Door from Nowhere
  Sign ot 1 2 3
    + Stand title here)");
  EXPECT_EQ(problems, (std::vector<std::string>{
                          "line 2: there is no component \"Nothing\"",
                          "line 3: Stand has no field \"titel\"",
                          "line 4: \"dear\" isn't a number",
                          "line 5: there is no asset \"Ghost\" of the field's type",
                          "line 7: there is no template \"Nowhere\"",
                          "line 8: an object has no setting \"ot\"",
                          "line 6: there is no object \"Missing\"",
                      }));
  // The bad setting on Sign costs only that setting; the object and its components are still made.
  EXPECT_EQ(made->root().child("Sign")->get<Stand>()->title, "here");
}

TEST_F(TemplateTest, LoadsScenesAndTheirTemplatesFromBundles) {
  const TestFolder folder;
  const auto file = folder.path / "scene.bundle";
  BundleWriter writer;
  // Second has no Stand, so First's neighbour stays empty and the log shows "-". "UI/Base" has to
  // find the template below in spite of its case, folder and extension.
  writer.add(AssetKind::Scene, "Town", "First\n  + Stand title a neighbour Second\nSecond\n  House from UI/Base\n");
  writer.add(AssetKind::Scene, "Field", "Tree\n");
  writer.add(AssetKind::Template, "assets/resourcesforbundle/ui/base.txt", "Base\n  + Stand title b\n");
  // The template names itself as its child's source, so reading it asks for itself again before it
  // is finished.
  writer.add(AssetKind::Template, "assets/loop.txt", "Loop\n  Loop from Loop\n");
  writer.save(file);
  Assets assets("");
  const auto bundle = assets.openBundle(file);
  world.sceneSource = [&](const std::string& name) { return assets.scene(name); };
  world.loadScene("Town");
  // The change of scene is complete only after endFrame, so the objects are checked after it.
  world.endFrame();
  EXPECT_EQ(Stand::created, "First:a- House:b- ") << "a reference needs a component of its type";
  EXPECT_TRUE(world.find("Second/House"));
  world.loadScene("Field");
  world.endFrame();
  EXPECT_TRUE(world.find("Tree"));
  EXPECT_FALSE(world.find("First")) << "unloading a scene destroys all its objects";
  EXPECT_TRUE(bundle->load<Template>("assets/loop.txt")) << "a template that contains itself must not recurse forever";
  std::filesystem::remove(file);
}

}  // namespace
}  // namespace talvora
