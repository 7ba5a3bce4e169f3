#include "engine/assets/Assets.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora {
namespace {

using PackedContentTest = TestGame;

// The packer only checks the names of components. This test also checks their fields, because it includes all types of
// the game.
TEST_F(PackedContentTest, TemplatesSetFieldsThatExist) {
  std::vector<std::shared_ptr<Bundle>> bundles{
      app().assets().openBundle(TestPaths::PackedContent() / "resources.bundle")};
  for (const auto& file : std::filesystem::recursive_directory_iterator(TestPaths::PackedContent() / "bundles"))
    if (file.is_regular_file() && !file.path().has_extension())
      bundles.push_back(app().assets().openBundle(file.path()));
  const int listener = Log::addListener([](LogLevel level, std::string_view line) {
    if (level >= LogLevel::Warning) ADD_FAILURE() << line;
  });
  std::vector<Asset> loaded;  // keeps the atlas loaded, or each template would decode it again
  for (const auto& bundle : bundles) {
    ASSERT_TRUE(bundle);
    for (const std::string& name : bundle->assetNames())
      if (bundle->kindOf(name) == AssetKind::Template) loaded.push_back(bundle->load(name));
  }
  Log::removeListener(listener);
}

TEST_F(PackedContentTest, TapEffectsWorkBeforeTheDownload) {
  app();
  Assets builtIn(TestPaths::PackedContent() / "resources.bundle");
  EXPECT_TRUE(builtIn.resource<Template>("Effect/UIeffect/fx_ui_click"));
}

}  // namespace
}  // namespace talvora
