#pragma once

#include <cstdint>
#include <memory>
#include <utility>

#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/GameData.hpp"

namespace talvora {

struct AskOptions {
  bool IsOnErrorRestart = false;
  bool SendImmediately = true;
  bool ShowWaiting = false;  // the player sees that he has to wait
};

// Sends a request and tells its result code and answer, which is null after a failure. It always tells once: also when
// another request of the same batch was refused, so that nobody has read this one's answer.
template <class Request, class Function>
void AskServer(Request request, AskOptions options, Function onAnswer) {
  using Response = typename Request::Response;
  GameData& data = GameData::Instance();
  if (options.ShowWaiting) data.Host().ShowWaiting(true);
  const auto isTold = std::make_shared<bool>(false);
  NetworkManager::Instance().Request(std::move(request),
                                     Answered<Response>([isTold, onAnswer](std::int32_t code, const Response* answer) {
                                       *isTold = true;
                                       onAnswer(code, answer);
                                     }),
                                     options.IsOnErrorRestart, options.SendImmediately,
                                     {data, [&data, options, isTold, onAnswer] {
                                        if (options.ShowWaiting) data.Host().ShowWaiting(false);
                                        if (!*isTold) onAnswer(static_cast<std::int32_t>(Error::NoResponse), nullptr);
                                      }});
}

}  // namespace talvora
