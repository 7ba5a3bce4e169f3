/*
 * Collects facts about the machine from the environment, the kernel and the preferences, and
 * checks its network interfaces. ofMachine() calls one helper for each text; those for model,
 * system and language return a fallback when their source has nothing. The id is the one fact that
 * is stored: the first call creates and saves it.
 */
#include "engine/platform/DeviceFacts.hpp"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>

#include "engine/base/Guid.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

std::string loadOrCreateDeviceId(Preferences& preferences, Random& random) {
  constexpr const char* key = "DeviceId";
  // An empty stored id counts as missing and is replaced.
  if (const auto stored = preferences.getText(key); stored && !stored->empty()) return *stored;
  std::string id = makeGuid(random);
  preferences.setText(key, id);
  preferences.save();
  return id;
}

std::string modelName() {
  std::string name;
  // If the file can't be opened, getline() leaves the name empty.
  std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), name);
  return name.empty() ? "unknown" : name;
}

std::string systemName() {
  utsname facts{};
  if (uname(&facts) != 0) return "unknown";
  return std::string(facts.sysname) + " " + facts.release;
}

// Converts a locale such as "ko_KR.UTF-8" to "ko-KR".
std::string languageTag() {
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* value = std::getenv(name);
    // A variable that is set but empty counts as unset, so the next one is tried.
    if (!value || !*value) continue;
    std::string tag(value);
    // Without "." or "@", find_first_of() returns npos, for which erase() would throw; min() turns
    // it into the length, so nothing is erased. "de_DE@euro" becomes "de-DE", and "C.UTF-8"
    // becomes "C" and then "en".
    tag.erase(std::min(tag.find_first_of(".@"), tag.size()));
    std::replace(tag.begin(), tag.end(), '_', '-');
    return tag == "C" || tag == "POSIX" ? "en" : tag;
  }
  return "en";
}

}  // namespace

DeviceFacts DeviceFacts::ofMachine(Preferences& preferences, Random& random) {
  const auto pages = static_cast<std::uint64_t>(sysconf(_SC_PHYS_PAGES));
  return {.id = loadOrCreateDeviceId(preferences, random),
          .model = modelName(),
          .system = systemName(),
          .language = languageTag(),
          .memory = pages * static_cast<std::uint64_t>(sysconf(_SC_PAGESIZE))};
}

bool Network::connected() const {
  ifaddrs* first = nullptr;
  if (getifaddrs(&first) != 0) return false;
  bool up = false;
  for (const ifaddrs* at = first; at && !up; at = at->ifa_next) {
    // An entry of the list may have no address, so the pointer is checked first.
    const int family = at->ifa_addr ? at->ifa_addr->sa_family : AF_UNSPEC;
    const bool hasAddress = family == AF_INET || family == AF_INET6;
    up = hasAddress && (at->ifa_flags & IFF_RUNNING) && !(at->ifa_flags & IFF_LOOPBACK);
  }
  freeifaddrs(first);
  return up;
}

}  // namespace talvora
