/*
 * Reads settings as pairs of name and value separated by whitespace; unknown names are skipped, a
 * repeated name keeps its last value, and a name without a value ends the reading.
 */
#include "client/startup/GameSettings.hpp"

#include <map>
#include <sstream>

namespace talvora {

void GameSettings::Read(const std::string& text) {
  const std::map<std::string, std::string*> fields{
      {"game", &GameServerUrl}, {"bundles", &BundleServerUrl}, {"portal", &PortalUrl}, {"test-ticket", &TestTicket}};
  std::istringstream lines(text);
  for (std::string name, value; lines >> name >> value;) {
    if (name == "test-member")
      TestMemberNo = std::stoll(value);
    else if (const auto field = fields.find(name); field != fields.end())
      *field->second = value;
  }
}

}  // namespace talvora
