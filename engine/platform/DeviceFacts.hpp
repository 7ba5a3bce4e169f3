#pragma once

#include <cstdint>
#include <string>

namespace talvora {

class Preferences;
class Random;

struct DeviceFacts {
  std::string id;            // random, created on the first start and stored in the preferences
  std::string model;         // "unknown" if not available
  std::string system;        // name and version of the operating system
  std::string language;      // language and region, such as "ko-KR"; "en" if not set
  std::uint64_t memory = 0;  // RAM in bytes

  static DeviceFacts ofMachine(Preferences& preferences, Random& random);
};

// Reports whether the machine has a network connection. Servers may still be out of reach.
class Network {
 public:
  virtual ~Network() = default;
  // True if any network interface except loopback is up.
  virtual bool connected() const;
};

// A network whose state is set by code: for tests, and for servers on this machine, which need no network.
class SetNetwork : public Network {
 public:
  explicit SetNetwork(bool up = true) : up(up) {}
  bool connected() const override { return up; }
  bool up;
};

}  // namespace talvora
