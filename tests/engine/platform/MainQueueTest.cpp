/*
 * Posts functions from another thread and from a function that is itself running, and executes
 * them where run() is called.
 */
#include <gtest/gtest.h>

#include <optional>
#include <stdexcept>
#include <thread>

#include "engine/platform/MainQueue.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

TEST(MainQueue, RunsInOrderAndLeavesNewFunctionsForTheNextFrame) {
  ExpectLoggedError("this one fails");
  MainQueue queue;
  const auto sender = queue.sender();
  std::string heard;
  std::thread([&] {
    sender.post([&] {
      heard += 'a';
      sender.post([&] { heard += 'c'; });
    });
    sender.post([] { throw std::runtime_error("this one fails, the others go on"); });
    sender.post([&] { heard += 'b'; });
  }).join();

  EXPECT_TRUE(queue.waitFor(std::chrono::milliseconds(0)));
  // The function that threw is counted too. The one that was posted during this run is not, and
  // waits for the next.
  EXPECT_EQ(queue.run(), 3u);
  EXPECT_EQ(heard, "ab");
  queue.run();
  EXPECT_EQ(heard, "abc");
  EXPECT_FALSE(queue.waitFor(std::chrono::milliseconds(0)));
}

TEST(MainQueue, SkipsFunctionsWithoutTheirOwnerOrQueue) {
  auto queue = std::make_optional<MainQueue>();
  const auto sender = queue->sender();
  auto owner = std::make_shared<int>(0);
  sender.post(owner, [&] { ++*owner; });
  queue->run();
  EXPECT_EQ(*owner, 1);

  // The queue doesn't keep the owner alive, so the reset below is enough to cancel the call.
  sender.post(owner, [] { FAIL() << "called after its owner was destroyed"; });
  owner.reset();
  queue->run();

  const auto captured = std::make_shared<int>(0);
  sender.post([captured] { FAIL() << "called after the queue was destroyed"; });
  queue.reset();
  sender.post([captured] { FAIL() << "called after the queue was destroyed"; });
  // Both functions have released their copies: one was destroyed with the queue, the other when it
  // was posted without a queue to take it.
  EXPECT_EQ(captured.use_count(), 1);
}

}  // namespace
}  // namespace talvora
