// The two ways to the game server: Ask where its answer is needed, Report where the client has decided by itself.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "client/protocol/Message.hpp"
#include "client/state/Reply.hpp"

namespace talvora {

struct AskOptions {
  // A refusal with a text of its own; with an empty key it passes in silence.
  struct Alert {
    NetworkResultCode Code;
    std::string TextKey;
  };

  bool IsOnErrorRestart = false;  // a failure stops the game, with the transport's popup in the place of the alert
  bool SendImmediately = true;    // else it goes in one batch with the next request
  bool ShowWaiting = false;       // the wait sign is up until the request has ended
  bool ShowAlert = true;          // a failure is told in the shared alert, with its code
  std::string AlertKey = "POPUP_MESSAGE_NETWORK_ERROR";  // its text
  std::vector<Alert> Alerts;
};

// Deferred: it waits on the disk and goes out ahead of the next question. A refusal stops the game, so whoever reports
// has checked what the server will.
void Report(const XDR::IMessage& request);

// Ask without its types. `hear` runs once, and gets no answer where none was read.
void AskUntyped(std::unique_ptr<XDR::IMessage> request, AskOptions options,
                std::function<void(std::int32_t, XDR::IMessage*)> hear);

//   const auto reply = Ask(request, {.ShowWaiting = true});
template <class Request>
Reply<typename Request::Response> Ask(Request request, AskOptions options = {}) {
  using Response = typename Request::Response;
  Reply<Response> reply;
  AskUntyped(std::make_unique<Request>(std::move(request)), std::move(options),
             [resolve = reply.resolver()](std::int32_t code, XDR::IMessage* answer) {
               resolve(Outcome<Response>{code, answer ? std::move(*XDR::As<Response>(*answer)) : Response()});
             });
  return reply;
}

// Called by an `apply` before it changes anything. An answer that names what there isn't then counts as a damaged one.
void MustBeSound(bool isSound);

// For a request that changes the state. `apply` gets the answer if it is a yes, whether or not anybody still waits, so
// it captures values only; what it returns is the reply's value.
template <class Request, class Apply>
auto Ask(Request request, AskOptions options, Apply apply) {
  using Response = typename Request::Response;
  using Result = std::invoke_result_t<Apply&, const Response&>;
  Reply<Result> reply;
  AskUntyped(std::make_unique<Request>(std::move(request)), std::move(options),
             [resolve = reply.resolver(), apply](std::int32_t code, XDR::IMessage* answer) {
               Outcome<Result> outcome{code};
               if (outcome) {
                 const Response response = answer ? std::move(*XDR::As<Response>(*answer)) : Response();
                 if constexpr (std::is_void_v<Result>)
                   apply(response);
                 else
                   outcome.Value = apply(response);
               }
               resolve(std::move(outcome));
             });
  return reply;
}

}  // namespace talvora
