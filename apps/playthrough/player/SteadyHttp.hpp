#pragma once

#include "engine/platform/Http.hpp"

namespace talvora {

// Real requests whose answers arrive in a fixed frame, however fast the machine is: the game stands still while each is
// carried out, and hears of it in the next frame. Only for servers that always answer.
class SteadyHttp : public Http {
 public:
  explicit SteadyHttp(MainQueue::Sender queue);

  int latency = 0;     // further frames until an answer
  bool isCut = false;  // nothing leaves the machine, and nothing is answered

 private:
  void start(std::shared_ptr<HttpExchange> exchange) override;

  const MainQueue::Sender game_;
  MainQueue reports_;
  const std::unique_ptr<Http> real_;
};

}  // namespace talvora
