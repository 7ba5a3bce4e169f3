#pragma once

#include <string>

#include "client/foundation/Singleton.hpp"
#include "engine/platform/Files.hpp"

namespace talvora {

// Crashes that wait on the disk for the next start, a line of JSON each.
class SkeldaQueue : public Singleton<SkeldaQueue> {
 public:
  SkeldaQueue();

  // From any thread.
  void Enqueue(const std::string& type, const std::string& condition, const std::string& stackTrace) const;
  // Sends the lines that weren't sent yet, without their stacks, and removes the file.
  void Dequeue() const;

 private:
  Files& files_;
  const Path file_;
};

}  // namespace talvora
