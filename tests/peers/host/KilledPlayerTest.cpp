/*
 * Kills a separate player program again and again at random moments and checks which numbered
 * steps the server has handled. All runs share one home folder and one server, so each run
 * continues from what the killed one left behind. A last run that isn't killed finishes the
 * remaining steps, and then the recorded order is compared with 1, 2, 3 and so on.
 */
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <thread>

#include "client/protocol/messages/community/Friends.hpp"
#include "engine/base/Random.hpp"
#include "tests/peers/host/GameClient.hpp"
#include "tests/peers/host/Script.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora {
namespace {

using Clock = std::chrono::steady_clock;

// Set TALVORA_KILLS=200 for a longer test.
int Kills() {
  // A text that isn't a number counts as 0.
  const char* set = std::getenv("TALVORA_KILLS");
  return set ? std::atoi(set) : 12;
}

class Player {
 public:
  Player(const std::string& url, const std::filesystem::path& home, std::int64_t steps) {
    std::string arguments[] = {(TestPaths::Programs() / "killed_player").string(), url, home, std::to_string(steps)};
    char* list[] = {arguments[0].data(), arguments[1].data(), arguments[2].data(), arguments[3].data(), nullptr};
    if (posix_spawn(&process_, list[0], nullptr, nullptr, list, environ) != 0) throw std::runtime_error("spawn");
  }
  // SIGKILL can't be caught, so the program has no chance to save anything. If it has already
  // ended, its id stays reserved until Wait collects it.
  void Kill() { kill(process_, SIGKILL); }
  // Returns the exit code, or null if the process was killed.
  std::optional<int> Wait() {
    int status = 0;
    waitpid(process_, &status, 0);
    return WIFEXITED(status) ? std::optional(WEXITSTATUS(status)) : std::nullopt;
  }

 private:
  pid_t process_ = 0;
};

class KilledPlayerTest : public testing::TestWithParam<int> {
 protected:
  KilledPlayerTest() {
    peers.Game().Handle<AddFriendRequest>(
        [this](Session&, const AddFriendRequest& request, AddFriendResponse&) { applied.push_back(request.UserID); });
    peers.Game().Handle<AccountInfoRequest>([this](Session&, const AccountInfoRequest&, AccountInfoResponse& answer) {
      // Tells a client the last step that was handled, or 0 if there was none.
      answer.Gold = applied.empty() ? 0 : applied.back();
    });
  }

  Peers peers;
  std::vector<std::int64_t> applied;  // steps in the order in which the server handled them
  // Emptied once here and never between the runs, or saved requests would be lost.
  std::filesystem::path home = GameClient::NewHome(Script::Member);
};

// Deferred steps must be handled exactly once and in order, and all others at most once, whenever the game is killed.
TEST_P(KilledPlayerTest, NoRequestIsLostOrHandledTwice) {
  if (GetParam() > 0) peers.Game().Faults.Add({.What = Fault::Kind::Drop, .Times = 0, .OneIn = GetParam()});
  const std::int64_t steps = 5 * Kills();

  Clock::duration start{};
  // Only the second run's duration is kept, because the first one starts with an empty home.
  for (int warm = 0; warm < 2; ++warm) {
    const auto begin = Clock::now();
    ASSERT_EQ(Player(peers.GameUrl(), home, 0).Wait(), Script::Finished);
    start = Clock::now() - begin;
  }

  Random random(std::random_device{}());
  for (int kill = 0; kill < Kills(); ++kill) {
    Player player(peers.GameUrl(), home, steps);
    // Between a fifth and one and a half times a normal start, so that some kills hit the start
    // and others the work after it.
    std::this_thread::sleep_for(start * random.range(0.2f, 1.5f));
    player.Kill();
    // A killed player has no exit code and passes. One that finished early passes too, but any
    // other exit code fails.
    ASSERT_EQ(player.Wait().value_or(Script::Finished), Script::Finished);
  }
  RecordProperty("StepsDoneByKilledPlayers", static_cast<int>(applied.size()));
  ASSERT_EQ(Player(peers.GameUrl(), home, steps).Wait(), Script::Finished);

  // With 1, 2, 4 handled, step 3 finds 4 and must not be deferred, and step 4 then matches. With
  // 1, 2, 2, 3, `next` stays at the second 2, so the end is never reached.
  std::size_t next = 0;
  for (std::int64_t step = 1; step <= steps; ++step) {
    if (next < applied.size() && applied[next] == step)
      ++next;
    else
      ASSERT_FALSE(Script::IsDeferred(step)) << "step " << step << " is missing or out of order";
  }
  EXPECT_EQ(next, applied.size()) << "step " << applied[std::min(next, applied.size() - 1)] << " was done again";
}

INSTANTIATE_TEST_SUITE_P(, KilledPlayerTest, testing::Values(0, 10), [](const auto& test) {
  return test.param == 0 ? "AllAnswersArrive" : "OneAnswerInTenIsLost";
});

}  // namespace
}  // namespace talvora
