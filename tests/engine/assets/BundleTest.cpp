/*
 * Writes small bundles to a temporary folder and reads them back, directly through Bundle or
 * through Assets. It covers the order and kinds of the assets, sharing and late decoding, damaged
 * bytes, loading over several frames, and lookup by resource path. Several tests share the three
 * assets of sample.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "engine/assets/Assets.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/assets/BundleWriter.hpp"
#include "engine/visual/Texture.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

class BundleTest : public testing::Test {
 protected:
  TestFolder folder;
  std::filesystem::path file = folder.path / "test.bundle";

  // The stream is a temporary, so it is flushed and closed at the end of the statement and the
  // bytes are on disk before the bundle is opened.
  void write(const std::string& bytes) { std::ofstream(file, std::ios::binary) << bytes; }

  // The first text begins with a UTF-8 byte order mark, which loading must drop. Two assets share
  // the path "texts/first" and differ only in kind and extension, and the names aren't in
  // alphabetical order, so sorting would show.
  static std::string sample() {
    BundleWriter writer;
    writer.add(AssetKind::Text, "texts/second.json", "\xEF\xBB\xBF[2]");
    writer.add(AssetKind::Text, "texts/first.json", "[1]");
    writer.add(AssetKind::Data, "texts/first.bin", "raw");
    return writer.toBytes();
  }
};

TEST_F(BundleTest, ListsAndLoadsItsAssetsInOrder) {
  write(sample());
  const auto bundle = Bundle::open(file);
  ASSERT_TRUE(bundle);
  EXPECT_EQ(bundle->assetNames(),
            (std::vector<std::string>{"texts/second.json", "texts/first.json", "texts/first.bin"}));
  EXPECT_EQ(bundle->load<TextAsset>("texts/second.json")->text, "[2]");
  // The asset exists but is of kind Data, so asking for it as text gives null, just like an
  // unknown name.
  EXPECT_FALSE(bundle->load<TextAsset>("texts/first.bin"));
  EXPECT_FALSE(bundle->load("texts/third.json"));
}

TEST_F(BundleTest, AnAssetIsSharedAndOutlivesItsBundle) {
  const auto picture = folder.path / "red.png";
  Picture(1, 1, {1, 0, 0}).savePng(picture);
  std::ifstream stream(picture, std::ios::binary);
  BundleWriter writer;
  writer.add(AssetKind::Picture, "red.png", std::string(std::istreambuf_iterator<char>(stream), {}));
  writer.save(file);
  auto bundle = Bundle::open(file);
  const auto texture = bundle->load<Texture>("red.png");
  // A second load returns the same object, not another copy.
  EXPECT_EQ(texture, bundle->load<Texture>("red.png"));
  // Bundle and file are both gone before the first look at the pixels, so the texture must hold
  // the encoded bytes itself.
  bundle.reset();
  std::filesystem::remove(file);
  EXPECT_EQ(texture->picture().pixel(0, 0)[0], 255) << "the picture is only decoded now";
}

TEST_F(BundleTest, RejectsDamagedFiles) {
  const std::string whole = sample();
  // Cuts the file at each length from 0 to one byte short of the whole; none of these may open.
  for (std::size_t length = 0; length < whole.size(); ++length) {
    write(whole.substr(0, length));
    EXPECT_FALSE(Bundle::open(file)) << "truncated to " << length;
  }
  // With any single wrong byte, the bundle must be rejected or load, but never be read beyond its end.
  AllowLoggedError("asset ");
  for (std::size_t place = 0; place < whole.size(); ++place) {
    std::string damaged = whole;
    damaged[place] = static_cast<char>(0xFF);
    write(damaged);
    if (const auto bundle = Bundle::open(file)) {
      // Opening may not notice a wrong byte inside an asset, so each asset is loaded as well. The
      // results don't matter here.
      for (const std::string& name : bundle->assetNames()) bundle->load(name);
    }
  }
}

TEST_F(BundleTest, LoadsOverSeveralFrames) {
  write(sample());
  Assets assets("missing.bundle");
  const auto opening = assets.openBundleAsync(file);
  const auto missing = assets.openBundleAsync("missing.bundle");
  // The request does nothing until assets.step() runs, even for a small file.
  EXPECT_FALSE(opening->isDone());
  assets.step();
  ASSERT_TRUE(opening->isDone() && opening->bundle());
  // A missing file also finishes, with a null bundle, so code that waits for it isn't stuck.
  EXPECT_TRUE(missing->isDone() && !missing->bundle());

  const auto texts = assets.loadAllAsync<TextAsset>(opening->bundle());
  const auto one = assets.loadAsync(opening->bundle(), "texts/first.json");
  assets.step();
  // Two of the three assets are texts; the Data asset is left out.
  EXPECT_EQ(texts->allAssets().size(), 2u);
  EXPECT_EQ(one->asset<TextAsset>()->text, "[1]");
}

TEST_F(BundleTest, FindsBuiltInResourcesByPathAndType) {
  write(sample());
  Assets assets(file);
  // Case and extension are ignored and the type picks between the .json and the .bin. The path
  // must match in full, so "Texts/Fir" finds nothing.
  EXPECT_EQ(assets.resource<TextAsset>("Texts/First")->text, "[1]");
  EXPECT_EQ(assets.resource<DataAsset>("Texts/First")->bytes.size(), 3u);
  EXPECT_FALSE(assets.resource<TextAsset>("Texts/Fir"));
}

}  // namespace
}  // namespace talvora
