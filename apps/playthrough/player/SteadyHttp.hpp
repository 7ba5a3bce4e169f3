#pragma once

#include "engine/platform/Http.hpp"

namespace talvora {

// Real requests whose answers arrive in a fixed frame, however fast the machine is: the game stands still while each is
// carried out, and hears of it in the next frame. Only for servers that always answer.
class SteadyHttp : public Http {
 public:
  // The latency tells of each answer how many further frames it takes.
  explicit SteadyHttp(MainQueue::Sender queue, std::function<int()> latency = [] { return 0; });

  bool isCut = false;  // nothing leaves the machine, and nothing is answered

 private:
  void start(std::shared_ptr<HttpExchange> exchange) override;

  const MainQueue::Sender game_;
  const std::function<int()> latency_;
  MainQueue reports_;
  const std::unique_ptr<Http> real_;
};

}  // namespace talvora
