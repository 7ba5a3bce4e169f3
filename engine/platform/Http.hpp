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
  Finished,            // the server has answered, with any status
  Failed,              // no connection, connection lost, or invalid certificate
  Aborted,             // by the caller
  ConnectionTimedOut,  // not connected in time
  TimedOut             // connected, but no complete answer in time
};

struct HttpResponse {
  HttpState state = HttpState::Running;
  int status = 0;     // for local files 200, or 206 if `firstByte` is set
  std::string body;   // without the parts that onFragment has received
  std::string error;  // for the log; empty if Finished
  bool successful() const { return state == HttpState::Finished && status >= 200 && status < 300; }
};

// All callbacks run on the main thread.
struct HttpRequest {
  static constexpr std::size_t FragmentSize = 1 << 20;

  std::string url;
  std::vector<std::pair<std::string, std::string>> headers;
  std::optional<std::string> body;         // makes the request a POST
  std::optional<std::uint64_t> firstByte;  // requests only the rest of the file, from this byte on; ignored for a POST
  bool localFiles = false;                 // allows file:// addresses; never set it for addresses from outside

  std::chrono::milliseconds connectTimeout{20'000};
  // Limits the time until the complete answer or, with `onFragment`, the longest pause between bytes. 0 means no limit.
  std::chrono::milliseconds timeout{60'000};

  // Called exactly once, unless the call is aborted or destroyed.
  std::function<void(const HttpResponse&)> onDone;
  // Receives the body of a successful answer in pieces of FragmentSize; the last may be shorter. Status 206 means that
  // the server begins at `firstByte`, 200 that it sends the whole file.
  std::function<void(int status, std::string_view bytes)> onFragment;
  // Called with the number of bytes received so far and the expected total, which is 0 if unknown.
  std::function<void(std::uint64_t received, std::uint64_t expected)> onProgress;
};

// The state of a request, shared by the caller's HttpCall and the code that sends the request. The sending code reports
// the progress and the result here, on the main thread.
class HttpExchange {
 public:
  explicit HttpExchange(HttpRequest request) : request_(std::move(request)) {}

  void progress(std::uint64_t received, std::uint64_t expected);
  void deliverFragment(int status, std::string_view bytes);
  void finish(HttpResponse response);
  void abort();

  bool aborted() const { return aborted_; }  // can be called on any thread
  const HttpRequest& request() const { return request_; }
  const HttpResponse& response() const { return response_; }
  bool running() const { return response_.state == HttpState::Running; }

 private:
  void clearCallbacks();

  HttpRequest request_;
  HttpResponse response_;
  std::atomic<bool> aborted_ = false;
};

// The caller's handle to a request. Destroying it aborts the request and drops its callbacks.
class HttpCall {
 public:
  HttpCall() = default;
  explicit HttpCall(std::shared_ptr<HttpExchange> exchange) : exchange_(std::move(exchange)) {}
  HttpCall(HttpCall&&) = default;
  HttpCall& operator=(HttpCall&& other) noexcept;
  ~HttpCall() { abort(); }

  void abort();
  bool running() const { return exchange_ && response().state == HttpState::Running; }
  // The state of the request and, once it has finished, the server's answer. Don't call this on an empty HttpCall.
  const HttpResponse& response() const { return exchange_->response(); }

 private:
  std::shared_ptr<HttpExchange> exchange_;
};

class Http {
 public:
  virtual ~Http() = default;
  [[nodiscard]] HttpCall send(HttpRequest request);
  // True while a request is running.
  bool busy() const;

 protected:
  // Starts the request. Tests override this function and answer through the exchange.
  virtual void start(std::shared_ptr<HttpExchange> exchange) = 0;

 private:
  std::vector<std::weak_ptr<HttpExchange>> sent_;
};

struct HttpSettings {
  std::string certificateFile;  // PEM file of trusted authorities, instead of the system's
};

// Creates the client that sends real requests. It works on its own thread, but runs the callbacks on the main thread.
std::unique_ptr<Http> makeHttp(MainQueue::Sender queue, HttpSettings settings = {});

}  // namespace talvora
