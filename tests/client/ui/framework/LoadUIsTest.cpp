/*
 * Tests loading screens from scenes, by scene name or from a bundle. DefineScene registers a scene
 * whose container holds one screen, and the tests check that the screen ends up in the canvas,
 * that a scene isn't loaded twice, and that the completion callback comes even when loading fails.
 */
#include "client/ui/framework/core/LoadUIOperation.hpp"
#include "client/ui/framework/core/UIAdditive.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

struct UIBarn : Screen<UIBarn> {};
struct UIMill : Screen<UIMill> {};

class LoadUIsTest : public UiFixture {
 protected:
  // Defines a scene with a container for the screen, and with the developers' display.
  template <class T>
  void DefineScene(const std::string& name) {
    // The function runs when the scene is loaded, after DefineScene has returned, so it keeps its
    // own copy of the name. Each run adds the name to loaded, which reveals a repeated load.
    app.world().defineScene(name, [this, name](World& world) {
      loaded += name + " ";
      Object& container = world.create(name);
      world.create("UIFPSDisplay", &container);
      Object& screen = world.create(TypeTable::add<T>().name, &container);
      screen.add<RectTransform>();
      screen.add<T>();
      // Added last, when the container already has its children.
      container.add<UIAdditive>();
    });
  }
  std::string loaded;
};

TEST_F(LoadUIsTest, AContainerAddsItsScreensAndDestroysItself) {
  DefineScene<UIBarn>("UIAdditive");
  bool complete = false;
  ui.LoadUIs([&] { complete = true; });
  Frames(0.1f);
  EXPECT_TRUE(complete);
  ASSERT_TRUE(ui.FindUI<UIBarn>());
  EXPECT_EQ(ui.FindObjectInCanvas("UIBarn"), &ui.FindUI<UIBarn>()->object());
  EXPECT_FALSE(app.world().find("UIAdditive"));
  EXPECT_FALSE(app.world().find("UIFPSDisplay"));
  // The screen is filed under the name of its scene, so that name removes it like a bundle.
  ui.RemoveUIObjectFromBundle("UIAdditive");
  EXPECT_FALSE(ui.FindUI<UIBarn>());
}

TEST_F(LoadUIsTest, ScenesAreLoadedOneAfterTheOtherAndOnlyOnce) {
  DefineScene<UIBarn>("Barn");
  DefineScene<UIMill>("Mill");
  int completed = 0;
  ui.LoadUIs({"Barn"}, [&] { ++completed; });
  Frames(0.3f);
  const auto operation = ui.LoadUIs({"Barn", "Mill"}, [&] { ++completed; });
  // Barn is already there and counts as done at once: 1 of 2 scenes gives 0.5. Its scene function
  // doesn't run again.
  EXPECT_FLOAT_EQ(operation->progress(), 0.5f);
  Frames(0.3f);
  EXPECT_FLOAT_EQ(operation->progress(), 1);
  EXPECT_EQ(loaded, "Barn Mill ");
  EXPECT_EQ(completed, 2);
}

TEST_F(LoadUIsTest, LoadingCompletesEvenIfAScreenIsMissing) {
  ExpectLoggedError("there is no scene");
  int completed = 0;
  // A missing bundle gives an empty result but still calls back. So do a missing scene and an
  // empty list, which makes three calls, and a caller waiting for its screens never hangs.
  EXPECT_FALSE(ui.LoadUIsFromBundle("ui/nowhere", [&] { ++completed; }));
  ui.LoadUIs({"Nowhere"}, [&] { ++completed; });
  ui.LoadUIs(std::vector<std::string>(), [&] { ++completed; });
  Frames(0.3f);
  EXPECT_EQ(completed, 3);
}

}  // namespace
}  // namespace talvora
