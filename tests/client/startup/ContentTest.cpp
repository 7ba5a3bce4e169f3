#include "engine/assets/Assets.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/Places.hpp"

namespace talvora {
namespace {

using PackedContentTest = TestGame;

// The packer only knows the names of components; here, where all the game's types are, their fields are tried as well.
TEST_F(PackedContentTest, ModelsAndEffectsSetFieldsThatExist) {
  const auto resources = app().assets().openBundle(Places::PackedContent() / "resources.bundle");
  const auto models = app().assets().openBundle(Places::PackedContent() / "bundles/models");
  ASSERT_TRUE(resources && models);
  const int listener = Log::addListener([](LogLevel level, std::string_view line) {
    if (level >= LogLevel::Warning) ADD_FAILURE() << line;
  });
  std::vector<Asset> loaded;  // or the atlas would be decoded anew for each
  for (const std::string& name : models->assetNames()) {
    if (models->kindOf(name) == AssetKind::Template) loaded.push_back(models->load(name));
  }
  Log::removeListener(listener);
}

TEST_F(PackedContentTest, TapsSparkleBeforeAnythingIsDownloaded) {
  app();
  Assets builtIn(Places::PackedContent() / "resources.bundle");
  EXPECT_TRUE(builtIn.resource<Template>("Effect/UIeffect/fx_ui_click"));
}

}  // namespace
}  // namespace talvora
