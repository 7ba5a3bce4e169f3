/*
 * Turns errors from the log into chat messages and posts them to a webhook. HandleLog filters and
 * formats, PostMarrikMessage wraps the text in a JSON object, and PostMarrik sends it as a
 * routine. The one state kept between calls is the last condition, which suppresses immediate
 * repeats.
 */
#include "client/telemetry/logs/MarrikReporter.hpp"

#include <algorithm>

#include "client/protocol/transport/NetworkManager.hpp"
#include "client/sdk/device/DeviceServices.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/telemetry/TelemetrySettings.hpp"
#include "client/telemetry/logs/LogRecord.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Format.hpp"
#include "engine/platform/Http.hpp"

namespace talvora {
namespace {

constexpr const char* KnownNoise[]{"Upgrade Required",   "KIVOEngineSDK", "undefined protocol",
                                   "Connection refused", "AABB",          "IsFinite",
                                   "GfxWindow",          "D3D",           "active agent that has been"};

}  // namespace

void MarrikReporter::HandleLog(const std::string& condition, const std::string& stackTrace, LogKind kind) {
  // Noise is matched as a case-sensitive substring. It leaves before lastCondition_ changes, so an
  // error repeated around a noise message still counts as a repeat.
  if (std::ranges::any_of(KnownNoise, [&](const char* part) { return condition.find(part) != condition.npos; })) return;
  // Runs before the check of the kind, so plain logs and warnings also replace the stored
  // condition: error A, warning B, error A posts A twice.
  if (std::exchange(lastCondition_, condition) == condition) return;
  if (kind == LogKind::Log || kind == LogKind::Warning) return;
  const NetworkManager* network = NetworkManager::FindInstance();
  PostMarrikMessage(formatText("**{0}** \nserver : {1}\nip : {2}\nmemberNo : {3}\nnickName : {4}\nStack Trace : {5}",
                               condition, network ? network->GetUrl() : "",
                               DeviceServices::Instance().Hardware.IpAddress,
                               KIVOControlManager::Instance().GetMemberNo(), Self().Nickname, stackTrace));
}

void MarrikReporter::PostMarrikMessage(const std::string& message) {
  LogRecord json;
  json.Add("text", message);
  start(*this, PostMarrik(TelemetrySettings::Webhook(), json.Text()));
}

// Takes its strings by value, because the routine may still need them after the caller's strings
// are gone.
Routine MarrikReporter::PostMarrik(std::string url, std::string data) {
  if (url.empty()) co_return;
  const HttpCall post = App::current().http().send(
      {.url = url,
       .headers = {{"Content-Type", "application/json"}, {"Content-Length", std::to_string(data.size())}},
       .body = data});
  co_await post;
}

}  // namespace talvora
