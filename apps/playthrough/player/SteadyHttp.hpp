#pragma once

#include "engine/platform/Http.hpp"

namespace talvora {

// Sends real requests, but delivers each answer in a fixed frame, however fast the machine is: the game blocks until
// the answer has arrived, and receives it in the next frame. Only for servers that always answer.
class SteadyHttp : public Http {
 public:
  // `latency` is called for each answer and returns by how many more frames to delay it.
  explicit SteadyHttp(MainQueue::Sender queue, std::function<int()> latency = [] { return 0; });

  bool isCut = false;  // if true, drops all requests without an answer

 private:
  void start(std::shared_ptr<HttpExchange> exchange) override;

  const MainQueue::Sender game_;
  const std::function<int()> latency_;
  MainQueue reports_;
  const std::unique_ptr<Http> real_;
};

}  // namespace talvora
