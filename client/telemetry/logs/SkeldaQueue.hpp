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
  // Sends all crashes that haven't been sent yet, without their stack traces, and deletes the file.
  void Dequeue() const;

 private:
  Files& files_;
  const Path file_;
};

}  // namespace talvora
