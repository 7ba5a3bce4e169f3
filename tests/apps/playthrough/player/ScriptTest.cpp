/*
 * Plays short scripts against an App stepped frame by frame and checks what the game receives from
 * them. A script goes through `play` to an InputSimulator, whose input reaches the Witness on the
 * canvas, and the Witness writes each gesture into `told`. The buttons of `addButton` write their
 * labels into the same string, so one comparison covers both the target and the order of events.
 * The App lasts for a whole test, so the record is cleared between scripts that are compared.
 */
#include <gtest/gtest.h>

#include "apps/playthrough/player/Script.hpp"
#include "engine/app/App.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/ui/widgets/Button.hpp"
#include "engine/visual/Camera.hpp"
#include "tests/support/TestFolder.hpp"
#include "tests/support/main/ExpectedErrors.hpp"
#include "tests/support/widgets/Widgets.hpp"

namespace talvora {
namespace {

// Records the gestures that the game receives.
class Witness : public Component, public RightClickHandler {
 public:
  // Words are appended in the order of arrival. A tapped button adds its label before the
  // gestures, as in "Start game tap up ".
  std::string told;
  Vec2 lifted{0}, lastStep{0};
  float spread = 1;

  void onCreated() override {
    Gestures& gestures = Gestures::current();
    connections_.push_back(gestures.fingerTap.connect({*this, [this](const Finger&) { told += "tap "; }}));
    connections_.push_back(gestures.fingerHeldDown.connect({*this, [this](const Finger&) { told += "held "; }}));
    // Each lift overwrites the last one, so after a gesture of two fingers these values belong to
    // the finger that was lifted last.
    connections_.push_back(gestures.fingerUp.connect({*this, [this](const Finger& finger) {
                                                        told += "up ";
                                                        lifted = finger.position;
                                                        lastStep = finger.delta;
                                                      }}));
    // The shares are multiplied, so the result doesn't depend on the number of steps: two wheel
    // steps of 1.1 give 1.21.
    connections_.push_back(gestures.pinch.connect({*this, [this](float share) { spread *= share; }}));
  }
  void onRightClick(PointerEvent&) override { told += "right "; }

 private:
  std::vector<Connection> connections_;
};

class ScriptTest : public testing::Test {
 protected:
  static constexpr float Frame = 1.0f / 60;

  ScriptTest() { canvas.add<Canvas>(); }
  static AppSettings settingsIn(const Path& home) {
    AppSettings made;
    made.folders = Folders::below(home);
    return made;
  }
  // Returns false if the script fails. Each frame of the simulator steps the app by the same fixed
  // time, so scripts don't depend on the real clock.
  bool play(const std::string& script) {
    InputSimulator user(app.world(), [this] { app.step(Frame); }, Frame);
    return runGuarded("script", [&] { playLines(script, user); });
  }

  // Adds a button at a distance of `aside` from the centre of the screen.
  Object& addButton(Object& parent, const std::string& label, Vec2 aside) {
    // The buttons share the name "Button" on purpose: scripts have to tell them apart by text,
    // path or number.
    Button& button = ui::makeButton(parent, label);
    button.object().name = "Button";
    rectOf(button.object())->setAnchoredPosition(aside);
    // The label is captured by value because the caller's string may be gone when the button is
    // clicked.
    button.clicked.Add({witness, [this, label] { witness.told += label + " "; }});
    return button.object();
  }
  Object& addBox(const std::string& name, Vec3 position, Vec3 size) {
    Object& box = app.world().create(name);
    box.setPosition(position);
    box.add<Collider>().size = size;
    return box;
  }

  // The order of these members matters: the app's settings need the folder's path, and the canvas
  // and its witness need the app. Destruction runs the other way round, so the folder outlives the
  // app.
  TestFolder folder;
  App app{settingsIn(folder.path)};
  Object& canvas = app.world().create("Canvas");
  Witness& witness = canvas.add<Witness>();
};

TEST_F(ScriptTest, GesturesReachTheGameAsWritten) {
  struct Case {
    const char *script, *told;
    Vec2 lifted;
    bool glidesOn = false;
    float spread = 1;
  };
  // The screen is 1280 by 720, so 25%,50% is 320,360. `by` adds to `to`: 10,10 and 5,5 end at
  // 15,15. A pinch by 2 moves the second finger from 90 to 180 beside the centre, hence 820. In
  // the last case the distance grows from 100 to 300, a spread of 3.
  for (const Case& gesture : {
           Case{"tap 100,200", "tap up ", {100, 200}},
           Case{"doubletap 25%,50%", "tap up tap up ", {320, 360}},
           Case{"hold 100,200", "held up ", {100, 200}},
           Case{"drag 640,360 by 0,-200", "up ", {640, 160}},
           Case{"drag 640,360 hold 1 to 10,10 by 5,5", "held up ", {15, 15}},
           Case{"flick 640,360 by 200,0", "up ", {840, 360}, true},
           Case{"pinch 640,360 2", "up up ", {820, 360}, false, 2},
           Case{"pan 640,360 by 0,100", "up up ", {730, 460}},
           Case{"wheel 640,360 2", "", {0, 0}, false, 1.21f},
           Case{"press 0,0\npress finger 2 100,0\nmove finger 2 to 300,0\nrelease finger 2",
                "held up ",
                {300, 0},
                false,
                3},
       }) {
    SCOPED_TRACE(gesture.script);
    witness.told.clear();
    // The wheel lifts no finger, so without this reset its case would see the position of the
    // gesture before it.
    witness.lifted = witness.lastStep = Vec2(0);
    witness.spread = 1;
    ASSERT_TRUE(play(gesture.script));
    EXPECT_EQ(witness.told, gesture.told);
    EXPECT_EQ(witness.lifted, gesture.lifted);
    // A finger that still moves in its last frame lets the content glide on. A flick ends like
    // this; a drag comes to rest first.
    EXPECT_EQ(witness.lastStep != Vec2(0), gesture.glidesOn);
    EXPECT_NEAR(witness.spread, gesture.spread, 0.001f);
  }
}

TEST_F(ScriptTest, FindsWidgetsByNameTextOrPath) {
  // "Hidden" and "3/5" share one place, and the later button covers the earlier one. "Beside" lies
  // far outside the screen.
  addButton(canvas, "Hidden", {0, -200});
  addButton(canvas, "3/5", {0, -200});
  addButton(canvas, "Start game", {0, 200});
  addButton(canvas, "<b>Beside</b>", {5000, 0});
  app.world().create("Asleep", &canvas).setActive(false);
  // Numbers count from zero and skip buttons that can't be touched: "3/5" is Button#0 and "Start
  // game" is Button#1. `over` accepts a covered target. A text has to match completely unless it
  // ends with dots, and its markup doesn't count.
  const std::pair<const char*, const char*> cases[]{{"tap \"Start game\"  # begins", "Start game tap up "},
                                                    {"tap Canvas/3/5", "3/5 tap up "},
                                                    {"tap \"Start game/..\"", "Start game tap up "},
                                                    {"tap Button#1", "Start game tap up "},
                                                    {"tap Button", "3/5 tap up "},
                                                    {"tap over Hidden", "3/5 tap up "},
                                                    {"rightclick Button#1", "right "},
                                                    {"expect Hidden\nexpect gone Beside", ""},
                                                    {"expect text Button#1 Start...", ""},
                                                    {"expect text Canvas Beside", ""}};
  for (const auto& [script, told] : cases) {
    witness.told.clear();
    EXPECT_TRUE(play(script)) << script;
    EXPECT_EQ(witness.told, told) << script;
  }
  ExpectLoggedError("Canvas/Button covers \"Hidden\"");
  ExpectLoggedError("there is no \"Nowhere\"; touchable: Button");
  ExpectLoggedError("\"Asleep\" is hidden; touchable: Button");
  AllowLoggedError("script: ");
  for (const char* script :
       {"tap Hidden", "tap Beside", "tap Button#5", "until text Nowhere Hello 1", "expect text Asleep Hello",
        "expect gone Hidden", "expect text Button#1 Start", "wait", "wait 1 2", "drag 0,0", "release", "jump"})
    EXPECT_FALSE(play(script)) << script;
  // An open quote is refused while parsing, before there is anything to play.
  EXPECT_THROW(ScriptLine::parseAll("tap \"open"), ScriptFailure);
}

TEST_F(ScriptTest, TapsAnObjectWhereItIsVisible) {
  const Camera& camera = app.world().create("Camera").add<Camera>();
  // Seen from the origin, the tree covers the middle of the barn, so a tap at the barn's centre
  // would hit the tree. The mouse is so small and far away that the tree hides it completely.
  const Object& barn = addBox("Barn", {0, 0, 20}, Vec3(8));
  addBox("Tree", {0, 0, 10}, Vec3(1));
  addBox("Mouse", {0, 0, 30}, Vec3(1));
  ASSERT_TRUE(play("tap Barn"));
  EXPECT_EQ(&app.world().service<Physics>().raycast(camera.ray(witness.lifted))->collider->object(), &barn);
  ExpectLoggedError("Tree is in front of \"Mouse\"");
  EXPECT_FALSE(play("tap Mouse"));

  addButton(canvas, "Card", {-400, -200});
  // Three coordinates are a point in the world. This one lies straight ahead of the camera and so
  // appears at the centre of the screen.
  ASSERT_TRUE(play("drag Card to 0,0,50"));
  EXPECT_EQ(witness.lifted, Vec2(640, 360));
}

}  // namespace
}  // namespace talvora
