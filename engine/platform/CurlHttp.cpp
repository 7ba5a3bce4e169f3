/*
 * Runs HTTP requests with libcurl's multi interface on one network thread. start() puts a Transfer
 * in a locked list and wakes the thread, whose loop opens it, drives it and closes it once it is
 * finished or aborted. Results go back as closures posted to the main queue. These share ownership
 * of the exchange and the Flow, so they stay valid after the Transfer is gone. Flow also lets the
 * main thread slow down a download whose fragments it hasn't taken yet.
 */
#include <curl/curl.h>

#include <algorithm>
#include <map>
#include <mutex>
#include <thread>

#include "engine/base/Log.hpp"
#include "engine/platform/Http.hpp"

namespace talvora {
namespace {

using namespace std::string_view_literals;

// A download is paused while this many of its fragments wait for the main thread.
constexpr int MaxWaitingFragments = 4;

// A request's state that the network thread and the main thread share.
struct Flow {
  // Raised on the network thread when a fragment is posted and lowered by the posted closure.
  std::atomic<int> waitingFragments = 0;
  // True while a progress closure is queued, so at most one per request waits.
  std::atomic<bool> progressWaits = false;
  std::atomic<std::uint64_t> received = 0, expected = 0;
};

// Lets curl extract the host, so a longer name that merely starts with "localhost" doesn't match.
// If the URL can't be parsed, `host` stays null and the result is false.
bool isLocalUrl(const std::string& url) {
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parts(curl_url(), curl_url_cleanup);
  char* text = nullptr;
  curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0);
  curl_url_get(parts.get(), CURLUPART_HOST, &text, 0);
  const std::unique_ptr<char, decltype(&curl_free)> host(text, curl_free);
  return host && (host.get() == "127.0.0.1"sv || host.get() == "localhost"sv || host.get() == "[::1]"sv);
}

bool isSuccess(int status) { return status >= 200 && status < 300; }

// A running request. Used on the network thread, except for the constructor.
class Transfer {
 public:
  // Call on the main thread, which owns the callbacks.
  Transfer(std::shared_ptr<HttpExchange> exchange, MainQueue::Sender queue)
      : exchange_(std::move(exchange)),
        queue_(std::move(queue)),
        local_(exchange_->request().url.starts_with("file:")),
        streams_(exchange_->request().onFragment != nullptr),
        measures_(exchange_->request().onProgress != nullptr) {}
  ~Transfer() {
    // The handle refers to the header list, so it goes first. It must already have been removed
    // from the multi handle, which CurlHttp::close() does. Both calls accept null, for a transfer
    // that was never opened.
    curl_easy_cleanup(handle_);
    curl_slist_free_all(headers_);
  }

  CURL* open(const HttpSettings& settings);
  bool aborted() const { return exchange_->aborted(); }
  // Resumes a paused download if the main thread has caught up. Returns true if it remains paused.
  bool updatePaused();
  void finish(CURLcode result);
  void fail(std::string reason) { report({.state = HttpState::Failed, .error = std::move(reason)}); }

 private:
  void setTimeouts();
  bool setHeaders();
  std::size_t receive(std::string_view bytes);
  void postFragment();
  void postProgress(curl_off_t received, curl_off_t expected);
  void report(HttpResponse response);
  int status() const;

  const std::shared_ptr<HttpExchange> exchange_;
  const MainQueue::Sender queue_;
  const bool local_, streams_, measures_;
  const std::shared_ptr<Flow> flow_ = std::make_shared<Flow>();
  CURL* handle_ = nullptr;
  curl_slist* headers_ = nullptr;
  std::string body_;  // if `streams_` is set, only the current fragment
  bool paused_ = false;
  // curl keeps pointers to this buffer and to the Transfer itself, so a Transfer must not move in
  // memory while its handle exists.
  char error_[CURL_ERROR_SIZE] = "";
};

CURL* Transfer::open(const HttpSettings& settings) {
  const HttpRequest& request = exchange_->request();
  handle_ = curl_easy_init();
  if (!handle_ || !setHeaders()) return nullptr;
  // curl_easy_setopt() is variadic and doesn't convert its arguments. Each value must already have
  // the exact type that the option expects, hence 1L and the casts.
  const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(handle_, option, value); };

  set(CURLOPT_ERRORBUFFER, error_);
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_URL, request.url.c_str());
  if (isLocalUrl(request.url)) set(CURLOPT_PROXY, "");  // a proxy can't reach servers on this machine
  set(CURLOPT_PROTOCOLS_STR, request.localFiles ? "http,https,file" : "http,https");
  set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  set(CURLOPT_MAXREDIRS, 5L);
  if (!settings.certificateFile.empty()) set(CURLOPT_CAINFO, settings.certificateFile.c_str());
  // curl doesn't copy the body; exchange_ keeps the request alive until the transfer ends.
  // Redirects are only followed for requests without a body.
  if (request.body) {
    set(CURLOPT_POST, 1L);
    set(CURLOPT_POSTFIELDS, request.body->data());
    set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body->size()));
  } else {
    set(CURLOPT_FOLLOWLOCATION, 1L);
    // Asks for everything from that byte on: 100 becomes "100-". curl copies this string, so a
    // temporary is enough.
    if (request.firstByte) set(CURLOPT_RANGE, (std::to_string(*request.firstByte) + "-").c_str());
  }
  setTimeouts();

  set(CURLOPT_WRITEDATA, this);
  set(
      CURLOPT_WRITEFUNCTION, +[](char* bytes, std::size_t, std::size_t count, void* self) {
        // curl passes an element size of 1, so `count` is the number of bytes.
        return static_cast<Transfer*>(self)->receive({bytes, count});
      });
  set(CURLOPT_NOPROGRESS, measures_ ? 0L : 1L);
  set(CURLOPT_XFERINFODATA, this);
  set(
      CURLOPT_XFERINFOFUNCTION, +[](void* self, curl_off_t expected, curl_off_t received, curl_off_t, curl_off_t) {
        static_cast<Transfer*>(self)->postProgress(received, expected);
        return 0;
      });
  return handle_;
}

// A normal request has a limit for its total duration. A streamed one may take as long as it needs
// and only fails if it stalls, that is, if it stays below one byte per second for the timeout.
void Transfer::setTimeouts() {
  const HttpRequest& request = exchange_->request();
  curl_easy_setopt(handle_, CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(request.connectTimeout.count()));
  if (!streams_) {
    curl_easy_setopt(handle_, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeout.count()));
  } else if (request.timeout.count() > 0) {
    // This option takes whole seconds, so the timeout is rounded up: 1500 ms becomes 2 s.
    const auto seconds = std::max<long>(1, std::chrono::ceil<std::chrono::seconds>(request.timeout).count());
    curl_easy_setopt(handle_, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(handle_, CURLOPT_LOW_SPEED_TIME, seconds);
  }
}

bool Transfer::setHeaders() {
  headers_ = curl_slist_append(headers_, "Expect:");  // or a large POST waits a second for "100 Continue"
  for (const auto& [name, value] : exchange_->request().headers) {
    // For curl, "Name;" sends a header with an empty value, while "Name:" would remove the header.
    const std::string line = value.empty() ? name + ";" : name + ": " + value;
    // Rejects line breaks, which would let a value add further headers.
    if (line.find_first_of(std::string_view("\r\n\0", 3)) != line.npos) return false;
    headers_ = curl_slist_append(headers_, line.c_str());
  }
  curl_easy_setopt(handle_, CURLOPT_HTTPHEADER, headers_);
  return true;
}

int Transfer::status() const {
  // Local files have no HTTP status, so this supplies the one that a server would send: 206 when
  // reading starts after byte 0, otherwise 200.
  if (local_) return exchange_->request().firstByte.value_or(0) > 0 ? 206 : 200;
  long status = 0;
  curl_easy_getinfo(handle_, CURLINFO_RESPONSE_CODE, &status);
  return static_cast<int>(status);
}

std::size_t Transfer::receive(std::string_view bytes) {
  // The body of an error response is collected whole even for a streamed request, and is delivered
  // by finish() instead of as fragments.
  if (!streams_ || !isSuccess(status())) {
    body_ += bytes;
    return bytes.size();
  }
  // Reading a local file can't be paused.
  if (!local_ && flow_->waitingFragments >= MaxWaitingFragments) {
    // curl keeps these bytes and passes them again after resuming, so none of them may have been
    // added to body_ before this point.
    paused_ = true;
    return CURL_WRITEFUNC_PAUSE;
  }
  // Cuts the bytes into fragments of equal size. If 10 bytes are free in the current fragment and
  // 25 arrive, 10 complete it and 15 start the next.
  for (auto rest = bytes; !rest.empty();) {
    const auto part = rest.substr(0, HttpRequest::FragmentSize - body_.size());
    body_ += part;
    rest.remove_prefix(part.size());
    if (body_.size() == HttpRequest::FragmentSize) postFragment();
  }
  return bytes.size();
}

void Transfer::postFragment() {
  // Counted before posting, because the main thread might otherwise lower the count first.
  ++flow_->waitingFragments;
  queue_.post([exchange = exchange_, flow = flow_, status = status(), bytes = std::exchange(body_, {})] {
    --flow->waitingFragments;
    exchange->deliverFragment(status, bytes);
  });
}

void Transfer::postProgress(curl_off_t received, curl_off_t expected) {
  const auto now = static_cast<std::uint64_t>(received);
  // curl also calls this when nothing new has arrived.
  if (flow_->received.exchange(now) == now) return;
  flow_->expected = static_cast<std::uint64_t>(expected);
  // If a closure is already waiting, it will read the numbers just stored.
  if (flow_->progressWaits.exchange(true)) return;
  queue_.post([exchange = exchange_, flow = flow_] {
    // Reset before the numbers are read, so that a later change posts a new closure instead of
    // getting lost.
    flow->progressWaits = false;
    exchange->progress(flow->received, flow->expected);
  });
}

bool Transfer::updatePaused() {
  if (paused_ && flow_->waitingFragments < MaxWaitingFragments) {
    // Must be cleared before the call, since receive() may set it again during it.
    paused_ = false;
    curl_easy_pause(handle_, CURLPAUSE_CONT);  // calls receive(), which may pause the download again
  }
  return paused_;
}

void Transfer::finish(CURLcode result) {
  if (result == CURLE_OK) {
    const int answer = status();
    // Posts the last, incomplete fragment before the final report. This empties body_, so a
    // successful streamed response finishes without a body.
    if (streams_ && isSuccess(answer) && !body_.empty()) postFragment();
    return report({.state = HttpState::Finished, .status = answer, .body = std::move(body_)});
  }
  HttpState state = HttpState::Failed;
  if (result == CURLE_OPERATION_TIMEDOUT) {
    // Stays 0 if the time ran out before the connection was ready, which tells the two kinds of
    // timeout apart.
    curl_off_t connectedAfter = 0;
    curl_easy_getinfo(handle_, CURLINFO_PRETRANSFER_TIME_T, &connectedAfter);
    state = connectedAfter > 0 ? HttpState::TimedOut : HttpState::ConnectionTimedOut;
  }
  report({.state = state, .error = *error_ ? error_ : curl_easy_strerror(result)});
}

void Transfer::report(HttpResponse response) {
  queue_.post(
      [exchange = exchange_, response = std::move(response)]() mutable { exchange->finish(std::move(response)); });
}

class CurlHttp : public Http {
 public:
  CurlHttp(MainQueue::Sender queue, HttpSettings settings) : queue_(std::move(queue)), settings_(std::move(settings)) {
    // A static, so that curl is initialised once per process and before the first network thread
    // starts.
    static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (ready != CURLE_OK) Log::error("HTTP can't start: ", curl_easy_strerror(ready));
    multi_ = curl_multi_init();
    // Started last, because run() uses multi_ at once.
    thread_ = std::thread([this] { run(); });
  }

  ~CurlHttp() override {
    // The order matters: the wakeup ends a waiting poll so that run() sees the flag, and run()
    // closes the open transfers before join() returns. Only then may multi_ be released.
    stopping_ = true;
    curl_multi_wakeup(multi_);
    thread_.join();
    curl_multi_cleanup(multi_);
  }

 private:
  void start(std::shared_ptr<HttpExchange> exchange) override {
    auto transfer = std::make_unique<Transfer>(std::move(exchange), queue_);
    {
      const std::lock_guard lock(mutex_);
      started_.push_back(std::move(transfer));
    }
    curl_multi_wakeup(multi_);
  }

  void run() {
    while (!stopping_) {
      openStartedTransfers();
      int running = 0;
      curl_multi_perform(multi_, &running);
      closeFinishedTransfers();
      const bool anyPaused = closeAbortedAndResumePaused();
      // Returns early on network activity or a wakeup. Aborts are only noticed once per round, so
      // the wait is limited. It is short while a download is paused, because taking a fragment
      // doesn't wake this thread.
      curl_multi_poll(multi_, nullptr, 0, anyPaused ? 5 : 500, nullptr);
    }
    while (!open_.empty()) close(open_.begin()->first);
  }

  void openStartedTransfers() {
    std::vector<std::unique_ptr<Transfer>> started;
    {
      const std::lock_guard lock(mutex_);
      // Takes the whole list at once, so that start() never waits for curl's work.
      started.swap(started_);
    }
    for (auto& transfer : started) {
      if (transfer->aborted()) continue;
      if (CURL* handle = transfer->open(settings_)) {
        open_.emplace(handle, std::move(transfer));
        curl_multi_add_handle(multi_, handle);
      } else {
        transfer->fail("malformed header");
      }
    }
  }

  void closeFinishedTransfers() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
      CURL* const handle = message->easy_handle;
      // finish() still queries the handle, and `message` is no longer valid once close() has
      // removed it.
      open_.at(handle)->finish(message->data.result);
      close(handle);
    }
  }

  // Returns true if a download remains paused.
  bool closeAbortedAndResumePaused() {
    bool anyPaused = false;
    for (auto at = open_.begin(); at != open_.end();) {
      // Advances the iterator first, because close() erases the current element.
      const auto& [handle, transfer] = *at++;
      if (transfer->aborted()) {
        close(handle);
      } else {
        anyPaused |= transfer->updatePaused();
      }
    }
    return anyPaused;
  }

  void close(CURL* handle) {
    // Erasing the entry destroys the Transfer and with it the handle, so the handle must leave
    // multi_ first.
    curl_multi_remove_handle(multi_, handle);
    open_.erase(handle);
  }

  const MainQueue::Sender queue_;
  const HttpSettings settings_;
  CURLM* multi_ = nullptr;
  std::mutex mutex_;
  std::vector<std::unique_ptr<Transfer>> started_;   // guarded by mutex_
  std::map<CURL*, std::unique_ptr<Transfer>> open_;  // network thread only
  std::atomic<bool> stopping_ = false;
  std::thread thread_;
};

}  // namespace

std::unique_ptr<Http> makeHttp(MainQueue::Sender queue, HttpSettings settings) {
  return std::make_unique<CurlHttp>(std::move(queue), std::move(settings));
}

}  // namespace talvora
