/*
 * Sends requests to the server and brings the results back to the callers. AskUntyped puts the
 * caller's callback into a PendingRequest that two network callbacks share, one for the answer and
 * one for the end of the request. Whichever comes first ends it, and the other has no effect.
 * Ending it removes the wait sign, shows an alert if needed and calls the caller back.
 */
#include "client/state/Ask.hpp"

#include <algorithm>
#include <stdexcept>

#include "client/foundation/text/TextManager.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/GameState.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

// A pending request. Shows the wait sign if its options say so.
class PendingRequest {
 public:
  PendingRequest(AskOptions options, std::function<void(std::int32_t, XDR::IMessage*)> onResponse)
      : options_(std::move(options)), onResponse_(std::move(onResponse)) {
    if (options_.ShowWaiting) Game().Host().ShowWaiting(true);
  }

  void End(std::int32_t code, XDR::IMessage* answer) {
    // Taking the callback out first makes a second call to End return at once, even if it comes
    // while the first is still running.
    const auto onResponse = std::exchange(onResponse_, nullptr);
    if (!onResponse) return;
    if (options_.ShowWaiting) Game().Host().ShowWaiting(false);
    if (const Outcome<> outcome{code}; !outcome && outcome.IsAnswered()) ShowFailure(code);
    // A callback that throws on a successful answer is called a second time, with the Damaged code
    // and no message, so it must cope with both calls. If the code was already a failure, it is
    // not repeated.
    if (runGuarded(answer ? answer->GetName() : "response", [&] { onResponse(code, answer); }) || code != 0) return;
    constexpr auto Damaged = static_cast<std::int32_t>(Error::BinaryReaderError);
    if (options_.IsOnErrorRestart) NetworkManager::Instance().OnError(Error{Damaged}, 0);
    ShowFailure(Damaged);
    onResponse(Damaged, nullptr);
  }

 private:
  void ShowFailure(std::int32_t code) const {
    // An alert listed for this code replaces the general one, and an empty TextKey silences it.
    // The general alert is also left out if errors restart the game.
    const auto own = std::ranges::find(options_.Alerts, static_cast<NetworkResultCode>(code), &AskOptions::Alert::Code);
    if (own == options_.Alerts.end()) {
      if (options_.ShowAlert && !options_.IsOnErrorRestart)
        Game().Host().ShowAlert(formatText("{0} (code:{1}) ", TextOf(options_.AlertKey), code));
    } else if (!own->TextKey.empty()) {
      Game().Host().ShowAlert(TextOf(own->TextKey));
    }
  }

  AskOptions options_;
  std::function<void(std::int32_t, XDR::IMessage*)> onResponse_;
};

}  // namespace

// Thrown inside a response callback, this makes End treat a successful answer as damaged.
void RequireValidAnswer(bool isSound) {
  if (!isSound) throw std::runtime_error("the response is invalid");
}

void Report(const XDR::IMessage& request) { NetworkManager::Instance().AppendLazyRequest(request); }

void AskUntyped(MessagePtr request, AskOptions options, std::function<void(std::int32_t, XDR::IMessage*)> onResponse) {
  // These are copied first because `options` is moved away on the next line.
  const bool offersRetry = options.OfferRetry, isOnErrorRestart = options.IsOnErrorRestart,
             sendImmediately = options.SendImmediately;
  const auto pending = std::make_shared<PendingRequest>(std::move(options), std::move(onResponse));
  NetworkManager* network = NetworkManager::InstanceOrNull();
  if (!network) return;  // the game is exiting, and pending rewards are being credited
  const NetworkManager::RequestCallback onAnswered{
      Game(), [pending](std::int32_t code, XDR::IMessage* answer) { pending->End(code, answer); }};
  // Covers a request that finishes without an answer. After an answer, End ignores this call.
  const NetworkManager::Settled onSettled{Game(), [pending] { pending->End(Outcome<>().Code, nullptr); }};
  if (offersRetry)
    network->Request(std::move(request), onAnswered, isOnErrorRestart, sendImmediately, onSettled);
  else
    network->RequestQuietly(std::move(request), onAnswered, onSettled);
}

}  // namespace talvora
