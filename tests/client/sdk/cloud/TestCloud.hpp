/*
 * Connects a test to a local cloud, registers two players and turns what the library calls back
 * into one string that the test can compare. Handlers from Says and the log listener append lines
 * to the same list in the order in which they run. Heard updates the library, then hands over that
 * list and leaves it empty, so each call returns just what came since the last one. TearDown drops
 * both players first, and then expects no remaining native object, context or pending exception.
 */
#pragma once

#include "client/sdk/cloud/identity/Module.hpp"
#include "client/sdk/cloud/identity/Player.hpp"
#include "client/sdk/cloud/identity/Session.hpp"
#include "engine/base/Log.hpp"
#include "peers/cloud/LocalCloud.hpp"
#include "tests/client/foundation/TestGame.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora::Zumbra {

// A local cloud with two players. Every test must delete all native objects and contexts that it creates.
class TestCloud : public TestGame {
 protected:
  using Outcome = LocalCloud::Outcome;

  void SetUp() override {
    clock->time = WallClock::Time(std::chrono::seconds(1'700'000'000));
    begin();
    ASSERT_TRUE(cloud().Connect(TestPaths::Programs()));
    // The listener captures this fixture, so TearDown must remove it before the fixture goes away.
    // It is added after Connect, so log lines of the connection itself aren't in the list.
    listener_ =
        Log::addListener([this](LogLevel, std::string_view line) { heard_.push_back("log: " + std::string(line)); });
    mia = Registered();
    tom = Registered();
  }
  void TearDown() override {
    Log::removeListener(listener_);
    // The sessions hold native objects, so they must go before the counts below are taken.
    mia.reset();
    tom.reset();
    EXPECT_EQ(cloud().CountUndeletedObjects(), 0);
    EXPECT_EQ(Contexts::CountAll(), 0u);
    EXPECT_FALSE(SWIGPendingException::Retrieve());
    end();
  }

  static LocalCloud& cloud() { return LocalCloud::Instance(); }
  static IdentitySessionParameters Parameters() {
    IdentitySessionParameters parameters;
    parameters.SetClientId("game");
    parameters.SetClientSecret("secret");
    return parameters;
  }
  std::unique_ptr<Session> Registered() {
    auto session = std::make_unique<Session>(Parameters());
    session->RegisterPlayer(Says("in"), Says("failed"));
    // Any log line or failure would make this differ from "in". The call also empties the list, so
    // a test starts with nothing heard.
    EXPECT_EQ(Heard(), "in");
    return session;
  }
  // True only if the journal holds the line exactly once; a repeated refusal gives false.
  bool LogIfRefused(const std::string& line) { return std::ranges::count(cloud().Journal(), line) == 1; }

  void Say(const auto&... parts) {
    std::string line;
    ((line += (line.empty() ? "" : " ") + Spelled(parts)), ...);
    heard_.push_back(line);
  }
  // A handler for any callback. Writes down `what` and its arguments.
  struct Speaker {
    // Copies of a handler keep this pointer, so they may run only while the fixture lives.
    TestCloud* test;
    const char* what;
    void operator()(const auto&... arguments) const { test->Say(what, arguments...); }
  };
  Speaker Says(const char* what) { return {this, what}; }

  // Updates the library, and returns everything that handlers and the log wrote since the last call.
  std::string Heard(int updates = 4) {
    // A callback that needs more updates than this appears in a later call of Heard.
    for (int i = 0; i < updates; ++i) Application::Update();
    std::string all;
    for (const std::string& line : std::exchange(heard_, {})) all += (all.empty() ? "" : "; ") + line;
    return all;
  }

  // Returns the kind and message of the Error that `act` throws.
  static std::pair<ErrorKind, std::string> Thrown(const std::function<void()>& act) {
    try {
      act();
    } catch (const Error& error) {
      return {error.Kind, error.ToString()};
    }
    // Stands for an `act` that returned normally. Exceptions of types other than Error pass
    // through to the test.
    return {ErrorKind::General, "nothing"};
  }

  // Converts a value to text. For native objects, that is their most important field.
  template <class T>
  static std::string Spelled(const T& value) {
    // Text comes before ranges because a string is a range too, and would otherwise be spelled as
    // a list of character numbers.
    if constexpr (std::is_convertible_v<T, Text>) {
      return Text(value).value_or("null");
    } else if constexpr (std::is_scalar_v<T>) {
      // Enums and flags become numbers, and fractions are cut off, so 2.5 is spelled "2".
      return std::to_string(static_cast<std::int64_t>(value));
    } else if constexpr (std::ranges::range<T>) {
      std::string all;
      // The elements of a map are pairs, so a map from "a" to 1 gives "[a=1]".
      for (const auto& each : value) all += (all.empty() ? "" : ",") + Spelled(each);
      return "[" + all + "]";
    } else if constexpr (requires { value.first; }) {
      return Spelled(value.first) + "=" + Spelled(value.second);
    } else if constexpr (requires { value.GetStatus(); }) {
      return Spelled(value.GetProductId()) + ":" + Spelled(T::StatusToString(value.GetStatus()));
    } else if constexpr (requires { value.GetRank(); }) {
      return Spelled(value.GetRank()) + ":" + Spelled(value.GetScore().GetPoints());
    } else if constexpr (requires { value.GetConnectionState(); }) {
      return Spelled(value.GetAccountId()) + ":" + Spelled(value.GetConnectionState());
    } else if constexpr (requires { value.GetErrorMessage(); }) {
      return Spelled(value.GetMessages()) + Spelled(value.GetErrorMessage());
    } else if constexpr (requires { value.GetResult(); }) {
      return Spelled(value.GetResult());
    } else if constexpr (requires { value.GetContent(); }) {
      return Spelled(value.GetContent());
    } else if constexpr (requires { value.GetData(); }) {
      return Spelled(value.GetData().GetPublic());
    } else if constexpr (requires { value.IntValue(); }) {
      return Spelled(value.IntValue());
    } else {
      return "record";
    }
  }

  std::unique_ptr<Session> mia, tom;

 private:
  std::vector<std::string> heard_;
  int listener_ = 0;
};

}  // namespace talvora::Zumbra
