/*
 * Drives routines, futures, delayed calls and tweens through hand-made frames and checks the order
 * of their effects. The routines of Worker append words to its text, which the tests read and
 * clear with taken(). start() runs a routine up to its first wait at once, and what follows runs
 * inside frame(), which steps the services in a fixed order. The tests of curves and paths at the
 * end need no world.
 */
#include <gtest/gtest.h>

#include <limits>

#include "engine/flow/DelayedCalls.hpp"
#include "engine/flow/Future.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/scene/World.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

// As a local of a coroutine, it writes when the coroutine's frame is destroyed, whether the
// routine has ended or was stopped halfway. The text must outlive the routine.
struct OnExit {
  std::string* text;
  ~OnExit() { *text += "freed "; }
};

class Worker : public Component {
 public:
  std::string text;

  // The name is taken by value because the coroutine's frame keeps its parameters. A reference to
  // a temporary would dangle after the first wait.
  Routine Count(std::string name, int times) {
    const OnExit exit{&text};
    for (int i = 0; i < times; ++i) {
      text += name + std::to_string(i) + " ";
      co_await nextFrame();
    }
  }
  Routine Sleep() {
    text += "sleep ";
    co_await forSeconds(0.05f);
    text += "wake ";
    co_await Count("inner", 1);
    text += "done ";
  }
  // self must hold the handle of this very routine. stop() doesn't interrupt the running code; the
  // routine ends at its next wait, so one more text is written after it.
  Routine StopsItself() {
    const OnExit exit{&text};
    co_await nextFrame();
    self.stop();
    text += "still here ";
    co_await nextFrame();
    text += "never ";
  }
  Routine Fails() {
    co_await nextFrame();
    throw std::runtime_error("broken on purpose");
  }
  // An error in an awaited routine is thrown again at the co_await, so the waiting routine can
  // catch it.
  Routine Catches() {
    try {
      co_await Fails();
    } catch (const std::runtime_error&) {
      text += "caught ";
    }
  }
  Routine WaitsFor(RoutineHandle other) {
    co_await other;
    text += "after ";
  }
  Routine Hears(Future<std::string> word) { text += co_await word; }
  Routine Rest(float seconds) {
    co_await forSeconds(seconds);
    text += "rested ";
  }
  Routine Flag() {
    co_await endOfFrame();
    text += "end ";
  }
  void Ring() { text += "ring "; }
  RoutineHandle self;

  // Registers the names by which send() and the delayed calls find these methods.
  static void Describe(TypeInfo<Worker>& type) {
    type.operation("Ring", &Worker::Ring).operation("Sleep", &Worker::Sleep);
  }
};

class FlowTest : public testing::Test {
 protected:
  // The order is part of what the tests check: routines go before delayed calls and tweens, and
  // those waiting for the end of the frame come last.
  void frame(float seconds = 0.02f) {
    world.beginFrame(seconds);
    world.update();
    routines.step();
    calls.step();
    tweens.step();
    routines.stepEndOfFrame();
    world.endFrame();
  }
  std::string taken() { return std::exchange(worker.text, ""); }

  // Must be declared before the references below, which are initialised from it.
  World world;
  Routines& routines = world.service<Routines>();
  DelayedCalls& calls = world.service<DelayedCalls>();
  Tweens& tweens = world.service<Tweens>();
  Object& object = world.create("worker");
  Worker& worker = object.add<Worker>();
};

TEST_F(FlowTest, AFutureGetsOneValueEvenIfItsResolverIsDestroyed) {
  const Future<std::string> called, dropped;
  // The argument of resolver() is the value that the future gets if its callback is destroyed
  // without having been called.
  std::function<void(const char*)> callback = called.resolver("never ");
  std::function<void(const char*)> forgotten = dropped.resolver("fallback ");
  start(worker, worker.Hears(called));
  start(worker, worker.Hears(dropped.map([](const std::string& word) { return "the " + word; })));
  frame();
  EXPECT_EQ(taken(), "");

  callback("first ");
  callback("second ");
  // Resolves dropped with its fallback. For called it changes nothing, since the first call has
  // already set the value.
  callback = forgotten = nullptr;
  frame();
  EXPECT_EQ(taken(), "first the fallback ");
  start(worker, worker.Hears(called));
  EXPECT_EQ(taken(), "first ") << "a result that is already available doesn't take a frame";
}

TEST_F(FlowTest, AFutureSkipsDestroyedOwners) {
  const Future<std::string> word;
  const auto resolve = word.resolver();
  std::string heard;
  start(worker, worker.Hears(word));
  // The owner decides whether a callback still runs. The worker's object is destroyed before the
  // value arrives, so neither this callback nor the waiting routine may run, while the one owned
  // by "other" does.
  word.then(worker, [&] { heard += "gone "; });
  word.then(world.create("other"), [&](const std::string& text) { heard += text; });
  object.destroy();
  frame();
  resolve("late");
  frame();
  EXPECT_EQ(heard, "late");
}

TEST_F(FlowTest, RoutinesWaitForFramesSecondsAndEachOther) {
  start(worker, worker.Count("a", 2));
  EXPECT_EQ(taken(), "a0 ");
  frame();
  EXPECT_EQ(taken(), "a1 ");
  frame();
  EXPECT_EQ(taken(), "freed ");

  // Sleep waits for 0.05 seconds and wakes in the third frame, at 0.06. Count ends in the first
  // frame, and WaitsFor continues in that same frame, before Flag writes at its end.
  object.send("Sleep");
  const RoutineHandle counting = start(worker, worker.Count("b", 1));
  start(worker, worker.WaitsFor(counting));
  start(worker, worker.Flag());
  EXPECT_EQ(taken(), "sleep b0 ");
  frame();
  EXPECT_EQ(taken(), "freed after end ");
  frame();
  frame();
  EXPECT_EQ(taken(), "wake inner0 ");
  frame();
  EXPECT_EQ(taken(), "freed done ");
  EXPECT_EQ(routines.count(), 0u);
}

TEST_F(FlowTest, RoutinesStopOnDeactivationAndByHandle) {
  start(worker, worker.Count("a", 9));
  object.setActive(false);
  EXPECT_EQ(taken(), "a0 freed ");
  // On an inactive object the routine doesn't even begin: no "b0 " appears in the next text.
  EXPECT_FALSE(start(worker, worker.Count("b", 9)).running());
  object.setActive(true);
  // The handle is stored in time because the routine waits for a frame before it uses self.
  worker.self = start(worker, worker.StopsItself());
  frame();
  EXPECT_EQ(taken(), "still here freed ");
  EXPECT_FALSE(worker.self.running());
  frame();
  EXPECT_EQ(taken(), "");
}

TEST_F(FlowTest, DestroyingOnlyAComponentStopsItsRoutines) {
  auto& leaving = object.add<Worker>();
  start(leaving, leaving.Count("a", 9));  // writes to its component when it ends
  leaving.destroy();
  frame();
  frame();
  EXPECT_EQ(routines.count(), 0u);
}

TEST_F(FlowTest, WaitingForNanSecondsEnds) {
  // Comparisons with NaN are false, so a wait that lasts until the time has reached its end could
  // go on forever.
  start(worker, worker.Rest(std::numeric_limits<float>::quiet_NaN()));
  frame();
  EXPECT_EQ(taken(), "rested ");
}

TEST_F(FlowTest, AnErrorEndsOnlyOneRoutine) {
  // Only the routine that was started directly logs its error. The second one is caught by
  // Catches.
  ExpectLoggedError("broken on purpose");
  start(worker, worker.Fails());
  start(worker, worker.Catches());
  frame();
  EXPECT_EQ(taken(), "caught ");
  EXPECT_EQ(routines.count(), 0u);
}

TEST_F(FlowTest, DelayedCallsSurviveDeactivationAndAreCancelledByName) {
  // Both calls are due at 0.03 seconds and ring in the second frame, at 0.04. The one with an
  // interval rings again in the third.
  calls.call(worker, "Ring", 0.03f);
  calls.call(worker, "Ring", 0.03f, 0.02f);
  object.setActive(false);
  frame();
  EXPECT_EQ(taken(), "");
  frame();
  EXPECT_EQ(taken(), "ring ring ");
  frame();
  EXPECT_EQ(taken(), "ring ");
  calls.cancel(worker, "Ring");
  frame();
  EXPECT_EQ(taken(), "");
  calls.call(worker, "Ring", 0);
  object.destroy();
  // Removes the destroyed object before the frame in which the call would be due.
  world.endFrame();
  frame();  // the owner is gone, so nothing rings
}

TEST_F(FlowTest, CancellingAnObjectsTweensSkipsTheirCallbacks) {
  Object& child = world.create("child", &object);
  int finished = 0;
  // After 0.02 of 0.04 seconds the object is halfway, at 0.5, and stays there once cancelled. The
  // child's tween belongs to another owner and finishes, so just one callback is counted.
  tweens.play(object, Tween::moveTo(object, {1, 0, 0}, 0.04f).then([&] { ++finished; }));
  tweens.play(child, Tween::scaleTo(child, Vec3(3), 0.04f).then([&] { ++finished; }));
  frame();
  EXPECT_NEAR(object.position().x, 0.5f, 1e-3);
  tweens.cancel(object);
  frame();
  frame();
  EXPECT_NEAR(object.position().x, 0.5f, 1e-3);
  EXPECT_FLOAT_EQ(child.localScale().x, 3);
  EXPECT_EQ(finished, 1);
}

TEST_F(FlowTest, DestroyingACallbackMayStartNewOnes) {
  int gone = 0;
  const auto held = [&] {
    // A shared_ptr with a deleter calls it even for a null pointer, once the last copy is gone.
    // This runs code while a tween or call is being removed, and the 20 additions may make the
    // lists grow at that moment.
    return std::shared_ptr<void>(nullptr, [&](void*) {
      ++gone;
      for (int i = 0; i < 20; ++i) {
        tweens.play(object, Tween{1});
        calls.call(worker, "Ring", 1);
      }
    });
  };
  Object& other = world.create("other");
  tweens.play(object, Tween{0.01f}.then([kept = held()] {}));
  calls.call(worker, [kept = held()] {}, 1);
  calls.cancelAll(worker);
  EXPECT_EQ(gone, 1);
  calls.call(other, [kept = held()] {}, 1);
  other.destroy();
  frame();
  frame();
  EXPECT_EQ(gone, 3);
}

TEST_F(FlowTest, AnEndlessTweenRemainsSmoothForDays) {
  float value = 0;
  tweens.play(object, Tween::value(0.0f, 1.0f, 1, [&](float v) { value = v; }).repeat());
  // Two days are 172800 seconds, where neighbouring floats are 1/64 apart. That is more than a
  // frame of 1/120, so a running time kept as a float would make the value jump. The 100 frames
  // stay within one repetition, so the value never falls back to 0.
  frame(2 * 24 * 3600);
  for (int i = 0; i < 100; ++i) {
    const float before = value;
    frame(1 / 120.0f);
    EXPECT_NEAR(value - before, 1 / 120.0f, 1e-4);
  }
}

TEST_F(FlowTest, SequencesAndSwingsKeepTheirTiming) {
  std::string order;
  float value = 0;
  const auto set = [&](float v) { value = v; };
  tweens.play(object, Sequence(Tween::value(0.0f, 1.0f, 0.02f, set))
                          .wait(0.02f)
                          .then(Tween{}.then([&] { order += "call "; }))
                          .then(Tween::value(5.0f, 6.0f, 0.02f, set).then([&] { order += "end "; })));
  frame();
  EXPECT_FLOAT_EQ(value, 1);
  EXPECT_EQ(order, "");
  // Slightly more than 0.02, so that rounding can't leave the wait unfinished. The next frame then
  // ends at 0.061, after the sequence's 0.06 seconds.
  frame(0.021f);
  EXPECT_EQ(order, "call ");
  frame();
  EXPECT_FLOAT_EQ(value, 6);
  EXPECT_EQ(order, "call end ");

  tweens.play(object, Tween::value(0.0f, 1.0f, 1, set));
  frame(0.75f);
  EXPECT_NEAR(value, 0.75f, 1e-3);
  // After 1.25 seconds the swing is on its way back, at 1 - 0.25. The earlier tween ends in the
  // same frame and writes to the same value, so the check also needs the later one to be stepped
  // last.
  const TweenHandle swing = tweens.play(object, Tween::value(0.0f, 1.0f, 1, set).pingPong());
  frame(1.25f);
  EXPECT_NEAR(value, 0.75f, 1e-3);
  EXPECT_TRUE(swing.running());
}

TEST(Curve, EasingsReachTheirEndsAndKeysTheirValues) {
  // The bound is the last easing tested; one added behind it in the enumeration needs a new bound.
  for (int kind = 0; kind <= static_cast<int>(Ease::InOutElastic); ++kind) {
    EXPECT_NEAR(ease(static_cast<Ease>(kind), 0), 0, 2e-3) << kind;
    EXPECT_NEAR(ease(static_cast<Ease>(kind), 1), 1, 2e-3) << kind;
  }
  EXPECT_GT(ease(Ease::OutBack, 0.7f), 1);
  // Halfway between the keys 0 and 1 lies 3, halfway between 1 and 3 lies 2, and behind the last
  // key its value remains.
  const Curve curve = Curve::piecewiseLinear({{0, 2}, {1, 4}, {3, 0}});
  EXPECT_FLOAT_EQ(curve.at(0.5f), 3);
  EXPECT_FLOAT_EQ(curve.at(2), 2);
  EXPECT_FLOAT_EQ(curve.at(9), 0);
}

TEST(CurvedPath, PassesItsPointsAtConstantSpeed) {
  // The middle point is at 1, but half of the length of 4 is at 2, so a path that gave each
  // section equal time would fail.
  const CurvedPath path({{0, 0, 0}, {1, 0, 0}, {4, 0, 0}});
  EXPECT_NEAR(path.at(0.5f).x, 2, 0.05f);
  EXPECT_NEAR(path.at(1).x, 4, 1e-4);
  EXPECT_NEAR(path.direction(0.5f).x, 1, 1e-4);
}

}  // namespace
}  // namespace talvora
