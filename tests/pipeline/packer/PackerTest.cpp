/*
 * Covers the steps that turn text sources into game assets: styles, translated texts, sprites,
 * sounds and models, and the checks that look for unknown names in finished bundles. The sources
 * are short outlines or files in a temporary folder. Most readers first take in the whole source
 * and build single items later, so a mistake can surface in either step as an exception, whose
 * text the tests compare. The checks instead collect their mistakes in a report.
 */
#include <gtest/gtest.h>

#include <cstring>
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/assets/Bundle.hpp"
#include "engine/assets/BundleWriter.hpp"
#include "pipeline/packer/Checks.hpp"
#include "pipeline/packer/Packer.hpp"
#include "pipeline/packer/TextSource.hpp"
#include "pipeline/packer/models/ModelSource.hpp"
#include "pipeline/packer/sounds/SoundSource.hpp"
#include "pipeline/packer/sprites/AtlasBuilder.hpp"
#include "pipeline/packer/sprites/Lettering.hpp"
#include "pipeline/world/SampleWorld.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora::pipeline {
namespace {

// Returns "none" if the step succeeds, so that one list of cases can hold valid and invalid
// sources. Something thrown that isn't a std::exception passes through and fails the test.
std::string mistakeOf(const std::function<void()>& step) {
  try {
    step();
  } catch (const std::exception& error) {
    return error.what();
  }
  return "none";
}

// Items are numbered in the order in which they are read, across several calls of read: Plain is
// 0, Fancy 1, Misspelt 2 and Crooked 3. The first source uses the style before defining it, which
// works because an item is only put together when it is asked for.
TEST(StyleBookTest, ItemsCanChangeSettingsAndLeaveOutLayers) {
  StyleBook book;
  book.read(Outline::parse(R"(
use hat feather none
  Plain
  Fancy colour red feather long
style hat colour blue feather short
  brim $colour-20
  plume $feather
  add tassel length $feather
)"));
  // Joins the layers as text, so their order and their settings are compared together.
  const auto layersOf = [&](std::size_t index) {
    std::string text;
    for (const Outline& layer : book.item(index).layers) text += layer.text();
    return text;
  };
  // The style's feather is short, the "use" line changes it to none, and Fancy changes it again to
  // long. For Plain, the layer "plume none" disappears, but a none further back in a layer stays,
  // as in "add tassel length none".
  EXPECT_EQ(layersOf(0), "brim blue-20\nadd tassel length none\n");
  EXPECT_EQ(layersOf(1), "brim red-20\nplume long\nadd tassel length long\n");
  // Otherwise, the second style would silently replace the first.
  EXPECT_THROW(book.read(Outline::parse("style hat colour red")), OutlineError);

  const auto file = std::make_shared<const std::string>("hats.txt");
  book.read(Outline::parse("use hat\n  Misspelt\n    bow\n  Crooked fether long", file));
  // Reading accepted the misspelt setting. It is only found when item 3 is put together with its
  // style.
  EXPECT_EQ(mistakeOf([&] { book.item(3); }), "hats.txt:4: no style has a setting \"fether\"");
}

// A line of the main file holds the English and the Korean text. Another language has its own
// file, with the language before the extension. Values are listed in the order of the keys, so
// KEY_B stays at 0 although it would sort after KEY_A.
TEST(TextSourceTest, FallsBackToEnglishAndKeepsTheOrder) {
  const TestFolder folder;
  std::ofstream(folder.path / "a.txt") << "KEY_B  {0} left | {0} 남음\nKEY_A  Two\\nlines | 두\\n줄\n";
  std::ofstream(folder.path / "a.jpn.txt") << "KEY_A  日本\n";
  TextSource texts;
  texts.read(folder.path / "a.txt");
  texts.read(folder.path / "a.jpn.txt");
  EXPECT_EQ(texts.keysToJson(), R"(["KEY_B","KEY_A"])");
  const auto japanese = nlohmann::json::parse(texts.values("Jpn"));
  // KEY_B has no Japanese text and gets the English one. It still counts as untranslated below, so
  // the fallback doesn't hide the gap.
  EXPECT_EQ(japanese[0]["Text"], "{0} left");
  EXPECT_EQ(japanese[0]["IsFormat"], true);
  EXPECT_EQ(japanese[1]["Text"], "日本");
  // The file contains a backslash and an n, which become a real line break.
  EXPECT_EQ(nlohmann::json::parse(texts.values("Kor"))[1]["Text"], "두\n줄");
  EXPECT_EQ(texts.findUntranslatedKeys("Jpn"), std::vector<std::string>{"KEY_B"});
}

// Placeholders and tags may change their order, as in the Korean and Japanese texts, but not their
// content. The Thai text is refused because {1} lacks the format N0. The last file shows that an
// additional placeholder is refused as well.
TEST(TextSourceTest, RefusesTranslationsWithMissingPlaceholdersOrTags) {
  const TestFolder folder;
  std::ofstream(folder.path / "a.txt") << "KEY  <b>{0}</b> of {1:N0} | {1:N0} 중 <b>{0}</b>\n";
  std::ofstream(folder.path / "a.jpn.txt") << "KEY  {1:N0}の<b>{0}</b>\n";
  std::ofstream(folder.path / "a.tha.txt") << "\nKEY  <b>{0}</b> จาก {1}\n";
  std::ofstream(folder.path / "b.txt") << "OTHER  A friend | 친구 {0}명\n";
  TextSource texts;
  texts.read(folder.path / "a.txt");
  texts.read(folder.path / "a.jpn.txt");
  EXPECT_EQ(mistakeOf([&] { texts.read(folder.path / "a.tha.txt"); }),
            (folder.path / "a.tha.txt").string() +
                ":2: KEY must have the same placeholders and tags as \"<b>{0}</b> of {1:N0}\"");
  EXPECT_EQ(mistakeOf([&] { texts.read(folder.path / "b.txt"); }),
            (folder.path / "b.txt").string() + ":1: OTHER must have the same placeholders and tags as \"A friend\"");
}

// A key may occur once per language: the Japanese file can repeat KEY from the main file, but not
// its own. A third text after a second | is refused too, since other languages belong in their own
// files.
TEST(TextSourceTest, RefusesDuplicateAndExtraTexts) {
  const TestFolder folder;
  std::ofstream(folder.path / "a.txt") << "KEY  Build | 건설\n";
  std::ofstream(folder.path / "a.jpn.txt") << "KEY  つくる\nKEY  たてる\n";
  std::ofstream(folder.path / "b.txt") << "OTHER  Build | 건설 | つくる\n";
  TextSource texts;
  texts.read(folder.path / "a.txt");
  EXPECT_EQ(mistakeOf([&] { texts.read(folder.path / "a.jpn.txt"); }),
            (folder.path / "a.jpn.txt").string() + ":2: KEY is defined twice");
  EXPECT_EQ(mistakeOf([&] { texts.read(folder.path / "b.txt"); }),
            (folder.path / "b.txt").string() + ":1: OTHER needs an English and a Korean text with | between them");
}

TEST(PackerTest, MistakesAreReportedInsteadOfIgnored) {
  Palette palette;
  palette.read(Outline::parse("white #FFFFFF"));
  const auto sprite = [&](const std::string& size, const std::string& layer) {
    SpriteSource source(palette);
    source.read(Outline::parse("style icon size " + size + "\n  round " + layer + "\nuse icon\n  A\n"));
    Lettering lettering;
    source.paint(0, lettering);
  };
  const auto model = [&](const std::string& size, const std::string& shape) {
    ModelSource source(palette);
    source.read(Outline::parse("style thing size " + size + "\n  " + shape + "\nuse thing\n  A\n"));
    source.build(0);
  };
  // Only reads the source, so the duplicate clip has to be found without synthesising anything.
  const auto sounds = [](const char* text) { SoundSource().read(Outline::parse(text)); };
  const std::pair<std::function<void()>, const char*> cases[] = {
      {[&] { sprite("64x64", "fill white white shadow 2"); }, "none"},
      {[&] { sprite("64x64", "fill white white shadwo 2"); }, R"(line 4: "round" has no "shadwo")"},
      {[&] { sprite("64x6a", "cut"); }, R"(line 4: "64x6a" isn't a size such as 64x64)"},
      {[&] { model("2", "ball 1 2 3 colour white-20"); }, "none"},
      {[&] { model("2,5", "ball 1"); }, R"(line 4: "2,5" isn't a size)"},
      {[&] { model("2", "ball 2.3 1.9"); }, R"(line 2: there is no shape "ball" with 2 sizes)"},
      {[&] { model("2", "ball 1 colour white+abc"); }, R"(line 4: "white+abc" isn't a colour such as brown+20)"},
      {[&] { sounds("clip A\n  bell A4\nclip A\n  bell C4"); }, "line 3: A is defined twice"},
  };
  for (const auto& [step, mistake] : cases) EXPECT_EQ(mistakeOf(step), mistake);
}

// Returns the highest absolute sample, or 0 if there is none. It expects a header of exactly 44
// bytes followed by 16-bit samples.
int loudestIn(const std::string& wav) {
  int loudest = 0;
  for (std::size_t at = 44; at < wav.size(); at += 2) {
    std::int16_t sample = 0;
    // Copies the bytes because a string's characters needn't be aligned for a 16-bit number.
    std::memcpy(&sample, &wav[at], 2);
    // The conversion to int comes first, so that -32768 becomes 32768, which 16 bits can't hold.
    loudest = std::max(loudest, std::abs(int(sample)));
  }
  return loudest;
}

// The * in a family's name stands for the part that differs, so MonsterBear_Dead belongs to it and
// Monster_Attack doesn't.
TEST(SoundSourceTest, FindsFamiliesSetsLevelsAndChecksMusicLength) {
  SoundSource source;
  source.read(Outline::parse(R"(
instrument bell decay 0.1
clip Own
  bell A4
clip Soft level 50
  bell A4 volume 90
family Monster*_Dead
  bell C4 to C3 for 0.1
music Tune tempo 120
  chords C F
  melody bell
    C5 D5 E5 -
)"));
  EXPECT_FALSE(source.has("Monster_Attack"));
  EXPECT_NE(source.synthesise("MonsterBear_Dead"), source.synthesise("MonsterMoth_Dead"))
      << "each monster sounds a little different";
  EXPECT_EQ(source.synthesise("Own").substr(0, 4), "RIFF");
  // Level 50 sets the loudest sample of the finished clip to half of the normal peak. The volume
  // of 90 inside Soft has no influence on that. The tolerance of 1 allows for rounding to whole
  // samples.
  EXPECT_NEAR(loudestIn(source.synthesise("Soft")), loudestIn(source.synthesise("Own")) / 2.0, 1);
  // The two chords last 8 eighths each, 16 together, while the melody has three notes and a "-",
  // one eighth each. The lengths are only compared when the music is synthesised, so reading the
  // source above succeeds.
  EXPECT_EQ(mistakeOf([&] { source.synthesise("Tune"); }), "line 11: the melody has 4 eighths, the chords 16");
}

// Item 1 is Carts/Large, whose size 3 replaces the style's size 1. Sizes and positions are both
// multiplied by it: the box of 2 x 1 x 4 becomes 6 x 3 x 12.
TEST(ModelSourceTest, MirrorsPartsAndScalesThem) {
  Palette palette;
  palette.read(Outline::parse("white #FFFFFF"));
  ModelSource source(palette);
  source.read(Outline::parse(R"(
style cart size 1
  box 2 1 4
  part Wheel at 1 0.5 0 mirror
    ball 0.5
use cart
  Carts/Small
  Carts/Large size 3
)"));
  const ModelSource::Model cart = source.build(1);
  // One mesh for the box and one for each of the two wheels.
  ASSERT_EQ(cart.meshes.size(), 3u);
  EXPECT_EQ(cart.meshes[0].mesh.bounds().size(), Vec3(6, 3, 12));
  // The ball's size is its radius: 0.5 gives a height of 1, and 3 after scaling.
  EXPECT_NEAR(cart.meshes[2].mesh.bounds().size().y, 3, 0.01);
  // The mirrored wheel gets the suffix L and the opposite x: 1 0.5 0 becomes -1 0.5 0 and, three
  // times as large, -3 1.5 0.
  EXPECT_NE(cart.templateText.find("WheelL at -3 1.5 0"), std::string::npos) << cart.templateText;
}

// Builds the first item of a source. The palette contains nothing but white, so sources passed
// here can't name other colours.
ModelSource::Model firstModelOf(const char* text) {
  Palette palette;
  palette.read(Outline::parse("white #FFFFFF"));
  ModelSource source(palette);
  source.read(Outline::parse(text));
  return source.build(0);
}

// Front and Back have the same shape in different places and share a mesh, while the smaller ball
// of Spare needs its own. A mesh is named after its part, so the text must not mention a mesh
// ending in _Back.
TEST(ModelSourceTest, EqualPartsShareOneMesh) {
  const ModelSource::Model cart = firstModelOf(R"(
style cart
  part Front at 0 0.5 1
    ball 0.5
  part Back at 0 0.5 -1
    ball 0.5
  part Spare at 0 0.5 -2
    ball 0.4
use cart
  Carts/Small
)");
  ASSERT_EQ(cart.meshes.size(), 2u);
  EXPECT_EQ(cart.templateText.find("_Back"), std::string::npos) << cart.templateText;
}

TEST(ModelSourceTest, RemovesHiddenTriangles) {
  // Three entries of the list make one triangle. Comparing counts with the plain box keeps the
  // test independent of how many triangles a box has.
  const auto trianglesOf = [](const std::string& shapes) {
    return firstModelOf(("style thing\n" + shapes + "use thing\n  A\n").c_str()).meshes.at(0).mesh.parts()[0].size() /
           3;
  };
  const std::size_t house = trianglesOf("  box 4 4 4\n");
  EXPECT_EQ(trianglesOf("  box 4 4 4\n  ball 1\n"), house);
  // The long box sticks out by 1 at both ends. Triangles are kept or removed whole, so its four
  // long sides stay complete although their middle is hidden: with the two ends, that makes 6
  // sides of 2 triangles.
  EXPECT_EQ(trianglesOf("  box 4 4 4\n  box 1 1 6\n"), house + 12);         // visible at both ends
  EXPECT_EQ(trianglesOf("  box 4 4 4\n  quad 1 1 at 0 0 3\n"), house + 2);  // a quad doesn't hide anything
}

// Combining styles with + merges their layers and settings, and the item's own lines are added to
// the same root. Lines under "root" end up on the outer object, others such as Handler on Model.
// The item replaces the defaults of none for kind and fx, and "collider no" leaves only the
// Collider that the item adds itself.
TEST(ModelSourceTest, StylesCanBeCombined) {
  const ModelSource::Model mill = firstModelOf(R"(
style mill size 2
  box 1 1 1
  link Chimney at 0 3 0
  level 2
    ball 1
style smoking kind none fx none
  root tag Building
    + $kind
    link LinkTop at 0 4 0 turn 90 0 0
  + Handler
  animator
    state Idle 2 loop
      add smoke
style smoke
  event 0 Play key=$fx position=@Chimney
use mill+smoking collider no
  Building/Mill_01_02_03 kind Factory fx grey
    root
      + Collider shape Sphere
)");
  // Size 2 also applies to links: Chimney moves from height 3 to 6 and LinkTop from 4 to 8, but
  // the turn stays 90.
  EXPECT_EQ(mill.templateText, R"(Mill_01_02_03 tag Building
  + Factory
  + Collider shape Sphere
  Model
    + MeshRenderer mesh Building/Mill_01_02_03_Model
    + Animator controller @Building/Mill_01_02_03_Model_Animator
    + Handler
    Chimney at 0 6 0
    Mill_02
      + MeshRenderer mesh Building/Mill_01_02_03_Model_Mill_02
  LinkTop at 0 8 0 turn 90 0 0
)");
  // "add smoke" inserts the lines of that style into the state. @Chimney is replaced by the scaled
  // position of the link, so the animator no longer depends on the name.
  EXPECT_EQ(mill.animators.at(0).second, "state Idle 2 loop\n  event 0 Play key=grey position=0,6,0\n");
  EXPECT_EQ(mistakeOf([] { firstModelOf("style a\n animator\n  state Idle\n   move Arm scale 1\nuse a\n A"); }),
            R"(line 4: "Model" has no part "Arm")");
}

// The checks learn from the header which class can be a behaviour and which operations exist. The
// bundle then mixes names that can be resolved with names that can't, and only the latter may be
// reported. PlayFxCart shows that an effect's folder follows from the operation: the key rust is
// looked up as Effect/Cart/rust.
TEST(ChecksTest, FindUnknownNames) {
  const TestFolder folder;
  std::ofstream(folder.path / "Code.hpp") << "class Hook { void PlayFxCart(); void PlaySound(); };";
  BundleWriter writer;
  writer.add(AssetKind::Template, "effect/cart/dust.template",
             "Dust layer Fx\n  Low layer Cellar\n    + Hook TextKey NOWHERE\n"
             "    + Hook clickCalls PlaySound\n    + Hook clickCalls \"Knock 2\"\n");
  writer.add(AssetKind::Template, "assets/resourcesforbundle/ui/village/uibarn.template", "UIBarn layer UIMain\n");
  writer.add(AssetKind::Template, "assets/resourcesforbundle/ui/village/uimill.template", "");
  writer.add(AssetKind::Text, "cart.animator",
             "state A\n + Hook\n + Crook\n event 0 PlayFxCart key=dust\n event 0 PlayFxCart key=rust\n"
             " event 0 PlaySound key=EffectWhistle\n event 0 PlaySound key=Whistle\n event 0 Sing\n");
  writer.save(folder.path / "bundle");
  // The function translates a line of an asset into the place it came from. Here the asset counts
  // as its own source.
  Checks checks({Bundle::open(folder.path / "bundle")},
                [](const std::string& asset, int line) { return SourceLocation{asset, line}; });
  checks.checkTemplates({folder.path});
  std::set<std::string> missing;
  std::istringstream report(checks.mistakes().report());
  // Keeps only the text after "is no ", 6 characters long, so neither the location nor the order
  // matters. The set also merges repeated mistakes.
  for (std::string line; std::getline(report, line);) missing.insert(line.substr(line.find("is no ") + 6));
  EXPECT_EQ(missing, (std::set<std::string>{"layer Cellar", "text NOWHERE", "behaviour Crook",
                                            "effect Effect/Cart/rust", "sound Whistle", "operation Sing",
                                            "operation Knock 2",
                                            "\"off\": the screen would show as soon as its bundle is loaded"}));
}

// The bundle contains a single building, so the other assets that the tables name are missing. Its
// path is in lower case and has a prefix, but must still be matched with Building/MailBox.
TEST(ChecksTest, AssetsNamedInTablesMustExist) {
  const TestFolder folder;
  BundleWriter writer;
  writer.add(AssetKind::Template, "assets/resourcesforbundle/building/mailbox.template", "MailBox\n");
  writer.save(folder.path / "bundle");
  Checks checks({Bundle::open(folder.path / "bundle")}, {});
  checks.checkWorld(SampleWorld::load(TestPaths::World()));
  const std::string report = checks.mistakes().report();
  // The line break at the end prevents a match with a longer name that begins the same way.
  EXPECT_NE(report.find("nothing creates the model Building/Market\n"), report.npos);
  EXPECT_NE(report.find("nothing creates the sprite Item_Timber\n"), report.npos);
  EXPECT_EQ(report.find("Building/MailBox\n"), report.npos);
}

// Braces stand for several names: Gate_{North,South} lists two targets, of which the map places
// only Gate_North. The note after Card_{1,2} says that code provides these targets, so they aren't
// searched for in templates or maps.
TEST(ChecksTest, ListedTargetsMustExistInTemplatesOrCode) {
  const TestFolder folder;
  std::filesystem::create_directory(folder.path / "maps");
  std::ofstream(folder.path / "maps/Wood.txt") << "L  deco  Lantern  target Gate_North\n";
  std::ofstream(folder.path / "targets.txt") << "Gate_{North,South}\nCard_{1,2}  code, by its place\n";
  Checks checks({}, {});
  checks.checkTargets(folder.path);
  EXPECT_EQ(checks.mistakes().report(), "targets.txt:1: no template or map has the target Gate_South\n");
}

TEST(AtlasTest, SpritesNeverTouch) {
  std::vector<PaintedSprite> sprites;
  for (int i = 0; i < 60; ++i)
    sprites.push_back({std::to_string(i), Picture(10 + i * 7 % 50, 8 + i * 13 % 40, {1, 1, 1, 1}), {}});
  const Atlas atlas = buildAtlas(sprites, 128);
  for (const PlacedSprite& a : atlas.sprites) {
    EXPECT_LE(a.region.max().x, 128);
    EXPECT_LE(a.region.max().y, static_cast<float>(atlas.pages[a.page].height()));
    for (const PlacedSprite& b : atlas.sprites) {
      // The names are the loop's numbers and therefore unique, so comparing them skips only the
      // sprite itself. Sprites on different pages may have the same region.
      if (a.sprite == b.sprite || a.page != b.page) continue;
      // The comparisons are strict, so two regions that merely share an edge count as touching. A
      // gap along one axis is enough.
      const bool apart = a.region.max().x < b.region.min.x || b.region.max().x < a.region.min.x ||
                         a.region.max().y < b.region.min.y || b.region.max().y < a.region.min.y;
      EXPECT_TRUE(apart) << a.sprite << " and " << b.sprite;
    }
  }
}

}  // namespace
}  // namespace talvora::pipeline
