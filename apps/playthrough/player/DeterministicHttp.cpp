/*
 * Sends each request through the real Http and holds the caller in start() until the call has
 * ended, while the reports of progress and fragments collect in a RecordedAnswer. The finished
 * record then goes to the game's own queue, which replays it a counted number of turns later.
 */
#include "apps/playthrough/player/DeterministicHttp.hpp"

namespace talvora {
namespace {

struct RecordedAnswer {
  std::shared_ptr<HttpExchange> exchange;
  std::uint64_t received = 0, expected = 0;
  std::vector<std::pair<int, std::string>> fragments;
  HttpResponse response;

  void replay() {
    if (received > 0) exchange->progress(received, expected);
    for (const auto& [status, bytes] : fragments) exchange->deliverFragment(status, bytes);
    exchange->finish(std::move(response));
  }
};

void replayAfter(int frames, const MainQueue::Sender& queue, std::shared_ptr<RecordedAnswer> answer) {
  // Each post costs one turn of the queue. With frames = 2 it posts three times, and the third
  // task replays.
  queue.post([frames, queue, answer] { frames > 0 ? replayAfter(frames - 1, queue, answer) : answer->replay(); });
}

}  // namespace

DeterministicHttp::DeterministicHttp(MainQueue::Sender queue, std::function<int()> latency)
    : game_(std::move(queue)), latency_(std::move(latency)), real_(makeHttp(reports_.sender())) {}

void DeterministicHttp::start(std::shared_ptr<HttpExchange> exchange) {
  using namespace std::chrono_literals;
  if (isCut) return;
  const auto answer = std::make_shared<RecordedAnswer>();
  HttpRequest request = exchange->request();
  answer->exchange = std::move(exchange);
  request.connectTimeout = 1h;
  request.timeout = 0ms;
  request.onDone = {};
  // Capturing the local `answer` by reference works because these callbacks run inside the loop
  // below, before start() returns.
  request.onProgress = [&](std::uint64_t received, std::uint64_t expected) {
    answer->received = received;
    answer->expected = expected;
  };
  if (request.onFragment)
    request.onFragment = [&](int status, std::string_view bytes) { answer->fragments.emplace_back(status, bytes); };

  const HttpCall call = real_->send(std::move(request));
  while (call.running()) {
    reports_.waitFor(1s);
    reports_.run();
  }
  answer->response = call.response();
  replayAfter(latency_(), game_, answer);
}

}  // namespace talvora
