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

// Settings that differ between the released game, test builds and local servers. The names in quotes are those in the
// settings file.
struct GameSettings : Singleton<GameSettings> {
  std::string GameServerUrl;               // the address of ServerList::MANUAL
  std::string BundleServerUrl;             // the address of BundleServerList::MANUAL; used if BundleHost is empty
  std::string BundleHost, TeamBundleHost;  // the hosts of BundleServerList::CDN_... and SERVER_...
  std::optional<LogLevel> LowestLogLevel;  // "log-level", for example "log-level Warning"
  ProtocolSettings Protocol;               // "game-guid", "version-guid" and "protocol-iv", all written as GUIDs
  bool DisableNetworkTimeout = false;      // "no-timeout", for debugging a server

  // Settings that start with "platform-", keyed without that prefix. peers/platform/README.md lists them.
  std::map<std::string, std::string, std::less<>> Platform;

  // The addresses of web pages. Korea, Japan and Taiwan have their own community pages.
  std::string PortalUrl, InAppUrl, TermsUrl;
  std::string CommunityUrl, CommunityKoreaUrl, CommunityJapanUrl, CommunityTaiwanUrl;

  // The partner's cloud SDK. CloudLibrary is the absolute path of the native library. If it's empty, the game runs
  // without the SDK. CloudClientId and CloudClientSecret identify the game to the cloud.
  std::string CloudLibrary;
  std::string CloudClientId = "talvora_00000000", CloudClientSecret = "OnlyForTheLocalCloud000000000000";

  // Settings that start with "telemetry-", keyed without that prefix. client/telemetry/README.md lists them. Most are
  // secrets.
  std::map<std::string, std::string, std::less<>> Telemetry;

  // Enables debugging tools, cheats, sample screens, the choice of a server and the test login. Never set for players.
  bool IsDevelopment = false;

  // The team's game servers, by name.
  std::map<std::string, std::string, std::less<>> TeamServers;
  bool OffersServerChoice() const { return IsDevelopment && !TeamServers.empty(); }

  // For the test login: a member number and a ticket that the server accepts without asking the platform.
  std::int64_t TestMemberNo = 0;
  std::string TestTicket;
  bool UsesTestLogin() const { return IsDevelopment && TestMemberNo != 0; }

  // Reads lines that contain a name and a value, such as "game http://127.0.0.1:4711". A line such as "server-QA
  // http://..." adds the server QA to TeamServers.
  void Read(const std::string& text);
};

}  // namespace talvora
