#include <gtest/gtest.h>

#include "client/protocol/messages/community/Friends.hpp"
#include "tests/peers/host/GameClient.hpp"

namespace talvora {
namespace {

constexpr int Nothing = 1;  // not a possible result code: the callback wasn't called

struct Failure {
  const char* name;
  std::optional<Fault> fault;  // null: there is no network
  int heard;                   // result code that the failed request's callback receives
  Error error;                 // error shown to the player
  bool asks;                   // true if the player can try again; the tests answer no
  bool stops;                  // true if the game stops even for an optional request
};

constexpr auto Response = Error::ResponseError;

// What each failure does to the request, to the player and to the game.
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

  // Sends two requests, of which the first one fails.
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
    // Only uses long frames if no answer can arrive. Otherwise, requests would time out on a slow machine.
    if (GetParam().error == Error::RequestTimeOut) client.StepUntil([&] { return settled > 0; }, 0.25f);
    client.StepUntil([&] { return settled == 2; });
  }

  Peers peers;
  GameClient client{peers, 42};
  int heard[2];
  Error asked = Error::None;
};

TEST_P(FailureTest, AFailedRequestIsReported) {
  const Failure& failure = GetParam();
  Ask(false);
  EXPECT_EQ(heard[0], failure.heard);
  EXPECT_EQ(asked, failure.asks ? failure.error : Error::None);
  EXPECT_EQ(client.lastError.first, failure.stops ? failure.error : Error::None);
  EXPECT_EQ(heard[1], failure.stops ? Nothing : 0);
}

// If a required request fails, the game stops, shows the error and drops all queued requests.
TEST_P(FailureTest, AFailedRequiredRequestStopsTheGame) {
  const Failure& failure = GetParam();
  Ask(true);
  EXPECT_EQ(heard[0], failure.heard);
  EXPECT_EQ(heard[1], Nothing);
  EXPECT_EQ(client.lastError, std::pair(failure.error, failure.error == Response ? failure.heard : 0));
}

INSTANTIATE_TEST_SUITE_P(, FailureTest, testing::ValuesIn(Failures), [](const auto& test) { return test.param.name; });

}  // namespace
}  // namespace talvora
