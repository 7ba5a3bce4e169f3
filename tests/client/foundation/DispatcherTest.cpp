/*
 * Runs frames of a test game and checks when registered callbacks and routines are called.
 * Listener appends one character per call to heard, so a single string shows both which callbacks
 * ran and in what order. Routines are checked by counting the frames they live through, also
 * across a change of scene.
 */
#include "client/foundation/time/Scheduler.hpp"
#include "client/foundation/time/UpdateEventManager.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

struct Listener : Tracked {
  UpdateEventManager& manager = UpdateEventManager::Instance();
  std::string heard;
  void First() {
    heard += "1";
    // The list of the running round stays as it is, so Second is still called in this round and
    // Third not before the next one.
    manager.SubstractUpdate(Action<>::of<&Listener::Second>(this));
    manager.AddUpdate(Action<>::of<&Listener::Third>(this));
  }
  void Second() { heard += "2"; }
  void Third() { heard += "3"; }
  void Fails() { throw std::runtime_error("broken on purpose"); }
  void Late() { heard += "L"; }
  void Each() { heard += "s"; }
};

using DispatcherTest = TestGame;

TEST_F(DispatcherTest, ChangesDuringARoundApplyFromTheNextRound) {
  ExpectLoggedError("broken on purpose");
  app();
  Listener listener;
  UpdateEventManager& manager = listener.manager;
  manager.Init();
  manager.AddLateUpdate(Action<>::of<&Listener::Late>(&listener));
  manager.AddUpdate(Action<>::of<&Listener::Fails>(&listener));
  manager.AddUpdate(Action<>::of<&Listener::First>(&listener));
  manager.AddUpdate(Action<>::of<&Listener::Second>(&listener));
  manager.AddUpdate(Action<>::of<&Listener::Second>(&listener));
  frames(2);
  // Second was added twice but is heard once, and the exception from Fails, which was added before
  // First, doesn't end the round.
  EXPECT_EQ(listener.heard, "12L13L");
  manager.Free();
  frames(1);
  EXPECT_EQ(listener.heard, "12L13L");
}

TEST_F(DispatcherTest, CallsBackOncePerSecondOfGameTime) {
  app();
  Listener listener;
  listener.manager.Init();
  listener.manager.AddUpdateSecond(Action<>::of<&Listener::Each>(&listener));
  const auto heardAfter = [&](int count, float seconds) {
    frames(count, seconds);
    return listener.heard.size();
  };
  EXPECT_EQ(heardAfter(3, 0.3f), 0u);
  EXPECT_EQ(heardAfter(1, 0.3f), 1u);
  // Seven frames make 2.1 s, yet there was one call: the 0.2 s beyond the first second are
  // dropped, not carried over.
  EXPECT_EQ(heardAfter(3, 0.3f), 1u);
  EXPECT_EQ(heardAfter(1, 0.3f), 2u);
  // A long frame leads to one call, even if it spans two seconds.
  EXPECT_EQ(heardAfter(1, 2.5f), 3u);
  world().setTimeScale(0);
  EXPECT_EQ(heardAfter(5, 1), 3u);
}

// Never ends by itself and writes through the reference, so the counter has to outlive the frames
// that are run.
Routine countFrames(int& count) {
  for (;; ++count) co_await nextFrame();
}

TEST_F(DispatcherTest, ScheduledRoutinesContinueInTheNextScene) {
  world().defineScene("Next", [](World&) {});
  int first = 0, second = 0;
  Scheduler::startRoutine(countFrames(first));
  world().loadScene("Next");
  frames(2);
  Scheduler::startRoutine(countFrames(second));
  frames(1);
  EXPECT_EQ(first, 3);
  EXPECT_EQ(second, 1);
  EXPECT_EQ(world().findAll<Scheduler>().size(), 1u);
}

}  // namespace
}  // namespace talvora
