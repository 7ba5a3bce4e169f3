/*
 * Keeps the list of faults to simulate and picks the one that applies to a batch, under a lock so
 * that threads can add faults while the server handles requests.
 */
#include "peers/server/Faults.hpp"

#include <algorithm>
#include <array>

namespace talvora {

std::optional<Fault::Kind> ParseFaultKind(std::string_view name) {
  // Must have the order of Fault::Kind, because the index becomes the value: "status" is at 2,
  // which is Status.
  static constexpr std::array<std::string_view, 8> names{"delay", "refuse", "status", "result",
                                                         "empty", "drop",   "cutoff", "wrongbytes"};
  const auto found = std::ranges::find(names, name);
  if (found == names.end()) return std::nullopt;
  return static_cast<Fault::Kind>(found - names.begin());
}

void FaultList::Add(Fault fault) {
  const std::lock_guard lock(mutex_);
  faults_.push_back(std::move(fault));
}

void FaultList::Clear() {
  const std::lock_guard lock(mutex_);
  faults_.clear();
}

std::optional<Fault> FaultList::UseMatching(Fault::Kind kind, std::span<const std::string_view> requests) {
  const std::lock_guard lock(mutex_);
  for (auto fault = faults_.begin(); fault != faults_.end(); ++fault) {
    if (fault->What != kind) continue;
    if (!fault->Request.empty() && std::ranges::find(requests, fault->Request) == requests.end()) continue;
    if (random_.range(std::int64_t{0}, std::int64_t{fault->OneIn}) != 0) continue;
    // Copied first, because erase destroys the original. A Times of 0 skips the countdown and
    // stays unlimited.
    Fault taken = *fault;
    if (fault->Times > 0 && --fault->Times == 0) faults_.erase(fault);
    return taken;
  }
  return std::nullopt;
}

}  // namespace talvora
