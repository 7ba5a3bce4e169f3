#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "client/foundation/Singleton.hpp"
#include "client/protocol/transport/ProtocolSettings.hpp"
#include "engine/base/Log.hpp"

namespace talvora {

// What differs between a player's game, a test build and a run against local servers.
struct GameSettings : Singleton<GameSettings> {
  std::string GameServerUrl;               // of the server entry MANUAL
  std::string BundleServerUrl;             // of the bundle server MANUAL, which stands in where there is no BundleHost
  std::string BundleHost, TeamBundleHost;  // of the entries CDN_... and SERVER_...
  std::optional<LogLevel> LowestLogLevel;  // "log-level Warning"
  ProtocolSettings Protocol;               // "game-guid", "version-guid" and, written like them, "protocol-iv"
  bool DisableNetworkTimeout = false;      // "no-timeout": for who halts the server in a debugger

  // The lines "platform-NAME", by that name: the game's number and id at the platform, and what that one runs with.
  std::map<std::string, std::string, std::less<>> Platform;

  // Web pages: where the maker's three services are, and the community's page for each country that has its own.
  std::string PortalUrl, InAppUrl, TermsUrl;
  std::string CommunityUrl, CommunityKoreaUrl, CommunityJapanUrl, CommunityTaiwanUrl;

  // The partner's cloud SDK: its library by an absolute path (empty: the game plays without), and who the game is
  // there.
  std::string CloudLibrary;
  std::string CloudClientId = "talvora_00000000", CloudClientSecret = "OnlyForTheLocalCloud000000000000";

  // The lines "telemetry-NAME", by that name; client/telemetry/README.md lists them. Most are secrets.
  std::map<std::string, std::string, std::less<>> Telemetry;

  // The one switch for all that players must not have: tools, cheats, sample screens and the two things below.
  bool IsDevelopment = false;

  // The game servers of the team, by the entry's name.
  std::map<std::string, std::string, std::less<>> TeamServers;
  bool OffersServerChoice() const { return IsDevelopment && !TeamServers.empty(); }

  // A member number and a ticket that the server accepts without the platform.
  std::int64_t TestMemberNo = 0;
  std::string TestTicket;
  bool UsesTestLogin() const { return IsDevelopment && TestMemberNo != 0; }

  // Lines of a name and a value, such as "game http://127.0.0.1:4711", as the local servers write them. Such as
  // "server-QA http://..." adds one of the team's servers.
  void Read(const std::string& text);
};

}  // namespace talvora
