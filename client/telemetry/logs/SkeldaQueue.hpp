#pragma once

#include <string>

#include "client/foundation/Singleton.hpp"
#include "engine/platform/Files.hpp"

namespace talvora {

// Crashes stored on disk until the next start. Each is a line of JSON.
class SkeldaQueue : public Singleton<SkeldaQueue> {
 public:
  SkeldaQueue();

  // Thread-safe.
  void Enqueue(const std::string& type, const std::string& condition, const std::string& stackTrace) const;
  // Sends the stored crashes without their stack traces, and then deletes them.
  void Dequeue() const;

 private:
  Files& files_;
  const Path file_;
};

}  // namespace talvora
