#pragma once

#include <cstdint>
#include <string>

namespace talvora {

class Preferences;
class Random;

// What the program may know about the machine. Tests set the fields.
struct DeviceFacts {
  std::string id;            // random, made at the first start and kept in the preferences
  std::string model;         // "unknown" where the machine doesn't tell
  std::string system;        // name and version of the operating system
  std::string language;      // language and region, such as "ko-KR"; "en" where none is set
  std::uint64_t memory = 0;  // bytes

  static DeviceFacts ofMachine(Preferences& preferences, Random& random);
};

// Whether a network can be reached at all; it says nothing about a server.
class Network {
 public:
  virtual ~Network() = default;
  // True while an interface other than the machine's own loop is up.
  virtual bool connected() const;
};

// For servers on this machine, which need no network, and for tests, which cut it.
class SetNetwork : public Network {
 public:
  explicit SetNetwork(bool up = true) : up(up) {}
  bool connected() const override { return up; }
  bool up;
};

}  // namespace talvora
