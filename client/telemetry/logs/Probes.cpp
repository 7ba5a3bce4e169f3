// The part of SkeldaManager that measures response times for a list of addresses.
#include <algorithm>

#include "client/telemetry/logs/SkeldaManager.hpp"
#include "engine/app/App.hpp"
#include "engine/base/ParseNumber.hpp"
#include "engine/json/Json.hpp"
#include "engine/platform/Http.hpp"

namespace talvora {
namespace {

constexpr float ProbeSeconds = 10;

// Returns an empty string unless the URL starts with http:// or https://.
std::string_view HostOf(std::string_view url) {
  if (!url.starts_with("http://") && !url.starts_with("https://")) return {};
  // Skips past the two slashes. A port stays part of the host, and without a further slash the
  // whole rest is returned.
  url.remove_prefix(url.find("//") + 2);
  return url.substr(0, url.find('/'));
}

}  // namespace

Routine SkeldaManager::getPerformanceList(std::string url) {
  const HttpCall call = App::current().http().send({.url = url});
  co_await call;
  const auto answer = call.response().successful() ? parseJson(call.response().body) : std::nullopt;
  if (!answer || !answer->contains("result") || !answer->at("result").is_array()) co_return;
  Log::debug("getPerformanceList : ", answer->at("result").size());
  for (const auto& entry : answer->at("result")) {
    // An entry that isn't a string becomes empty, so HostOf returns nothing for it and no probe
    // starts.
    const std::string address = entry.is_string() ? entry.get<std::string>() : "";
    Log::debug("host : ", HostOf(address));
    // Isn't awaited, so the probes overlap instead of each waiting for the one before.
    if (!HostOf(address).empty()) start(*this, getPerformance(address, ProbeSeconds));
  }
}

Routine SkeldaManager::getPerformance(std::string url, float timeout) {
  Log::debug("getPerformance : ", url);
  App& app = App::current();
  HttpCall call = app.http().send({.url = url});
  const auto sent = app.clock().elapsed();
  // Polls once per frame instead of awaiting the call, so that it can give up after the timeout.
  // The latency is therefore read at the first frame that sees the call finished, and can include
  // up to a frame of extra waiting.
  for (float waited = 0; call.running() && waited <= timeout; waited += world().time().delta) co_await nextFrame();

  Report::Probe probe{.Url = url, .Latency = "timeout"};
  bool hasFailed = false;
  // Still running means that the time ran out: Latency keeps "timeout" and Status stays unset.
  if (call.running()) {
    call.abort();
  } else {
    const HttpResponse& response = call.response();
    hasFailed = response.state != HttpState::Finished;
    probe.Latency =
        std::to_string(std::chrono::duration_cast<std::chrono::milliseconds>(app.clock().elapsed() - sent).count());
    probe.Status = hasFailed ? response.error : std::to_string(response.status);
  }
  Log::debug(url, ",", hasFailed ? *probe.Status : probe.Latency);
  start(*this, SkeldaReport({.Type = "INFO", .Body = "performance log", .Performance = std::move(probe)}));
}

std::string SkeldaManager::parseResponseCode(std::string_view statusLine) {
  // A status line needs two spaces: "HTTP/1.1 200" has one and gives "-100", while "HTTP/1.1 abc
  // OK" has two but no number and gives "-101".
  if (std::ranges::count(statusLine, ' ') < 2) return "-100";
  statusLine.remove_prefix(statusLine.find(' ') + 1);
  const auto code = parseNumber<int>(statusLine.substr(0, statusLine.find(' ')));
  return code ? std::to_string(*code) : "-101";
}

}  // namespace talvora
