/*
 * Runs whole frames of an App in a temporary folder and checks the order of their steps, how long
 * frames, pauses and failed drawing are handled, and that rays hit a rendered mesh. Tells is a
 * component that writes down each callback it gets. FailingBackend throws from draw for as long as
 * the test wants.
 */
#include <gtest/gtest.h>

#include "engine/app/App.hpp"
#include "engine/flow/DelayedCalls.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/visual/Mesh.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/main/ExpectedErrors.hpp"
#include "tests/support/visual/RecordingBackend.hpp"

namespace talvora {
namespace {

class AppTest : public testing::Test {
 protected:
  AppSettings settings() const {
    AppSettings made;
    made.folders = Folders::below(folder.path);
    return made;
  }
  // The order of these members matters: app is built from folder and, being last, is destroyed
  // first, while ending still exists.
  TestFolder folder;
  std::string ending;  // objects write to it while the game is destroyed
  App app{settings()};
};

class Tells : public Component {
 public:
  std::string text;
  void onFixedStep() override { text += "fixed "; }
  void onUpdate() override { text += "update "; }
  void onLateUpdate() override { text += "late "; }
  // Whoever adds a Tells must set ending, since destroying the component writes through the
  // pointer.
  void onDestroyed() override { *ending += "destroyed"; }
  std::string* ending = nullptr;
  Routine Run() {
    co_await nextFrame();
    text += "routine ";
    co_await endOfFrame();
    text += "end ";
  }
};

TEST_F(AppTest, AFrameRunsItsStepsInOrder) {
  auto& tells = app.world().create("tells").add<Tells>();
  tells.ending = &ending;
  // A first short frame gets the component going; its calls are cleared so that the text covers
  // one full frame.
  app.step(0.001f);
  tells.text.clear();
  start(tells, tells.Run());
  app.mainQueue().sender().post([&] { tells.text += "queue "; });
  app.world().service<DelayedCalls>().call(tells, [&] { tells.text += "delayed "; }, 0);
  app.step(0.02f);
  EXPECT_EQ(tells.text, "queue fixed update routine delayed late end ");
  tells.object().destroy();
  app.step(0.02f);
  EXPECT_EQ(ending, "destroyed");
}

TEST_F(AppTest, ALongFrameSkipsFixedStepsButNotTime) {
  auto& tells = app.world().create("tells").add<Tells>();
  tells.ending = &ending;
  app.step(100);
  // "fixed " has 6 characters, so under 200 leaves room for at most 33 fixed steps in a frame of
  // 100 s.
  EXPECT_LT(tells.text.size(), 200u);
  app.pause();
  tells.text.clear();
  app.step(1);
  // While paused, not even onUpdate is called.
  EXPECT_EQ(tells.text, "");
}

class FailingBackend : public RecordingBackend {
 public:
  // Keeps a reference, not a copy, so the test can raise the number while the App runs.
  explicit FailingBackend(const int& failures) : failures_(failures) {}
  void draw(const Frame& frame) override {
    RecordingBackend::draw(frame);
    if (frames <= failures_) throw std::runtime_error("no memory for the picture");
  }

 private:
  const int& failures_;
};

TEST_F(AppTest, AFailedPictureIsSkippedAndTheGameQuitsIfAllFail) {
  ExpectLoggedError("no memory for the picture");
  ExpectLoggedError("drawing keeps failing");
  // Three failed pictures are followed by good ones, so the App goes on. With a million, no
  // picture succeeds any more; the App has to quit within 1000 steps and call quitting first.
  int failures = 3;
  AppSettings drawing = settings();
  drawing.draw = std::make_unique<FailingBackend>(failures);
  App drawn(std::move(drawing));
  bool saved = false;
  drawn.quitting.Add([&] { saved = true; });
  const auto play = [&] {
    for (int i = 0; i < 1000 && !drawn.hasQuit(); ++i) drawn.step(0.02f);
  };
  play();
  EXPECT_FALSE(drawn.hasQuit());
  failures = 1'000'000;
  play();
  EXPECT_TRUE(drawn.hasQuit() && saved);
}

TEST_F(AppTest, RaysHitTheVisibleMesh) {
  Object& hill = app.world().create("hill");
  hill.setPosition({0, 5, 0});
  // The collider is given no mesh of its own and uses that of the MeshRenderer on the same object.
  // The ray falls from height 100 to the plane at 5: a distance of 95.
  hill.add<Collider>().shape = ColliderShape::Mesh;
  hill.add<MeshRenderer>().mesh = std::make_shared<Mesh>(Mesh::plane({10, 10}));
  const auto hit = app.world().service<Physics>().raycast({{1, 100, 1}, -Up});
  ASSERT_TRUE(hit);
  EXPECT_FLOAT_EQ(hit->distance, 95);
}

}  // namespace
}  // namespace talvora
