/*
 * Fills GameSettings from text, one setting per line. The first word of a line selects the target:
 * a few names are parsed into typed fields, names with a known prefix go into a map, and the rest
 * are looked up in a table of plain strings. Unknown names and blank lines are skipped. Nothing is
 * reset beforehand, so settings that the text doesn't mention keep their values. IsDevelopment
 * can't be set from here.
 */
#include "client/sdk/device/GameSettings.hpp"

#include <sstream>

#include "engine/base/EnumNames.hpp"
#include "engine/base/ParseNumber.hpp"

namespace talvora {
namespace {

constexpr std::string_view ServerPrefix = "server-", PlatformPrefix = "platform-", TelemetryPrefix = "telemetry-";

}  // namespace

void GameSettings::Read(const std::string& text) {
  // The pointers refer to members of this object, so the table is built on each call. A new
  // setting that is a plain string needs just a row here.
  const std::map<std::string, std::string*> fields{{"game", &GameServerUrl},
                                                   {"bundles", &BundleServerUrl},
                                                   {"bundle-host", &BundleHost},
                                                   {"team-bundle-host", &TeamBundleHost},
                                                   {"portal", &PortalUrl},
                                                   {"in-app", &InAppUrl},
                                                   {"terms", &TermsUrl},
                                                   {"community", &CommunityUrl},
                                                   {"community-KR", &CommunityKoreaUrl},
                                                   {"community-JP", &CommunityJapanUrl},
                                                   {"community-TW", &CommunityTaiwanUrl},
                                                   {"cloud-library", &CloudLibrary},
                                                   {"cloud-id", &CloudClientId},
                                                   {"cloud-secret", &CloudClientSecret},
                                                   {"game-guid", &Protocol.GameId},
                                                   {"version-guid", &Protocol.VersionId},
                                                   {"test-ticket", &TestTicket}};
  std::istringstream lines(text);
  for (std::string line; std::getline(lines, line);) {
    // A fresh stream per line, because a line without a value leaves its stream in a failed state.
    std::istringstream words(line);
    std::string name, value;
    words >> name;
    // Takes the rest of the line, so a value may contain spaces. If there is none, value stays
    // empty: "no-timeout" works alone, while a bare "game" clears GameServerUrl.
    std::getline(words >> std::ws, value);
    // Unreadable values differ in effect: here they give 0, which turns the test login off, while
    // "protocol-iv" keeps the previous IV.
    if (name == "test-member")
      TestMemberNo = parseNumber<std::int64_t>(value).value_or(0);
    else if (name == "protocol-iv")
      Protocol.IV = ParseGuid(value).value_or(Protocol.IV);
    else if (name == "no-timeout")
      DisableNetworkTimeout = true;
    else if (name == "log-level")
      LowestLogLevel = enumFromName<LogLevel>(value);
    else if (name.starts_with(ServerPrefix))
      TeamServers[name.substr(ServerPrefix.size())] = value;
    else if (name.starts_with(PlatformPrefix))
      Platform[name.substr(PlatformPrefix.size())] = value;
    else if (name.starts_with(TelemetryPrefix))
      Telemetry[name.substr(TelemetryPrefix.size())] = value;
    else if (const auto field = fields.find(name); field != fields.end())
      *field->second = value;
  }
}

}  // namespace talvora
