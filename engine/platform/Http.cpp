/*
 * Tracks requests from send() to their end, while a subclass does the transfer in start(). The
 * caller's HttpCall and the sending code share one HttpExchange, which passes on progress and
 * fragments and ends through finish() or abort(), whichever comes first. Http itself keeps weak
 * pointers, so it doesn't prolong a request's life.
 */
#include "engine/platform/Http.hpp"

#include <algorithm>

namespace talvora {

// Copy or move a callback before calling it, because it may abort the request, which deletes all callbacks.

void HttpExchange::progress(std::uint64_t received, std::uint64_t expected) {
  if (const auto callback = request_.onProgress) callback(received, expected);
}

void HttpExchange::deliverFragment(int status, std::string_view bytes) {
  if (const auto callback = request_.onFragment) callback(status, bytes);
}

void HttpExchange::finish(HttpResponse response) {
  // Ignores a result that arrives after an abort or an earlier result, so onDone runs at most
  // once. The state in `response` must not be Running, or the exchange would still count as
  // unfinished.
  if (!running()) return;
  response_ = std::move(response);
  const auto callback = std::move(request_.onDone);
  clearCallbacks();
  if (callback) callback(response_);
}

void HttpExchange::abort() {
  if (!running()) return;
  // Code on other threads can poll this flag, since it is atomic; response_ is for the main
  // thread.
  aborted_ = true;
  response_.state = HttpState::Aborted;
  clearCallbacks();
}

void HttpExchange::clearCallbacks() {
  request_.onDone = {};
  request_.onFragment = {};
  request_.onProgress = {};
}

HttpCall& HttpCall::operator=(HttpCall&& other) noexcept {
  if (this == &other) return *this;
  // The old request would lose its handle here, so it is aborted first.
  abort();
  exchange_ = std::move(other.exchange_);
  return *this;
}

void HttpCall::abort() {
  if (exchange_) exchange_->abort();
}

HttpCall Http::send(HttpRequest request) {
  auto exchange = std::make_shared<HttpExchange>(std::move(request));
  HttpCall call(exchange);
  // Forgets exchanges that nobody holds any more, so the list doesn't grow with every request.
  std::erase_if(sent_, [](const auto& other) { return other.expired(); });
  sent_.push_back(exchange);
  start(std::move(exchange));
  return call;
}

bool Http::busy() const {
  return std::any_of(sent_.begin(), sent_.end(), [](const auto& sent) {
    const auto exchange = sent.lock();
    return exchange && exchange->running();
  });
}

}  // namespace talvora
