// Sends requests to the game server. Use Ask if the client needs the response, and Report if it doesn't.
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
  // The message for one result code. With an empty key, no message is shown.
  struct Alert {
    NetworkResultCode Code;
    std::string TextKey;
  };

  bool OfferRetry = true;         // if the server doesn't answer, ask the player whether to retry
  bool IsOnErrorRestart = false;  // after a failure, NetworkManager stops the game with its own popup
  bool SendImmediately = true;    // if false, sent in a batch with the next request
  bool ShowWaiting = false;       // show the wait sign until the request ends
  bool ShowAlert = true;          // show a message with the error code after a failure
  std::string AlertKey = "POPUP_MESSAGE_NETWORK_ERROR";  // text key of that message
  std::vector<Alert> Alerts;
};

// Stores the request on disk and sends it with the next batch. A refusal stops the game, so first run the same checks
// as the server.
void Report(const XDR::IMessage& request);

// Sends a request whose type is only known at run time. `onResponse` is called once, with null if there is no readable
// response.
void AskUntyped(std::unique_ptr<XDR::IMessage> request, AskOptions options,
                std::function<void(std::int32_t, XDR::IMessage*)> onResponse);

// Sends a request and returns its reply:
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

// Call at the beginning of the `apply` function that is passed to Ask. Throws if `isSound` is false, which makes the
// request fail.
void RequireValidAnswer(bool isSound);

// For a request that changes the state. `apply` is called with a successful response, and returns the reply's value.
// The caller may be destroyed by then, so `apply` must capture by value.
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
