// Must not compile, because the signal may outlive the shop.
#include "engine/scene/Action.hpp"

struct Shop : talvora::Tracked {
  void ListenTo(talvora::Signal<>& news) {
    news.Add([this] { ++heard; });
  }
  int heard = 0;
};
