/*
 * Checks how an Animator plays controllers, whether parsed from text or built in code. A test
 * gives a new object a controller, sets parameters or calls play, and moves time on by hand
 * through step; states, blends and moved fields are then compared with values worked out from the
 * clip lengths. Receiver records the operations that events call, and Watcher records the
 * callbacks of a state. An Animator's first step enters its state but adds no time, so many tests
 * begin with a short step whose length doesn't count.
 */
#include <gtest/gtest.h>

#include <limits>

#include "engine/anim/Animator.hpp"
#include "engine/scene/World.hpp"

namespace talvora {
namespace {

class Receiver : public Component {
 public:
  std::string heard;
  float alpha = 1;
  // The space after each text lets one string show both which calls came and in what order.
  void Call(std::string text) { heard += text + " "; }
  void Stop() { object().setActive(false); }
  // Events and curves find these members by the names given here, as in "event 50% Call mid" or
  // "move Panel Receiver.alpha 0.5".
  static void Describe(TypeInfo<Receiver>& type) {
    type.field("alpha", &Receiver::alpha).operation("Call", &Receiver::Call).operation("Stop", &Receiver::Stop);
  }
};

class Watcher : public StateBehaviour {
 public:
  std::string diary;
  double mark = 0;
  // Runs once, in the first step at or after the end of the clip, so a test can act on the
  // Animator from inside its own step.
  std::function<void(Animator&)> onStep;
  void onStateEnter(Animator&, const StateInfo&) override { diary += "enter "; }
  void onStateStep(Animator& animator, const StateInfo& state) override {
    // Steps before the end of the clip leave no trace, so the diary doesn't depend on how many of
    // them there are.
    if (state.normalizedTime < 1) return;
    diary += "end ";
    // The exchange empties onStep before the call and keeps the function in a temporary, so the
    // action may do anything to this behaviour while it runs.
    if (onStep) std::exchange(onStep, nullptr)(animator);
  }
  void onStateExit(Animator&, const StateInfo&) override { diary += "exit "; }
  void configure(std::string_view setting, const Value& value) override {
    if (setting == "mark") mark = value.asNumber();
  }
};

// Idle is the start state because it comes first. Touch has no condition on its way out, so it
// leaves when its 0.5 s are over. Dead gives no length and counts as 1 s long. The line under
// "any" applies from whichever state is current and needs both conditions: State above 8 and
// isHide off.
constexpr const char* Bird = R"(
int State
float Speed 1
trigger touch
bool isHide
state Idle 1 loop
  to Walk if State == 1
  to Touch if touch
state Walk 2 loop
  to Idle exit 1 if State != 1
state Touch 0.5
  + Watcher mark 0.25
  to Idle blend 0.25
state Dead
any
  to Dead if State > 8, !isHide
)";

class AnimatorTest : public testing::Test {
 protected:
  // The name must be known before the controller text is parsed, since "+ Watcher" in Bird refers
  // to it.
  AnimatorTest() { StateBehaviour::add<Watcher>("Watcher"); }
  Animator& make(ControllerPtr controller) {
    Animator& animator = world.create("bird").add<Animator>();
    animator.setController(std::move(controller));
    return animator;
  }
  // One frame: the animators move first, then endFrame completes what was asked for during the
  // step, such as destroying an object.
  void step(float seconds) {
    stepAnimators(world, seconds);
    world.endFrame();
  }
  World world;
};

TEST_F(AnimatorTest, ParametersTakeEffectInTheNextStepAndTimeKeepsGrowing) {
  Animator& bird = make(Controller::fromText(Bird));
  EXPECT_FALSE(bird.isInitialized());
  step(0.1f);
  EXPECT_TRUE(bird.currentState().is("Base Layer.Idle") && bird.currentState().is("Idle"));
  step(2.5f);
  // Idle lasts 1 s, so 2.5 s are 2.5 loops; the 0.1 s of the first step aren't counted.
  EXPECT_FLOAT_EQ(bird.currentState().normalizedTime, 2.5f);

  bird.setInteger("State", 1);
  EXPECT_TRUE(bird.currentState().is("Idle"));
  step(0.1f);
  EXPECT_TRUE(bird.currentState().is("Walk"));
  EXPECT_FLOAT_EQ(bird.currentState().normalizedTime, 0);
  // Walk lasts 2 s: 3 s bring it to 1.5 loops and 0.5 s more to 1.75, still short of a loop's end.
  // Another 0.6 s lead to 2.05, past the end of the second loop, and the transition is taken.
  step(3);
  bird.setInteger("State", 0);
  step(0.5f);
  EXPECT_TRUE(bird.currentState().is("Walk")) << "the exit time is at the end of each loop";
  step(0.6f);
  EXPECT_TRUE(bird.currentState().is("Idle"));

  bird.setBool("isHide", true);
  // State > 8 holds now, but isHide blocks the transition until it is turned off.
  bird.setInteger("State", 9);
  step(0.1f);
  EXPECT_TRUE(bird.currentState().is("Idle"));
  bird.setBool("isHide", false);
  step(0.1f);
  EXPECT_TRUE(bird.currentState().is("Dead"));
  step(3);
  EXPECT_FLOAT_EQ(bird.currentState().normalizedTime, 3) << "the time keeps growing in a state that doesn't loop";

  EXPECT_TRUE(bird.hasParameter("touch", ParameterKind::Trigger));
  EXPECT_FALSE(bird.hasParameter("touch", ParameterKind::Bool));
  EXPECT_FALSE(bird.hasParameter("nothing", ParameterKind::Bool));
}

TEST_F(AnimatorTest, ATransitionResetsItsTriggerAndKeepsTheOldStateUntilItEnds) {
  Animator& bird = make(Controller::fromText(Bird));
  bird.setTrigger("touch");
  step(0.1f);
  EXPECT_TRUE(bird.currentState().is("Touch"));
  EXPECT_FALSE(bird.getBool("touch"));
  // Touch has now played its 0.5 s, which starts the 0.25 s blend. Until that ends, Touch remains
  // the current state and Idle is the next one.
  step(0.5f);
  EXPECT_TRUE(bird.isInTransition());
  EXPECT_TRUE(bird.currentState().is("Touch") && bird.nextState().is("Idle"));
  step(0.25f);
  EXPECT_FALSE(bird.isInTransition());
  EXPECT_TRUE(bird.currentState().is("Idle"));
  // Idle's time runs during the blend too: 0.25 s of its 1 s.
  EXPECT_FLOAT_EQ(bird.currentState().normalizedTime, 0.25f);
  Watcher* watcher = bird.behaviour<Watcher>();
  ASSERT_TRUE(watcher);
  // Touch reaches 1 when the blend starts and 1.5 when it ends, so it still gets steps while
  // fading out: two "end" entries before "exit".
  EXPECT_EQ(watcher->diary, "enter end end exit ");
  EXPECT_EQ(watcher->mark, 0.25);
}

TEST_F(AnimatorTest, ParametersSetDuringATransitionTakeEffectAfterIt) {
  Animator& bird = make(Controller::fromText(Bird));
  bird.setTrigger("touch");
  step(0.1f);
  step(0.5f);
  ASSERT_TRUE(bird.isInTransition());
  // Dead has to be reached in the very step that ends the blend, because the loop stops there and
  // no further step follows.
  bird.setInteger("State", 9);
  while (bird.isInTransition()) step(0.1f);
  EXPECT_TRUE(bird.currentState().is("Dead"));
}

TEST_F(AnimatorTest, SpeedScalesTimeAndPlayStartsAtAnyTime) {
  Animator& bird = make(Controller::fromText(Bird));
  bird.play("Walk", 0.75f);
  bird.setInteger("State", 1);
  // At speed 0 the state is entered at 0.75, and the second step doesn't move it.
  bird.speed = 0;
  step(1);
  step(1);
  EXPECT_FLOAT_EQ(bird.currentState().normalizedTime, 0.75f);
  bird.speed = 2;
  // The parameter Speed multiplies the Animator's own speed: 1 s * 2 * 0.5 is 1 s, half of Walk's
  // 2 s, so 0.75 becomes 1.25. State is 1, which keeps Walk from leaving at the end of its loop.
  bird.setFloat("Speed", 0.5f);
  step(1);
  EXPECT_FLOAT_EQ(bird.currentState().normalizedTime, 1.25f);
  bird.play(NameHash("Base Layer.Dead").value);
  // An unknown name is ignored and leaves the earlier request for Dead in force.
  bird.play("no such state");
  step(1);
  EXPECT_TRUE(bird.currentState().is("Dead"));
}

TEST_F(AnimatorTest, DeactivationResetsAndDisablingPauses) {
  Animator& bird = make(Controller::fromText(Bird));
  bird.setInteger("State", 1);
  // The first step enters Idle and goes straight on to Walk. The next one adds 0.5 s of Walk's 2
  // s, which gives the 0.25 below; the second spent disabled adds nothing.
  step(0.1f);
  step(0.5f);
  bird.setEnabled(false);
  step(1);
  bird.setEnabled(true);
  EXPECT_FLOAT_EQ(bird.currentState().normalizedTime, 0.25f);

  bird.object().setActive(false);
  EXPECT_EQ(bird.getInteger("State"), 0);
  // An animation that is started before its object is active still plays.
  bird.play("Dead");
  bird.object().setActive(true);
  step(0.1f);
  EXPECT_TRUE(bird.currentState().is("Dead"));
}

TEST_F(AnimatorTest, EventsCallOperationsInEachLoop) {
  auto controller = std::make_shared<Controller>();
  // The events are listed out of order on purpose: they must be sent by their time in the clip.
  controller->addState({.name = "Dance",
                        .length = 1,
                        .loop = true,
                        .events = {{1, "Call", "end"}, {0, "Call", "start"}, {0.5f, "Call", "mid"}}});
  Animator& bird = make(controller);
  auto& receiver = bird.object().add<Receiver>();
  const auto taken = [&] { return std::exchange(receiver.heard, ""); };
  step(0.1f);
  EXPECT_EQ(taken(), "") << "the first step only starts the clip";
  step(0.5f);
  EXPECT_EQ(taken(), "start mid ");
  // The time arrives exactly at 1, which is both the end of one loop and the start of the next, so
  // "end" and "start" come in the same step. The next step must not send them again.
  step(0.5f);
  EXPECT_EQ(taken(), "end start ");
  step(1);
  step(1);
  EXPECT_EQ(taken(), "mid end start mid end start ");
  step(3600);
  EXPECT_EQ(taken(), "mid end start ") << "after a long frame, only one loop's events are sent";
}

TEST_F(AnimatorTest, AnInfiniteSpeedIsIgnored) {
  Animator& bird = make(Controller::fromText("state Fly 1 loop\n event 50% Call mid"));
  auto& receiver = bird.object().add<Receiver>();
  step(0);
  // The infinite factor is left out: 0.6 s count as 0.6 s, and the event at 0.5 s is sent once.
  bird.speed = std::numeric_limits<float>::infinity();
  step(0.6f);
  EXPECT_EQ(receiver.heard, "mid ");
  EXPECT_FLOAT_EQ(bird.currentState().normalizedTime, 0.6f);
}

TEST_F(AnimatorTest, BehavioursAndEventsCanStopTheirAnimator) {
  const struct {
    const char* what;
    std::function<void(Animator&)> action;
    std::function<bool(Animator*)> holds;
  } cases[] = {
      {"play", [](Animator& a) { a.play("Dead"); }, [](Animator* a) { return a && a->currentState().is("Dead"); }},
      {"deactivate", [](Animator& a) { a.object().setActive(false); },
       [](Animator* a) { return a && !a->isInitialized(); }},
      {"restart",
       [](Animator& a) {
         a.object().setActive(false);
         a.object().setActive(true);
         a.setInteger("State", 1);
       },
       [](Animator* a) { return a && a->currentState().is("Walk"); }},
      {"destroy", [](Animator& a) { a.object().destroy(); }, [](Animator* a) { return !a; }},
      {"other controller",
       [](Animator& a) {
         auto other = std::make_shared<Controller>();
         other->addState({.name = "Else"});
         a.setController(other);
         a.behaviour<Watcher>();
       },
       [](Animator* a) { return a && a->currentState().is("Else"); }},
  };
  for (const auto& test : cases) {
    Animator& bird = make(Controller::fromText(Bird));
    // The Ref turns null once the Animator is destroyed, which a plain reference couldn't show.
    const Ref<Animator> kept = bird;
    bird.setTrigger("touch");
    bird.behaviour<Watcher>()->onStep = test.action;
    step(0.1f);
    // 0.6 s take Touch to 1.2, so the action runs inside this step. The step after it lets a newly
    // requested state begin.
    step(0.6f);
    step(0.1f);
    EXPECT_TRUE(test.holds(kept.get())) << test.what;
  }
  auto controller = std::make_shared<Controller>();
  // One step passes both events. Stop deactivates the object at 0.1 s, and that must hold back the
  // event at 0.2 s.
  controller->addState({.name = "Off", .events = {{0.1f, "Stop", ""}, {0.2f, "Call", "never"}}});
  Animator& bird = make(controller);
  auto& receiver = bird.object().add<Receiver>();
  step(0.1f);
  step(1);
  EXPECT_EQ(receiver.heard, "");
}

TEST_F(AnimatorTest, CurvesMoveChildrenAndFields) {
  Animator& bird = make(Controller::fromText(R"(
bool isHide
state In
  move Panel position 0 0 0
  to Out blend 1 if isHide
state Out
  move Panel position steady 0: 0 100  100%: 0 300
  move Panel Receiver.alpha 0.5
  move Panel/Title active 0: 1  1: 0
  move gone scale 1 1 1
)"));
  Object& panel = world.create("Panel", &bird.object());
  Object& title = world.create("Title", &panel);
  auto& receiver = panel.add<Receiver>();
  bird.setBool("isHide", true);
  step(0.1f);
  step(0.5f);
  // Halfway through its 1 s, Out's curve is at 200. The blend is also halfway, between In's 0 and
  // that 200, which gives 100. The move of "gone", a child that doesn't exist, is skipped.
  EXPECT_FLOAT_EQ(panel.localPosition().y, 100) << "halfway to 200";
  EXPECT_TRUE(title.isActiveSelf());
  step(0.5f);
  step(0);
  EXPECT_FLOAT_EQ(panel.localPosition().y, 300);
  EXPECT_FLOAT_EQ(receiver.alpha, 0.5f);
  EXPECT_FALSE(title.isActiveSelf());
}

TEST_F(AnimatorTest, LaterLinesExtendAStateAndOtherFieldsKeepTheirRestValue) {
  // The second Hop block replaces the length and the position curve but keeps the transition to
  // Sit.
  Animator& bird = make(Controller::fromText(R"(
rest . position 0 7 0
state Hop 4
  move . position 9 9 9
  to Sit
state Sit
state Hop 2
  move . position steady every 0.5 0: 0 0 0  100%: 0 1 0
  event 25% Call a=1 b=2
)"));
  auto& receiver = bird.object().add<Receiver>();
  step(0);
  // "every 0.5" holds the curve at the last multiple of 0.5 s, so 0.625 s counts as 0.5 s: a
  // quarter of 2 s and a height of 0.25. The event at 25% has been passed as well.
  step(0.625f);
  EXPECT_EQ(bird.object().localPosition(), Vec3(0, 0.25f, 0));
  EXPECT_EQ(receiver.heard, "a=1;b=2 ");
  // 2.125 s is past Hop's end. Sit doesn't move the position, so it returns to the rest value.
  step(1.5f);
  EXPECT_EQ(bird.object().localPosition(), Vec3(0, 7, 0));
}

TEST_F(AnimatorTest, ClonesPlayIndependently) {
  Animator& bird = make(Controller::fromText(Bird));
  bird.setInteger("State", 1);
  step(0.1f);
  Animator& clone = *world.clone(bird.object()).get<Animator>();
  step(0.1f);
  // The clone doesn't take over State = 1 or the current state; it begins in Idle with the default
  // parameters.
  EXPECT_TRUE(clone.currentState().is("Idle"));
  EXPECT_NE(clone.behaviour<Watcher>(), bird.behaviour<Watcher>());
  const FieldData& field = *bird.type().field("controller");
  Animator& fromTemplate = make(nullptr);
  // Copying the field through its type data must set up the Animator just as setController does.
  field.set(fromTemplate, field.get(bird));
  step(0.1f);
  EXPECT_TRUE(fromTemplate.hasState("Dead"));
}

TEST_F(AnimatorTest, InvalidControllersReportTheError) {
  // Among these are controllers without a state, a misspelt keyword, a target state that doesn't
  // exist, an undeclared parameter, and an event time and a comparison value that aren't numbers.
  for (const char* text : {"", "int x", "stat A", "state A\n to B", "state A\n to A if x", "state A\n event soon Call",
                           "int x\nstate A\n to A if x > y", "state A\n move . scale 1: 1  1: 2"}) {
    EXPECT_THROW(Controller::fromText(text), std::runtime_error) << text;
  }
}

}  // namespace
}  // namespace talvora
