// The main function of all test programs.
#include <gtest/gtest.h>

#include <mutex>
#include <vector>

#include "engine/base/Log.hpp"
#include "tests/support/main/ExpectedErrors.hpp"

namespace talvora {
namespace {

// Collects logged errors during a test and turns them into failures at its end. The mutex guards
// both lists, because a test can announce an error while another thread logs one.
class ErrorWatch : public testing::EmptyTestEventListener {
 public:
  void Announce(std::string part, bool isDue) {
    const std::lock_guard lock(mutex_);
    announced_.push_back({std::move(part), isDue});
  }

  // Can be called from any thread.
  void Hear(std::string_view line) {
    const std::lock_guard lock(mutex_);
    bool isAnnounced = false;
    // The loop goes on after a match, because one line can fulfil several announcements: "disk is
    // full" fulfils both "disk" and "full". An announcement stays valid for later lines of the
    // same test.
    for (Announced& error : announced_) {
      if (line.find(error.part) == line.npos) continue;
      isAnnounced = true;
      error.isDue = false;
    }
    // The line is judged at once, so announcing its text afterwards doesn't excuse it.
    if (!isAnnounced) unexpected_.emplace_back(line);
  }

  // Called after the fixture is destroyed, so errors during its destruction count, too.
  void OnTestEnd(const testing::TestInfo&) override {
    const std::lock_guard lock(mutex_);
    if (!unexpected_.empty())
      ADD_FAILURE() << unexpected_.size() << " unexpected error(s) were logged, first: " << unexpected_.front();
    for (const Announced& error : announced_) {
      if (error.isDue) ADD_FAILURE() << "no error with \"" << error.part << "\" was logged";
    }
    // Announcements and errors count for one test only.
    unexpected_.clear();
    announced_.clear();
  }

 private:
  struct Announced {
    std::string part;
    // True while a required error hasn't been logged yet; false from the start if it may stay
    // away.
    bool isDue;
  };
  std::mutex mutex_;
  std::vector<Announced> announced_;
  std::vector<std::string> unexpected_;
};

ErrorWatch* watch = nullptr;  // owned by the test framework

}  // namespace

void ExpectLoggedError(std::string part) { watch->Announce(std::move(part), true); }
void AllowLoggedError(std::string part) { watch->Announce(std::move(part), false); }

}  // namespace talvora

int main(int count, char** arguments) {
  using namespace talvora;
  testing::InitGoogleTest(&count, arguments);
  watch = new ErrorWatch;
  // End events reach listeners in reverse order, so this one adds its failures before the default
  // printer reports the test's result.
  testing::UnitTest::GetInstance()->listeners().Append(watch);
  // The watch must exist before this, because the callback uses it without a check.
  const int listener = Log::addListener([](LogLevel level, std::string_view line) {
    if (level == LogLevel::Error) watch->Hear(line);
  });
  const int result = RUN_ALL_TESTS();
  // The framework deletes the watch when the program ends, so no log line may reach it after this.
  Log::removeListener(listener);
  return result;
}
