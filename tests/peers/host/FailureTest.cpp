#include <gtest/gtest.h>

#include "client/protocol/messages/community/Friends.hpp"
#include "tests/peers/host/GameClient.hpp"

namespace talvora {
namespace {

constexpr int Nothing = 1;  // no code that a request can hear

struct Failure {
  const char* name;
  std::optional<Fault> fault;  // none: the network is gone
  int heard;                   // by the request that met it
  Error error;                 // what the player is shown
  bool asks;                   // whether he wants to try again; he doesn't
  bool stops;                  // the game, although the request didn't insist on it
};

constexpr auto Response = Error::ResponseError;

// What becomes of a request, what the player sees, and whether the queue goes on with the next request.
const Failure Failures[] = {
    {"NoNetwork", std::nullopt, Nothing, Error::NetworkDisconnected, true, false},
    {"TimeOut", Fault{Fault::Kind::Delay, 3'600'000, "", 3}, Nothing, Error::RequestTimeOut, true, false},
    {"AnswerLost", Fault{Fault::Kind::Drop, 0, "", 3}, Nothing, Error::NoResponse, true, false},
    {"AnswerCutOff", Fault{Fault::Kind::CutOff, 0, "", 3}, Nothing, Error::NoResponse, true, false},
    {"Unauthorized", Fault{Fault::Kind::Status, 401}, 401, Response, false, true},
    {"UpgradeRequired", Fault{Fault::Kind::Status, 426}, 426, Response, false, true},
    {"LoggedInElsewhere", Fault{Fault::Kind::Status, 445}, 445, Response, false, false},
    {"Kicked", Fault{Fault::Kind::Status, 446}, 446, Response, false, false},
    {"ServerBroken", Fault{Fault::Kind::Status, 500}, 500, Response, false, false},
    {"Maintenance", Fault{Fault::Kind::Status, 503}, 503, Response, false, false},
    {"Refused", Fault{Fault::Kind::Result, 8208}, 8208, Response, false, false},
    {"DamagedAnswer", Fault{Fault::Kind::WrongBytes}, -8, Error::DecryptionFail, false, false},
};

class FailureTest : public testing::TestWithParam<Failure> {
 protected:
  FailureTest() {
    peers.Game().Handle<AddFriendRequest>([](Session&, const AddFriendRequest&, AddFriendResponse&) {});
    EXPECT_EQ(client.LogIn(), 0);
    client.Network().AskRetry = [this](Error error, RetryQuestion question) {
      asked = error;
      client.network->up = true;
      peers.Game().Faults.Clear();
      question.Answer(false);
    };
  }

  // Two requests in a row, of which the first one fails.
  void Ask(bool isOnErrorRestart) {
    heard[0] = heard[1] = Nothing;
    client.lastError = {};
    asked = Error::None;
    if (GetParam().fault)
      peers.Game().Faults.Add(*GetParam().fault);
    else
      client.network->up = false;
    int settled = 0;
    for (int& code : heard) {
      client.Network().Request(
          AddFriendRequest(), [&code](int result, XDR::IMessage*) { code = result; }, isOnErrorRestart, true,
          [&settled] { ++settled; });
    }
    // Time races only while no answer can come: otherwise a slow machine would pass for a silent server.
    if (GetParam().error == Error::RequestTimeOut) client.StepUntil([&] { return settled > 0; }, 0.25f);
    client.StepUntil([&] { return settled == 2; });
  }

  Peers peers;
  GameClient client{peers, 42};
  int heard[2];
  Error asked = Error::None;
};

TEST_P(FailureTest, APlainRequest) {
  const Failure& failure = GetParam();
  Ask(false);
  EXPECT_EQ(heard[0], failure.heard);
  EXPECT_EQ(asked, failure.asks ? failure.error : Error::None);
  EXPECT_EQ(client.lastError.first, failure.stops ? failure.error : Error::None);
  EXPECT_EQ(heard[1], failure.stops ? Nothing : 0);
}

// One without which the game can't go on: it stops, shows why, and drops what waits.
TEST_P(FailureTest, ARequestThatTheGameNeeds) {
  const Failure& failure = GetParam();
  Ask(true);
  EXPECT_EQ(heard[0], failure.heard);
  EXPECT_EQ(heard[1], Nothing);
  EXPECT_EQ(client.lastError, std::pair(failure.error, failure.error == Response ? failure.heard : 0));
}

INSTANTIATE_TEST_SUITE_P(, FailureTest, testing::ValuesIn(Failures), [](const auto& test) { return test.param.name; });

}  // namespace
}  // namespace talvora
