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

// What can go wrong with a batch on demand.
struct Fault {
  enum class Kind {
    Delay,       // answered after Value milliseconds
    Refuse,      // cut off before anything is done
    Status,      // the HTTP status Value, and nothing is done
    Result,      // the result code Value for the request, which is not carried out
    Empty,       // a yes in which nothing stands, for the request, which is not carried out
    Drop,        // carried out, but the answer never arrives
    CutOff,      // carried out, but only half of the answer arrives
    WrongBytes,  // carried out, but the answer is damaged
  };
  Kind What = Kind::Drop;
  int Value = 0;
  std::string Request = "";  // the class of request it waits for; empty for any
  int Times = 1;             // 0 for always
  int OneIn = 1;             // hits only one in so many, at random
};

// "delay", "refuse", "status", "result", "empty", "drop", "cutoff" or "wrongbytes".
std::optional<Fault::Kind> FaultNamed(std::string_view name);

class FaultList {
 public:
  void Add(Fault fault);
  void Clear();
  // The first fault of that kind that hits one of these requests, used up by one.
  std::optional<Fault> Take(Fault::Kind kind, std::span<const std::string_view> requests);

 private:
  std::mutex mutex_;
  std::vector<Fault> faults_;
  Random random_;
};

}  // namespace talvora
