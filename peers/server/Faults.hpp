#pragma once

#include <cstdint>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Random.hpp"

namespace talvora {

// An error that the server simulates when it receives a batch.
struct Fault {
  enum class Kind {
    Delay,       // delays the answer by Value milliseconds
    Refuse,      // closes the connection without handling the batch
    Status,      // returns the HTTP status Value without handling the batch
    Result,      // answers the request with the result code Value without handling it
    Empty,       // answers the request with a success that has no data, without handling it
    Drop,        // handles the batch, but sends no answer
    CutOff,      // handles the batch, but sends only half of the answer
    WrongBytes,  // handles the batch, but damages the answer
  };
  Kind What = Kind::Drop;
  int Value = 0;
  std::string Request = "";  // class name of the request to affect; empty for any
  int Times = 1;             // 0 for unlimited
  int OneIn = 1;             // affects one in OneIn batches, at random
};

// Accepts "delay", "refuse", "status", "result", "empty", "drop", "cutoff" and "wrongbytes". Null for any other name.
std::optional<Fault::Kind> ParseFaultKind(std::string_view name);

class FaultList {
 public:
  void Add(Fault fault);
  void Clear();
  // Returns the first fault of this kind that applies to one of the requests, and counts it as used.
  std::optional<Fault> UseMatching(Fault::Kind kind, std::span<const std::string_view> requests);

 private:
  std::mutex mutex_;
  std::vector<Fault> faults_;
  Random random_;
};

}  // namespace talvora
