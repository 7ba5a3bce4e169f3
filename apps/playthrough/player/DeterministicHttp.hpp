#pragma once

#include "engine/platform/Http.hpp"

namespace talvora {

// Sends real requests, but always delivers the answer in the frame after the request, however fast the machine is. The
// game blocks until the answer has arrived, so the server must always answer.
class DeterministicHttp : public Http {
 public:
  // `latency` returns the number of additional frames by which to delay an answer.
  explicit DeterministicHttp(MainQueue::Sender queue, std::function<int()> latency = [] { return 0; });

  bool isCut = false;  // if true, drops all requests without an answer

 private:
  void start(std::shared_ptr<HttpExchange> exchange) override;

  const MainQueue::Sender game_;
  const std::function<int()> latency_;
  MainQueue reports_;
  const std::unique_ptr<Http> real_;
};

}  // namespace talvora
