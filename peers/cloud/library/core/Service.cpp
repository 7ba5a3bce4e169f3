#include "peers/cloud/library/core/Service.hpp"

#include <utility>

namespace localcloud {

namespace {

constexpr int UpdatesOfALateAnswer = 30;

}  // namespace

void Service::Request(Work onNetworkFailure, Work work) {
  const Outcome outcome = std::exchange(TheCloud().nextOutcome, Outcome::Usual);
  Work answer = [=, this] {
    const bool reached = outcome != Outcome::Fails && (!identity_ || identity_->Authorize());
    reached ? work() : onNetworkFailure();
  };
  if (outcome == Outcome::AtOnce) {
    const auto alive = shared_from_this();  // keeps this service alive if a handler deletes it
    answer();
    return TheCloud().Save();
  }
  TheCloud().Queue({weak_from_this(), std::move(answer), outcome == Outcome::Late ? UpdatesOfALateAnswer : 1,
                    outcome == Outcome::OnOtherThread});
}

SharedIdentity IdentityOf(SharedIdentity* reference) {
  if (!At(reference)) throw Refusal(Refusal::ArgumentNull, "A session is required.", "identity");
  return *reference;
}

}  // namespace localcloud
