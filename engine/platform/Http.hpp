#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/platform/MainQueue.hpp"

namespace talvora {

enum class HttpState {
  Running,
  Finished,            // the server answered, with whatever status
  Failed,              // no connection, a broken one, or a certificate that doesn't hold
  Aborted,             // by the caller
  ConnectionTimedOut,  // no connection in time
  TimedOut             // connected, but no whole answer in time
};

struct HttpResponse {
  HttpState state = HttpState::Running;
  int status = 0;     // a local file that was read gives 200, or 206 from a later byte on
  std::string body;   // what was not handed out in fragments
  std::string error;  // the reason, for the log; empty for Finished
  bool successful() const { return state == HttpState::Finished && status >= 200 && status < 300; }
};

// All functions are called on the main thread.
struct HttpRequest {
  static constexpr std::size_t FragmentSize = 1 << 20;

  std::string url;
  std::vector<std::pair<std::string, std::string>> headers;
  std::optional<std::string> body;         // a POST where it is set, else a GET
  std::optional<std::uint64_t> firstByte;  // of a GET: asks only for the bytes from here on
  bool localFiles = false;                 // allows file:// addresses; never set it for an address from outside

  std::chrono::milliseconds connectTimeout{20'000};
  // For the whole answer; with `onFragment`, the longest silence in between. None for 0.
  std::chrono::milliseconds timeout{60'000};

  // Called once, unless the call is aborted or dropped.
  std::function<void(const HttpResponse&)> onDone;
  // Streams the body of a successful answer, in pieces of FragmentSize and a last shorter one. The status tells whether
  // the server kept to the range (206) or sends everything (200).
  std::function<void(int status, std::string_view bytes)> onFragment;
  // Bytes received by this request, and expected in all (0 while unknown).
  std::function<void(std::uint64_t received, std::uint64_t expected)> onProgress;
};

// One request on its way, seen from both sides: callers hold it through an HttpCall; whoever carries it out reports
// through the functions below, on the main thread. They do nothing once the call has ended.
class HttpExchange {
 public:
  explicit HttpExchange(HttpRequest request) : request_(std::move(request)) {}

  void progress(std::uint64_t received, std::uint64_t expected);
  void fragment(int status, std::string_view bytes);
  void finish(HttpResponse response);
  void abort();

  bool aborted() const { return aborted_; }  // from any thread
  const HttpRequest& request() const { return request_; }
  const HttpResponse& response() const { return response_; }
  bool running() const { return response_.state == HttpState::Running; }

 private:
  void dropCallbacks();

  HttpRequest request_;
  HttpResponse response_;
  std::atomic<bool> aborted_ = false;
};

// The caller's hold on its request. Destroying it aborts the request, which then never calls back.
class HttpCall {
 public:
  HttpCall() = default;
  explicit HttpCall(std::shared_ptr<HttpExchange> exchange) : exchange_(std::move(exchange)) {}
  HttpCall(HttpCall&&) = default;
  HttpCall& operator=(HttpCall&& other) noexcept;
  ~HttpCall() { abort(); }

  void abort();
  bool running() const { return exchange_ && response().state == HttpState::Running; }
  // The outcome, for a routine that waits frame by frame. Only for a call that was sent.
  const HttpResponse& response() const { return exchange_->response(); }

 private:
  std::shared_ptr<HttpExchange> exchange_;
};

class Http {
 public:
  virtual ~Http() = default;
  [[nodiscard]] HttpCall send(HttpRequest request);
  // Whether a request is under way.
  bool busy() const;

 protected:
  // Tests keep the exchange and answer when they like.
  virtual void start(std::shared_ptr<HttpExchange> exchange) = 0;

 private:
  std::vector<std::weak_ptr<HttpExchange>> sent_;
};

struct HttpSettings {
  std::string certificateFile;  // authorities to trust in place of the system's, in PEM form
};

// The real one, with a thread of its own that reports through the queue.
std::unique_ptr<Http> makeHttp(MainQueue::Sender queue, HttpSettings settings = {});

}  // namespace talvora
