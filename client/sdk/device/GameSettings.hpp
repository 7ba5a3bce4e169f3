#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>

#include "client/foundation/Singleton.hpp"
#include "client/protocol/transport/ProtocolSettings.hpp"

namespace talvora {

// What differs between a player's game, a test build and a run against local servers.
struct GameSettings : Singleton<GameSettings> {
  std::string GameServerUrl;    // of the server entry MANUAL
  std::string BundleServerUrl;  // empty: everything comes from the built-in resources
  ProtocolSettings Protocol;

  // Web pages: where the maker's three services are, and the community's page for each country that has its own.
  std::string PortalUrl, InAppUrl, TermsUrl;
  std::string CommunityUrl, CommunityKoreaUrl, CommunityJapanUrl, CommunityTaiwanUrl;

  // For development builds: lets the player choose among the game servers of the team, by the entry's name.
  bool SelectServer = false;
  std::map<std::string, std::string, std::less<>> TeamServers;

  // For development builds: signs in with a member number that the server accepts without the platform.
  std::int64_t TestMemberNo = 0;
  std::string TestTicket;

  // Lines of a name and a value, such as "game http://127.0.0.1:4711", as the local servers write them. Such as
  // "server-QA http://..." adds a game server, and the choice among them.
  void Read(const std::string& text);
};

}  // namespace talvora
